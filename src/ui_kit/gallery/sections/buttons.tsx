/*
 * Lays out the button widgets in their states for comparison: plain, disabled, current, coloured,
 * and with texts too long for their width. The texts come from sampleTexts on each render, so they
 * change with the gallery's language. The default export hands the gallery the title, the ground
 * and the component to draw.
 */
import { type ReactNode, useState } from 'react';
import { ArtButton } from '../../buttons/art_button';
import {
  LargeButton,
  ModalCancelButton,
  ModalConfirmButton,
  PlainButton,
  SelectableButton,
} from '../../buttons/button_kinds';
import { Button_Text } from '../../buttons/button_text';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

/**
 * The section has a light ground; this patch repeats the gallery's dark colour for the widgets
 * shown on dark.
 */
const onDark = (content: ReactNode) => (
  <div style={{ background: '#292C37', padding: 12, borderRadius: 8, display: 'flex', gap: 16 }}>
    {content}
  </div>
);

function Content() {
  const { confirm, cancel, long, short, tabs } = sampleTexts();
  // The choice is a position, not a text, so it survives a change of language, which replaces the
  // texts and with them the keys of the buttons.
  const [chosen, choose] = useState(0);
  return (
    <>
      <Row title="PlainButton: plain, disabled, 130 px, long in 130 px, coloured">
        <PlainButton text={confirm} />
        <PlainButton text={confirm} disabled />
        <PlainButton text={confirm} w={130} h={38} />
        <PlainButton text={long} w={130} h={38} />
        <PlainButton
          text={confirm}
          defaultBackgroundColor="#3E3E3E"
          defaultTextColor="#FFFFFF"
          hoverBackgroundColor="#606060"
          hoverTextColor="#74EBD5"
        />
      </Row>
      <Row title="SelectableButton">
        {tabs.map((text, index) => (
          <SelectableButton
            key={text}
            text={text}
            w={130}
            h={44}
            isCurrent={index === chosen}
            onClick={() => choose(index)}
          />
        ))}
        <SelectableButton text={short} />
        <SelectableButton text={short} disabled />
      </Row>
      <Row title="LargeButton, disabled, long">
        <LargeButton text={confirm} />
        <LargeButton text={confirm} disabled />
        <LargeButton text={long} />
      </Row>
      <Row title="ModalCancelButton, ModalConfirmButton">
        {onDark(
          <>
            <ModalCancelButton text={cancel} />
            <ModalConfirmButton text={confirm} />
            <ModalConfirmButton text={long} />
          </>,
        )}
      </Row>
      <Row title="TGL, pagination, Button_Text">
        <ArtButton type="TGL" text={short} />
        <ArtButton type="TGL" text={short} isCurrent />
        <ArtButton type="pagination" />
        <ArtButton type="pagination" isCurrent />
        {onDark(<Button_Text text={short} icon="+" />)}
      </Row>
    </>
  );
}

/**
 * With satisfies, a missing title or a wrong ground fails the type check here rather than in the
 * gallery.
 */
export default { title: 'Buttons', ground: 'light', Content } satisfies Section;
