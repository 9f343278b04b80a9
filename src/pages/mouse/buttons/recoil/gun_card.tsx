/*
 * Draws one gun as a card with a main button and a second one that opens a small menu for editing.
 * The card keeps no state but a ref: the selection, the unsaved mark and the open menu come from
 * the parent, which has to answer the callbacks for anything to change.
 */
import { useRef } from 'react';
import { getStrings } from '../../../../JSON';
import { usePressOutside } from '../../../../page_parts';
import { Icon } from '../../icon_text_button';

export interface GunCardProps {
  name: string;
  isSelected: boolean;
  isUnsaved: boolean;
  isMenuOpen: boolean;
  onClick: () => void;
  onMenu: (isOpen: boolean) => void;
  onEdit: () => void;
}

export function GunCard({ name, isSelected, isUnsaved, isMenuOpen, onClick, onMenu, onEdit }: GunCardProps) {
  const card = useRef<HTMLDivElement>(null);
  // The whole card counts as inside, so a press on the menu's own button is left to its onClick to
  // toggle.
  usePressOutside(isMenuOpen, [card], () => onMenu(false));
  const { 编辑: edit } = getStrings();
  return (
    <div
      ref={card}
      className="gun-card"
      data-selected={isSelected || undefined}
      data-unsaved={isUnsaved || undefined}
    >
      <button type="button" className="gun-card-main" aria-pressed={isSelected} onClick={onClick}>
        {name}
      </button>
      <button
        type="button"
        className="gun-card-more"
        aria-label={`${name} ···`}
        aria-expanded={isMenuOpen}
        onClick={() => onMenu(!isMenuOpen)}
      >
        <Icon name="more" />
      </button>
      {isMenuOpen && (
        <div className="gun-card-menu">
          <button type="button" onClick={onEdit}>
            {edit}
          </button>
        </div>
      )}
    </div>
  );
}
