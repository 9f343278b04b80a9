/*
 * Takes its samples from the art table, so a new entry there shows up here without a change. Small
 * icons go on the page ground and large ones on grey bars, and each size is drawn plain and lit.
 * The last row adds a toggle, a disabled button, lasting labels and custom box colours.
 */
import { useState } from 'react';
import { IconButton } from '../../icon_buttons/icon_button';
import { iconButtonArtTable } from '../../icon_buttons/icon_button_art';
import { Row, type Section } from '../section';

/**
 * Read from the props of IconButton, so it follows when that component changes its types.
 */
type IconType = Parameters<typeof IconButton>[0]['type'];
/**
 * Strips the prefix from each table key, so a key 'iconButton_删除' would give the type '删除'. The
 * cast is needed because Object.entries yields plain strings. The size comes from the art text:
 * one that contains width="32" counts as large, and anything else as small.
 */
const entries = Object.entries(iconButtonArtTable).map(([name, { str }]) => ({
  type: name.replace('iconButton_', '') as IconType,
  isLarge: str.includes('width="32"'),
}));
const toolBar = {
  background: '#606060',
  padding: 12,
  borderRadius: 8,
  display: 'flex',
  flexWrap: 'wrap',
} as const;

function Content() {
  // Belongs to the first button of the last row; the other samples have fixed props.
  const [isOn, setOn] = useState(true);
  return (
    <>
      <Row title="small, grey">
        {entries
          .filter(({ isLarge }) => !isLarge)
          .map(({ type }) => (
            <IconButton key={type} type={type} />
          ))}
      </Row>
      <Row title="lit">
        {entries
          .filter(({ isLarge }) => !isLarge)
          .map(({ type }) => (
            <IconButton key={type} type={type} on />
          ))}
      </Row>
      <div style={toolBar}>
        {entries
          .filter(({ isLarge }) => isLarge)
          .map(({ type }) => (
            <IconButton key={type} type={type} text={type} textColor="#FFFFFF" textSize={16} />
          ))}
      </div>
      <div style={{ ...toolBar, margin: '12px 0' }}>
        {entries
          .filter(({ isLarge }) => isLarge)
          .map(({ type }) => (
            <IconButton key={type} type={type} on />
          ))}
      </div>
      <Row title="toggle, disabled, label always, coloured box">
        <IconButton type="ColorPickerPen" on={isOn} onClick={() => setOn(!isOn)} />
        <IconButton type="删除" disabled text="删除" hideTextBelowWidth={0} />
        <IconButton type="写入" text="添加" hideTextBelowWidth={0} />
        <IconButton
          type="编辑"
          text="编辑"
          hideTextBelowWidth={0}
          bgcolor="#F5F5F5"
          bgcolorHover="#74ebd51a"
          border="1px solid #74EBD5"
          style={{ padding: '4px 8px', borderRadius: 6 }}
        />
      </Row>
    </>
  );
}

export default { title: 'Icon buttons', ground: 'light', Content } satisfies Section;
