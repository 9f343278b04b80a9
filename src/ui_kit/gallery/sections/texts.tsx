/*
 * Displays the text components with sample texts and keeps no state of its own. The label types
 * are split into two lists by the ground they are drawn on, and each label ends with the name of
 * its type. The rows after that vary wrapping, cutting, colours, alignment and width, and the last
 * box shows the loading overlay with and without text.
 */
import { FontFitWrapper } from '../../text/font_fit_wrapper';
import { LoadingOverlay } from '../../text/loading_overlay';
import { PlainText, SectionTitle } from '../../text/plain_text';
import { TextLabel } from '../../text/text_label';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

/**
 * Kept as literals, because the type prop of TextLabel is checked against known names. A type
 * listed here is drawn on the light ground of the section.
 */
const onLight = [
  '一级标题栏',
  '一级标题栏_高亮',
  '小标题',
  '左侧菜单栏标题_高亮',
  '提示文本',
  '正文内容',
  '正文内容_红字',
  '辅助内容',
] as const;
const onDark = ['二级标题栏', '二级标题栏_高亮', '左侧菜单栏标题', '正文内容_黑底白字', '设备型号'] as const;
/**
 * The base style of the dark boxes. Users spread it first and then override: the font fitting
 * samples replace the padding of 12 with 4 and add a width.
 */
const dark = {
  background: '#292C37',
  padding: 12,
  borderRadius: 8,
  display: 'flex',
  gap: 16,
  alignItems: 'center',
};

function Content() {
  // One device name goes into boxes of 300, 160 and 90 px, so the width is the only thing that
  // differs between the font fitting samples.
  const { device, lines, long, confirm } = sampleTexts();
  return (
    <>
      <Row title="TextLabel on light ground">
        {onLight.map((type) => (
          <TextLabel key={type} type={type} text={`${confirm} ${type}`} />
        ))}
      </Row>
      <div style={dark}>
        {onDark.map((type) => (
          <TextLabel key={type} type={type} text={`${confirm} ${type}`} />
        ))}
      </div>
      <Row title="wrapped, cut off, coloured, 24px">
        <TextLabel type="正文内容" text={lines} wrap />
        <TextLabel type="正文内容" text={long} width={160} textOverflow="ellipsis" />
        <TextLabel
          type="正文内容"
          text={confirm}
          style={{ color: '#FF5555', cursor: 'pointer' }}
          hoverStyle={{ color: '#58BAA8' }}
          pressStyle={{ color: '#71A4F1' }}
        />
        <TextLabel type="正文内容" text={confirm} style={{ fontSize: '24px' }} />
      </Row>
      <Row title="PlainText left, centred, right, SectionTitle">
        {['left', 'center', 'right'].map((align) => (
          <PlainText key={align} text={confirm} align={align} style={{ width: 160, background: '#F0F0F0' }} />
        ))}
        <SectionTitle text={long} />
      </Row>
      <Row title="FontFitWrapper in 300, 160 and 90 px">
        {[300, 160, 90].map((width) => (
          <div key={width} data-fit={width} style={{ ...dark, padding: 4, width }}>
            <FontFitWrapper>
              <TextLabel type="设备型号" text={device} />
            </FontFitWrapper>
          </div>
        ))}
      </Row>
      <div style={{ ...dark, justifyContent: 'center' }}>
        <LoadingOverlay text={lines} />
        <LoadingOverlay />
      </div>
    </>
  );
}

export default { title: 'Texts', ground: 'light', Content } satisfies Section;
