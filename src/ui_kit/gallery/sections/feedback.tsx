/*
 * Displays help popovers on four sides, progress rings and loading placeholders. Each help mark
 * keeps its own open state, and the wide padding around the marks leaves room for the popovers.
 * The ring samples include -5 and 150, which lie beyond both ends of a percentage scale.
 */
import { useRef, useState } from 'react';
import { Popover, type PopoverSide } from '../../feedback/popover';
import { ProgressRing } from '../../feedback/progress_ring';
import { Skeleton } from '../../feedback/skeleton';
import { IconButton } from '../../icon_buttons/icon_button';
import { TextLabel } from '../../text/text_label';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

/**
 * The div around the icon serves as the popover's triggerRef, which ties the popover to its own
 * mark. A click on the icon toggles the popover, and a click outside closes it.
 */
function HelpMark({ position, text }: { position: PopoverSide; text: string | string[] }) {
  const ref = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <div ref={ref} data-help={position}>
      <IconButton type="问号" on={isOpen} onClick={() => setOpen(!isOpen)} />
      <Popover
        visible={isOpen}
        triggerRef={ref}
        onClickOutside={() => setOpen(false)}
        position={position}
        text={text}
      />
    </div>
  );
}

function Content() {
  // The top mark gets lines split at the line breaks, which covers the array form of text: two
  // lines become an array of two strings. The other marks pass a single string.
  const { lines, long, confirm } = sampleTexts();
  return (
    <>
      <div style={{ display: 'flex', gap: '12vw', padding: '120px 220px' }}>
        <HelpMark position="top" text={lines.split('\n')} />
        <HelpMark position="bottom" text={long} />
        <HelpMark position="left" text={long} />
        <HelpMark position="right" text={confirm} />
      </div>
      <Row title="ProgressRing -5, 0, 25, 66, 150">
        {[-5, 0, 25, 66, 150].map((progress) => (
          <ProgressRing key={progress} progress={progress} size={72} />
        ))}
      </Row>
      <Row title="Skeleton">
        <Skeleton />
        <Skeleton animation="wave" width={265} height={45} />
        <Skeleton variant="avatar" width={48} height={48} />
        <Skeleton variant="rounded" width={120} height={48} animation={false} />
        <Skeleton variant="text" lines={3} />
        <div style={{ color: '#D5D5D5' }}>
          <Skeleton animation="wave">
            <TextLabel type="正文内容" text={long} />
          </Skeleton>
        </div>
      </Row>
    </>
  );
}

export default { title: 'Help, progress, placeholders', ground: 'light', Content } satisfies Section;
