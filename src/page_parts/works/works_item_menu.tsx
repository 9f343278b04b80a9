import { useEffect, useState } from 'react';
import { getStrings } from '../../JSON';
import { FixedPortal } from '../fixed_portal';
import './works_item_menu.css';

export type WorksAction = 'download' | 'share' | 'report' | 'rename' | 'edit';

interface WorksItemMenuProps {
  isOpen: boolean;
  onClose: () => void;
  /** px, within the window. */
  position: { x: number; y: number };
  onSelect: (action: WorksAction) => void;
  menuItems?: readonly WorksAction[];
}

const allActions: readonly WorksAction[] = ['download', 'share', 'report', 'rename', 'edit'];
const entryHeight = 36;

export function WorksItemMenu({
  isOpen,
  onClose,
  position,
  onSelect,
  menuItems = allActions,
}: WorksItemMenuProps) {
  if (!isOpen) return null;
  const strings = getStrings();
  const lowest = innerHeight - menuItems.length * entryHeight - 20;
  return (
    <FixedPortal top={Math.min(position.y, lowest)} left={position.x}>
      {/* biome-ignore lint/a11y: its entries are the controls */}
      <div
        className="works-menu"
        data-testid="dropdown-menu"
        onClick={(event) => event.stopPropagation()}
        onKeyDown={({ key }) => key === 'Escape' && onClose()}
      >
        {menuItems.map((action) => (
          <button
            type="button"
            key={action}
            onClick={() => {
              onSelect(action);
              onClose();
            }}
          >
            {strings[action] || action}
          </button>
        ))}
      </div>
    </FixedPortal>
  );
}

/** Which row's menu is open, and where. A click elsewhere closes it. */
export function useWorksItemActions() {
  const [dropdownState, setDropdownState] = useState({ isOpen: false, position: { x: 0, y: 0 }, itemId: '' });
  const close = () => setDropdownState((state) => ({ ...state, isOpen: false }));
  const { isOpen } = dropdownState;
  useEffect(() => {
    if (!isOpen) return undefined;
    const leave = ({ target }: MouseEvent) => {
      const isInside = target instanceof Element && target.closest('.works-menu, .works-menu-anchor');
      if (!isInside) setDropdownState((state) => ({ ...state, isOpen: false }));
    };
    document.addEventListener('mousedown', leave);
    return () => document.removeEventListener('mousedown', leave);
  }, [isOpen]);

  /** By the button of a row. */
  function toggle(itemId: string, button: Element) {
    const { left, bottom } = button.getBoundingClientRect();
    const isOwn = dropdownState.isOpen && dropdownState.itemId === itemId;
    setDropdownState({ isOpen: !isOwn, itemId, position: { x: left - 45, y: bottom + 2 } });
  }
  return { dropdownState, close, toggle };
}
