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

/** Keeps the size of its content, or scales it down as a whole where the page has less room. */
function FittedBox({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const [outer, inner] = [box.current!, content.current!];
    function fitContent() {
      const { offsetWidth: width, offsetHeight: height } = inner;
      if (width === 0) return;
      outer.style.width = `${width}px`;
      outer.style.aspectRatio = `${width} / ${height}`;
      const scale = outer.clientWidth / width;
      inner.style.transform = scale < 1 ? `scale(${scale})` : '';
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
