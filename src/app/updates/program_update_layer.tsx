import { getStrings } from '../../JSON';
import { ProgressRing, useFrameRefresh } from '../../ui_kit';
import { updateWork } from './update_work';
import { UpgradeLayer } from './upgrade_layer';

/** Stands outside the pages: they change when the driver service ends, and the update goes on. */
export function ProgramUpdateLayer() {
  useFrameRefresh(true);
  const { programProgress } = updateWork;
  if (programProgress === undefined) return null;
  const percentage = Math.floor(programProgress * 100);
  return (
    <UpgradeLayer className="program-update" data-above-lock="" onKeyDown={(event) => event.preventDefault()}>
      <div className="upgrade-progress">
        <ProgressRing progress={percentage} />
        <p role="status">
          {percentage}% {getStrings().驱动升级进度条文本}
        </p>
      </div>
    </UpgradeLayer>
  );
}
