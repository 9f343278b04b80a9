import { appStore } from '../../store';
import { OfOneDevice } from '../of_one_device';
import { OnboardProfileSelector, type OnboardProfileSelectorProps } from './onboard_profile_selector';

/** The profile selector in its place beside the picture. Some models change profiles by their own keys alone. */
export function ProfileBox(props: OnboardProfileSelectorProps) {
  const isFixed = !!appStore.getCurrentDevice().deviceType.other?.isLayerSelectionDisabledOnDriver;
  return (
    <div className="profile-box" data-fixed={isFixed || undefined}>
      <div inert={isFixed}>
        <OfOneDevice>
          <OnboardProfileSelector {...props} />
        </OfOneDevice>
      </div>
      {!isFixed && <span className="profile-arrow" />}
    </div>
  );
}
