import type { ReactNode } from 'react';
import { KeyboardPictureRow } from '../../../figma组件_Keybord_unsafe';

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
  return (
    <KeyboardPictureRow>
      <div
        className="key-page-picture"
        data-raised={pictureGround ? '' : undefined}
        style={{ background: pictureGround }}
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
