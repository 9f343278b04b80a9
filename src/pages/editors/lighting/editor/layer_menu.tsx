/*
 * Shows the layers as a list of numbered entries and reports the one chosen. Each entry is a
 * drawing that useArtCell builds inside a plain div, while React keeps only the hover state and
 * the handlers. The number of entries is the smaller of maxLayer and the count of options.
 */
import { useState } from 'react';
import {
  artCellFactory,
  domHelper,
  dropDownArtTable,
  releaseOnly,
  useArtCell,
  useDivRef,
} from '../../../../ui_kit';

export interface Menu_LightSettingLayerDropDownProps {
  maxLayer: number;
  /** what the entry of each layer does; it is called with the layer, counted from 1 */
  options: { onClick: (layer: number) => void }[];
}

/** The layers of the keyboard, below the button that opened the list. */
export function Menu_LightSettingLayerDropDown({ maxLayer, options }: Menu_LightSettingLayerDropDownProps) {
  return (
    <div role="listbox" className="light-layer-menu">
      {options.slice(0, maxLayer).map(({ onClick }, index) => (
        <MenuOption_LightSettingLayer
          // biome-ignore lint/suspicious/noArrayIndexKey: a layer is known by its place
          key={index}
          text={String(index + 1)}
          onClick={() => onClick(index + 1)}
        />
      ))}
    </div>
  );
}

export interface MenuOption_LightSettingLayerProps {
  text: string;
  onClick: () => void;
}

/**
 * Looked up once for the module, so all entries share one builder, and each call of it makes a
 * drawing in the container given.
 */
const build = artCellFactory(dropDownArtTable).menu_dropdown_square;

/**
 * The div has no keyboard behaviour of its own, so it takes the focus through tabIndex and treats
 * Enter like a click.
 */
export function MenuOption_LightSettingLayer({ text, onClick }: MenuOption_LightSettingLayerProps) {
  const ref = useDivRef();
  const [isHovered, setHovered] = useState(false);
  useArtCell({
    ref,
    onInit: (container) => {
      const cell = build(container);
      for (const { id } of cell.arr) domHelper.svg_text_middle(id.title);
      return cell;
    },
    onRefresh: (cell) => {
      // The text goes into every part of the cell and not only the one on show, so the number
      // stays right when hovering switches between them.
      for (const { id } of cell.arr) domHelper.setText(id.title, text);
      cell.show((state) => (isHovered ? state.hover : state.default));
    },
    onCleanup: releaseOnly,
  });
  return (
    <div
      ref={ref}
      role="option"
      aria-selected={false}
      aria-label={text}
      tabIndex={0}
      onMouseEnter={() => setHovered(true)}
      onMouseLeave={() => setHovered(false)}
      onClick={onClick}
      onKeyDown={({ key }) => key === 'Enter' && onClick()}
    />
  );
}
