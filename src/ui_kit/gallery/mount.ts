import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';

export interface Stage {
  box: HTMLElement;
  render: (content: ReactNode) => void;
  unmount: () => void;
}

/** Puts content of a test into the page, as large and as light as a page's card. */
export function mount(content: ReactNode): Stage {
  const box = document.createElement('div');
  box.id = 'stage';
  box.style.cssText = 'position:absolute;top:200px;left:100px;width:900px;background:#fff';
  document.body.append(box);
  const root = createRoot(box);
  const render = (next: ReactNode) => flushSync(() => root.render(next));
  render(content);
  return { box, render, unmount: () => flushSync(() => root.unmount()) };
}
