import { appStore } from '../../store';
import { OnboardProfileSelector, type OnboardProfileSelectorProps } from './onboard_profile_selector';

/** The profile selector in its place beside the picture. Some models change profiles by their own keys alone. */
export function ProfileBox(props: OnboardProfileSelectorProps) {
  const isFixed = !!appStore.getCurrentDevice().deviceType.other?.isLayerSelectionDisabledOnDriver;
  return (
    <div className="profile-box" data-fixed={isFixed || undefined}>
      <div inert={isFixed}>
        <OnboardProfileSelector {...props} />
      </div>
      {!isFixed && <span className="profile-arrow" />}
    </div>
  );
}
