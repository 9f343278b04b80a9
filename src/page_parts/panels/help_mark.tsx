import { type FocusEvent, type ReactNode, useState } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { IconButton, Popover, type PopoverProps, useDivRef, useWindowKeys } from '../../ui_kit';
import './panels.css';

export interface HelpMarkProps {
  /** Each line of the text becomes a paragraph. */
  text: TextKey;
  position?: PopoverProps['position'];
  /** as long as the pointer is over the mark; otherwise with a click */
  opensOnHover?: boolean;
}

/** A question mark that opens an explanation. */
export function HelpMark({ text, position = 'bottom', opensOnHover }: HelpMarkProps) {
  const ref = useDivRef();
  const [isOpen, setIsOpen] = useState(false);
  const hover = opensOnHover && {
    onPointerEnter: () => setIsOpen(true),
    onPointerLeave: () => setIsOpen(false),
  };
  const explanation = getStrings()[text] ?? '';
  // Only Tab leads on to something else; a click takes the focus from the mark as well, and opens the bubble.
  const leaveByKey = ({ relatedTarget }: FocusEvent) => relatedTarget && setIsOpen(false);
  const closeByKey = ({ key }: KeyboardEvent) => key === 'Escape' && setIsOpen(false);
  useWindowKeys({ enabled: isOpen, preventDefault: false, onKeyDown: closeByKey });
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the button in it is the control
    <div ref={ref} {...hover} onBlur={leaveByKey}>
      <IconButton type="问号" description={explanation} onClick={() => setIsOpen(opensOnHover || !isOpen)} />
      <Popover
        text={explanation.split('\n')}
        visible={isOpen}
        position={position}
        width={200}
        triggerRef={ref}
        onClickOutside={() => setIsOpen(false)}
      />
    </div>
  );
}

/** A button beside the picture with its explanation. */
export function WithHelp({ text, children }: { text: TextKey; children: ReactNode }) {
  return (
    <div className="with-help">
      {children}
      <HelpMark text={text} />
    </div>
  );
}
