/**
 * A desktop start takes the stored language only when the user has chosen one himself: the marker file
 * "clickLanguage" tells. The page has no files, so the shell's side registers here who makes it.
 */
let createMarker: (() => unknown) | undefined;

export function registerLanguageMarker(create: () => unknown) {
  createMarker = create;
}

export async function markLanguageAsChosen() {
  try {
    await createMarker?.();
  } catch {
    // The choice is stored all the same, and the next one tries again.
  }
}
