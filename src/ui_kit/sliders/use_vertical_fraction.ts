import { useRef } from 'react';
import { domHelper } from '../art/dom_helper';
import { fractionOf } from './slider_values';

/** How far down in its container the pointer is, 0 to 1. The box is measured at the press and serves the whole drag. */
export function useVerticalFraction() {
  const box = useRef({ y: 0, h: 1 });
  const fractionAt = ({ clientY }: { clientY: number }) => {
    return fractionOf(clientY, { min: box.current.y, max: box.current.y + box.current.h });
  };
  fractionAt.measure = (container: Element) => {
    box.current = domHelper.getRect(container);
  };
  return fractionAt;
}
