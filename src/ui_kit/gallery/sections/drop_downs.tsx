/*
 * Displays drop-down lists, layer buttons and the language menu, with local state for the rate,
 * the disabled button and the open menu. Both rate lists share one value, so a choice in the
 * enabled list shows in the disabled one too. The language menu writes to the application's store
 * instead, so a choice there reaches beyond this section.
 */
import { useState } from 'react';
import { languageCodeToDisplayName } from '../../../JSON';
import { appStore } from '../../../store';
import { artCellFactory } from '../../art/art_cells';
import { domHelper } from '../../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../../art/use_art_cell';
import { dropDownArtTable } from '../../drop_downs/drop_down_art';
import { LanguageDropdownButton, LayerSelectionDropdown } from '../../drop_downs/drop_down_buttons';
import { DropDownList } from '../../drop_downs/drop_down_list';
import { Menu_语言选择列表 } from '../../drop_downs/language_list';
import { FlexBox } from '../../layout/flex_box';
import { Row, type Section } from '../section';

const buildOption = artCellFactory(dropDownArtTable).menu_dropdown_square;

/**
 * Draws one menu option from its art cell: onInit builds the cell and prepares the titles, then
 * onRefresh picks the state and writes the text.
 */
function SquareOption({ text, lit = false }: { text: string; lit?: boolean }) {
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: (container) => {
      const cell = buildOption(container);
      // Centres the title of each state up front, because onRefresh may show either the default or
      // the hover one.
      for (const { id } of cell.arr) domHelper.svg_text_middle(id.title);
      return cell;
    },
    onRefresh: (cell) => {
      // The text goes into the title of the state that show returns, since each state has a title
      // of its own. Without a returned state there is nothing to label.
      const option = cell.show((state) => (lit ? state.hover : state.default));
      domHelper.setText(option?.id.title, text);
    },
    onCleanup: releaseOnly,
  });
  return <FlexBox divRef={ref} />;
}

function Content() {
  // Starts open so that the list is visible at once. The button toggles it, and a selection closes
  // it.
  const [isOpen, setOpen] = useState(true);
  const [isDisabled, setDisabled] = useState(false);
  const [rate, setRate] = useState(1000);
  // The value stays a number and the unit lives in the text alone: 8000 reads "8000 Hz".
  const rates = [8000, 4000, 2000, 1000, 500].map((value) => ({ value, text: `${value} Hz` }));
  return (
    <>
      <Row title="DropDownList, also disabled">
        <DropDownList value={rate} options={rates} onChange={setRate} />
        <DropDownList value={rate} options={rates} onChange={setRate} disabled />
      </Row>
      <Row title="LayerSelectionDropdown (a click disables the first), options of its menu">
        <LayerSelectionDropdown text="1" disabled={isDisabled} onClick={() => setDisabled(!isDisabled)} />
        <LayerSelectionDropdown text="12" disabled />
        <SquareOption text="1" />
        <SquareOption text="2" lit />
      </Row>
      <Row title="LanguageDropdownButton">
        {['Українська', 'Português', '中文简体'].map((text) => (
          <LanguageDropdownButton key={text} text={text} />
        ))}
      </Row>
      <Row title="its list">
        <div style={{ position: 'relative', marginBottom: 600 }}>
          <LanguageDropdownButton
            text={languageCodeToDisplayName(appStore.languageCode)}
            isCurrent={isOpen}
            onClick={() => setOpen(!isOpen)}
          />
          <Menu_语言选择列表
            isOpen={isOpen}
            onSelect={(code) => {
              // A falsy code leaves the language as it is, yet the menu still closes.
              if (code) appStore.languageCode = code;
              setOpen(false);
            }}
          />
        </div>
      </Row>
    </>
  );
}

export default { title: 'Drop-downs', ground: 'light', Content } satisfies Section;
