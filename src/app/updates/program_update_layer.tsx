import { useEffect, useRef } from 'react';
import { getStrings } from '../../JSON';
import { ProgressRing, useFrameRefresh } from '../../ui_kit';
import { updateWork } from './update_work';
import './updates.css';

/** Stands outside the pages: they change when the driver service ends, and the update goes on. */
export function ProgramUpdateLayer() {
  useFrameRefresh(true);
  const { programProgress } = updateWork;
  return programProgress === undefined ? null : <Layer progress={Math.floor(programProgress * 100)} />;
}

function Layer({ progress }: { progress: number }) {
  const layer = useRef<HTMLDivElement>(null);
  useEffect(() => layer.current?.focus(), []);
  return (
    <div
      ref={layer}
      className="upgrade-layer program-update"
      role="dialog"
      aria-modal="true"
      data-above-lock
      tabIndex={-1}
      onKeyDown={(event) => event.preventDefault()}
    >
      <div className="upgrade-progress">
        <ProgressRing progress={progress} />
        <p role="status">
          {progress}% {getStrings().驱动升级进度条文本}
        </p>
      </div>
    </div>
  );
}
