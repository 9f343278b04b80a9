import type { DesktopShell } from './desktop_shell';

/** The free part of the top bar moves the window, which has no frame to take hold of. */
export function followDragRegion(shell: Pick<DesktopShell, 'moveWindow'>): void {
  window.addEventListener('pointerdown', (start) => {
    const region = start.target as Element;
    if (start.button !== 0 || !region.matches?.('.drag-region')) return;
    // The pointer is told on the screen: on the page it stands still, since the window moves along.
    const grip = { x: start.screenX - window.screenX, y: start.screenY - window.screenY };
    const ending = new AbortController();
    region.setPointerCapture(start.pointerId);
    region.addEventListener('lostpointercapture', () => ending.abort(), ending);

    let target: { x: number; y: number } | undefined;
    let isMoving = false;
    async function move(): Promise<void> {
      isMoving = true;
      while (target) {
        const { x, y } = target;
        target = undefined;
        await shell.moveWindow(x, y).catch(() => {});
      }
      isMoving = false;
    }
    region.addEventListener(
      'pointermove',
      (event) => {
        const { screenX, screenY } = event as PointerEvent;
        target = { x: screenX - grip.x, y: screenY - grip.y };
        if (!isMoving) void move();
      },
      ending,
    );
  });
}
