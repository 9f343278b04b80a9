/*
 * Turns a press of the main button on a `.drag-region` element into calls of `followPointer` until
 * the pointer capture is lost. One loop sends them one after another, so moves that arrive during
 * a call merge into one more.
 */
import type { DesktopShell } from './desktop_shell';

/** The free part of the top bar moves the window, which has no frame to take hold of. */
export function followDragRegion(shell: Pick<DesktopShell, 'followPointer' | 'scaleFactor'>): void {
  window.addEventListener('pointerdown', (start) => {
    const region = start.target as Element;
    if (start.button !== 0 || !region.matches?.('.drag-region')) return;
    // The page's own zoom: a pixel ratio of 1.5 at scale factor 1.25 gives 1.2, so x 100 becomes
    // 120.
    const zoom = devicePixelRatio / shell.scaleFactor;
    const grip = [start.clientX * zoom, start.clientY * zoom] as const;
    const ending = new AbortController();
    region.setPointerCapture(start.pointerId);
    region.addEventListener('lostpointercapture', () => ending.abort(), ending);

    let hasMoved = false;
    let isFollowing = false;
    async function follow(): Promise<void> {
      isFollowing = true;
      while (hasMoved) {
        // Cleared before the call, so that a move during the wait brings another round.
        hasMoved = false;
        await shell.followPointer(...grip).catch(() => {});
      }
      isFollowing = false;
    }
    region.addEventListener(
      'pointermove',
      () => {
        hasMoved = true;
        if (!isFollowing) void follow();
      },
      ending,
    );
  });
}
