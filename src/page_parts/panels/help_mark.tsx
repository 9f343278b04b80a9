import { type ReactNode, useState } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { IconButton, Popover, type PopoverProps, useDivRef } from '../../ui_kit';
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
  return (
    <div ref={ref} {...hover}>
      <IconButton type="问号" onClick={() => setIsOpen(opensOnHover || !isOpen)} />
      <Popover
        text={(getStrings()[text] ?? '').split('\n')}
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
