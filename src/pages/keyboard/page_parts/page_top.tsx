import type { MouseEvent, ReactNode } from 'react';
import { endHighlight, KeyboardPictureRow, waitsForFunction } from '../../../page_parts';

export interface PageTopProps {
  picture: ReactNode;
  /** Behind the picture while it is raised above the dimmed page to ask for a key. */
  pictureGround?: string;
  /** The buttons are raised together with the panel that waits for what a key shall do. */
  areButtonsRaised: boolean;
  /** Beside the picture: the legend with its button above, the buttons for keys and profiles below. */
  upper: ReactNode;
  lower: ReactNode;
}

export function PageTop({ picture, pictureGround, areButtonsRaised, upper, lower }: PageTopProps) {
  // Dimmed with the page, yet within reach: who picked the wrong key picks another with one click.
  const isDimmed = waitsForFunction();
  return (
    <KeyboardPictureRow>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys in it are what one presses */}
      <div
        className="key-page-picture"
        data-raised={pictureGround ? '' : undefined}
        data-dimmed={isDimmed || undefined}
        style={{ background: pictureGround }}
        onMouseDown={isDimmed ? endHighlightBesideKeys : undefined}
      >
        {picture}
      </div>
      <div className="key-page-side" data-raised={areButtonsRaised ? '' : undefined}>
        <div className="key-page-group">{upper}</div>
        <div className="key-page-group">{lower}</div>
      </div>
    </KeyboardPictureRow>
  );
}

function endHighlightBesideKeys({ target }: MouseEvent) {
  if (!(target as Element).closest('[data-key]')) endHighlight();
}
