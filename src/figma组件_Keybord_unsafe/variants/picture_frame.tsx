import {
  Component,
  type CSSProperties,
  memo,
  type ReactElement,
  type ReactNode,
  useLayoutEffect,
  useRef,
} from 'react';
import { reportFault } from '../../common';
import { KeyboardSkeleton } from './keyboard_skeleton';

/** A picture in its place on a page: whatever happens to the picture, the page around it stays. */
export const PictureFrame = memo(function PictureFrame({ picture }: { picture: ReactElement }) {
  return (
    <FittedBox>
      <FailureBoundary picture={picture}>{picture}</FailureBoundary>
    </FittedBox>
  );
});

interface BoundaryProps {
  picture: ReactElement;
  children: ReactNode;
}

interface BoundaryState {
  hasFailed: boolean;
  picture?: ReactElement;
}

class FailureBoundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = { hasFailed: false };

  /** Each new picture gets its own chance. */
  static getDerivedStateFromProps({ picture }: BoundaryProps, state: BoundaryState) {
    return picture === state.picture ? null : { hasFailed: false, picture };
  }

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    reportFault(error);
  }

  override render() {
    return this.state.hasFailed ? <KeyboardSkeleton /> : this.props.children;
  }
}

/** Beyond this the keys look coarse. */
const mostGrowth = 1.4;

/**
 * Scales its content as a whole to the height that the page names in `--picture-height`, as long as the page is wide
 * enough. Without a name the content keeps its own size.
 */
function FittedBox({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const [outer, inner] = [box.current!, content.current!];
    function fitContent() {
      const { offsetWidth: width, offsetHeight: height } = inner;
      if (width === 0) return;
      const wanted = `min(var(--picture-height, ${height}px), ${height * mostGrowth}px)`;
      outer.style.width = `calc(${wanted} * ${width / height})`;
      outer.style.aspectRatio = `${width} / ${height}`;
      const scale = outer.clientWidth / width;
      inner.style.transform = scale === 1 ? '' : `scale(${scale})`;
    }
    fitContent();
    const observer = new ResizeObserver(fitContent);
    observer.observe(outer);
    observer.observe(inner);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={box} style={boxLook}>
      <div ref={content} style={contentLook}>
        {children}
      </div>
    </div>
  );
}

const boxLook: CSSProperties = { position: 'relative', minWidth: 0, maxWidth: '100%' };
const contentLook: CSSProperties = { position: 'absolute', width: 'max-content', transformOrigin: '0 0' };
