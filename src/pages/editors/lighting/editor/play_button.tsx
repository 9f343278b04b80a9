/*
 * Draws one button that starts or stops the light effect's preview. The flag in the store's
 * lighting page state picks the icon, the pressed state and which of the two calls a click makes.
 */
import { getStrings } from '../../../../JSON';
import { appStore } from '../../../../store';

const play = 'M9 6.5v11a1 1 0 0 0 1.5 .86l9 -5.5a1 1 0 0 0 0 -1.72l-9 -5.5a1 1 0 0 0 -1.5 .86z';
const pause = 'M7 6h3.5v12h-3.5zM13.5 6h3.5v12h-3.5z';

/** Plays the animation on the keyboard picture. */
export function PlayButton() {
  const editor = appStore.state_lightCustomizationPage;
  const { isPlayingPreview } = editor;
  return (
    <button
      type="button"
      className="light-play"
      aria-label={getStrings().播放暂停}
      aria-pressed={isPlayingPreview}
      onClick={() => {
        // The button keeps no state of its own, so the icon changes only once the store's flag has
        // changed and this renders again.
        if (isPlayingPreview) editor.stopPreviewLightEffectAnimation();
        else void editor.previewLightEffectAnimation();
      }}
    >
      <svg viewBox="0 0 24 24" width="28" height="28" fill="currentColor" aria-hidden="true">
        <path d={isPlayingPreview ? pause : play} />
      </svg>
    </button>
  );
}
