/*
 * Shows a floating menu of actions for one row of a list and remembers which row that is. The hook
 * holds the state: toggle fills it from the button of a row, and the owner hands it to
 * WorksItemMenu together with the ref for the menu element. Choosing an entry reports the action
 * first and then closes the menu.
 */
import { type Ref, useRef, useState } from 'react';
import { getStrings } from '../../JSON';
import { pageZoom } from '../../ui_kit';
import { FixedPortal } from '../fixed_portal';
import { usePressOutside } from '../use_press_outside';
import './works_item_menu.css';

export type WorksAction = 'download' | 'share' | 'report' | 'rename' | 'edit';

interface WorksItemMenuProps {
  isOpen: boolean;
  onClose: () => void;
  /** px, within the window. */
  position: { x: number; y: number };
  onSelect: (action: WorksAction) => void;
  menuItems?: readonly WorksAction[];
  menuElement: Ref<HTMLDivElement>;
}

const allActions: readonly WorksAction[] = ['download', 'share', 'report', 'rename', 'edit'];
const entryHeight = 36;

export function WorksItemMenu({
  isOpen,
  onClose,
  position,
  onSelect,
  menuItems = allActions,
  menuElement,
}: WorksItemMenuProps) {
  if (!isOpen) return null;
  const strings = getStrings();
  // Moves the menu up where it would reach below the window: at zoom 1, five entries in a window
  // 800 high give 800 - 180 - 20 = 600 as the lowest top.
  const lowest = innerHeight - menuItems.length * entryHeight * pageZoom() - 20;
  return (
    <FixedPortal top={Math.min(position.y, lowest)} left={position.x}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: its entries are the controls */}
      <div
        ref={menuElement}
        className="works-menu"
        data-testid="dropdown-menu"
        onKeyDown={({ key }) => key === 'Escape' && onClose()}
      >
        {menuItems.map((action, place) => (
          <button
            ref={place === 0 ? takeFocus : undefined}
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

/** While the menu is open: at the end of the document the Tab key would hardly find it. */
function takeFocus(entry: HTMLElement | null) {
  // The function is the same at each render, so React calls it when the first entry appears and
  // not at each redraw, which would take the focus back.
  const focusedBefore = document.activeElement;
  entry?.focus({ preventScroll: true });
  // React runs this when the entry goes, which returns the focus to where it was before the menu
  // opened.
  return () => {
    if (focusedBefore instanceof HTMLElement) focusedBefore.focus({ preventScroll: true });
  };
}

/** Which row's menu is open, and where. */
export function useWorksItemActions() {
  const [dropdownState, setDropdownState] = useState({ isOpen: false, position: { x: 0, y: 0 }, itemId: '' });
  // Keeps itemId, because a dialog opened from the menu still needs to know its row.
  const close = () => setDropdownState((state) => ({ ...state, isOpen: false }));
  const anchor = useRef<Element>(null);
  const menuElement = useRef<HTMLDivElement>(null);
  // The button is passed along with the menu: if pressing it closed the menu, the click that
  // follows would open it again.
  usePressOutside(dropdownState.isOpen, [anchor, menuElement], close);

  /** By the button of a row. */
  function toggle(itemId: string, button: Element) {
    anchor.current = button;
    const { left, bottom } = button.getBoundingClientRect();
    // The same button closes its open menu; the button of another row moves the menu there in one
    // step.
    const isOwn = dropdownState.isOpen && dropdownState.itemId === itemId;
    setDropdownState({ isOpen: !isOwn, itemId, position: { x: left - 45 * pageZoom(), y: bottom + 2 } });
  }
  return { dropdownState, close, toggle, menuElement };
}
