/**
 * Finds the preview's size in two stages: an enlargement chosen by the pixel count and shape of
 * the device's screen, then a reduction to what the window leaves free. The dialog is derived from
 * the finished box and has limits of its own.
 */
interface Size {
  width: number;
  height: number;
}

/** How large the preview of a screen is, and the dialog around it, in pixels of the window. */
export function importBoxSize(kbW: number, kbH: number, window: Size): { box: Size; dialog: Size } {
  const widest = window.width - 240;
  const highest = window.height - 320;
  let { width, height } = wantedSize(kbW, kbH, widest, highest);
  // Each of the two steps scales the other side along. The second can only make the width smaller,
  // so the first limit still holds after it.
  if (width > widest) [width, height] = [widest, (height * widest) / width];
  if (height > highest) [width, height] = [(width * highest) / height, highest];
  return {
    box: { width, height },
    dialog: {
      width: Math.min(Math.max(width + 160, 500), window.width - 80),
      height: Math.min(Math.max(height + 240, 400), window.height - 80),
    },
  };
}

function wantedSize(kbW: number, kbH: number, widest: number, highest: number): Size {
  if (kbW < 70 && kbH < 20) return { width: kbW * 15, height: kbH * 15 };
  const { width, height } = enlarged(kbW, kbH, widest, highest);
  // These minimums may change the proportions: 80 x 160 is enlarged to 200 x 400 and ends as 300 x
  // 400.
  return { width: Math.max(width, 300), height: Math.max(height, 200) };
}

function enlarged(kbW: number, kbH: number, widest: number, highest: number): Size {
  const ratio = kbW / kbH;
  if (kbW <= 150 && kbH <= 150) return { width: kbW * 3, height: kbH * 3 };
  if (kbW <= 300 && kbH <= 200) return { width: kbW * 2.5, height: kbH * 2.5 };
  if (ratio > 2.5) {
    const width = Math.max(kbW * 2, 400);
    return { width, height: width / ratio };
  }
  if (ratio >= 0.4) return { width: Math.max(kbW * 2, 350), height: Math.max(kbH * 2, 250) };
  const height = Math.min(Math.max(kbH * 2, 300), highest, widest / ratio);
  return { width: height * ratio, height };
}
