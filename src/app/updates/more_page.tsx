/*
 * Shows the installed versions with their update buttons, and two start options of the desktop
 * program. The program's button hands updateApp to updateAlone, which refuses it while other
 * update work runs. The two switches get their state in different ways: closing to the tray is
 * read from localStorage on each render, while start at login belongs to the desktop shell, which
 * is asked by message and answers through a listener.
 */
import { useEffect, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { OnOffSwitch, PlainButton, useFrameRefresh } from '../../ui_kit';
import { appVersions } from '../shell/build_settings';
import { desktopShell } from '../shell/desktop_shell';
import { FirmwareRow, MoreRow } from './more_parts';
import { updateApp } from './program_update';
import { updateAlone, updateWork } from './update_work';

/** The closing button of the window looks at it. */
const isAutoHide = 'isAutoHide';

/** Versions and start options of the desktop program. */
export function Page_更多页() {
  useFrameRefresh();
  const strings = getStrings();
  const { APPVersion } = appVersions;
  // The presence of the key counts, not its value: a stored 'false' would still read as on, so
  // switching off removes the key.
  const isHiding = localStorage.getItem(isAutoHide) !== null;
  return (
    <div className="more-page more-panels">
      <section className="more-card more-values">
        <h2>{strings.更新}</h2>
        <MoreRow label={strings.驱动版本} value={`V${APPVersion}_IOTV${appStore.shellClientIotVersion}`}>
          <PlainButton
            text={strings.检查更新}
            disabled={updateWork.isBusy}
            onClick={() => void updateAlone(updateApp)}
          />
        </MoreRow>
        <FirmwareRow label={strings.固件版本} />
      </section>
      <section className="more-card">
        <h2>{strings.启动选项}</h2>
        <StartAtLogin label={strings.开机启动} />
        <MoreRow label={strings.关闭时最小化到托盘不退出程序}>
          <OnOffSwitch
            name={strings.关闭时最小化到托盘不退出程序}
            value={isHiding}
            onChange={(isOn) => {
              if (isOn) localStorage.setItem(isAutoHide, 'true');
              else localStorage.removeItem(isAutoHide);
            }}
          />
        </MoreRow>
      </section>
    </div>
  );
}

function StartAtLogin({ label }: { label: string }) {
  const [isOn, setOn] = useState(false);
  useEffect(() => {
    const shell = desktopShell();
    // Listening comes before asking, so that no answer can arrive unheard. Without a shell both
    // calls are skipped and the switch stays off.
    shell?.listen('getOpenAtLogin', setOn);
    shell?.send('getOpenAtLogin');
  }, []);
  function change(isWanted: boolean) {
    // The switch moves at once, and the answer to the question sent last corrects it: if the shell
    // reports false after true was wanted, setOn puts it back.
    setOn(isWanted);
    desktopShell()?.send('setOpenAtLogin', isWanted);
    // Not every system can do it.
    desktopShell()?.send('getOpenAtLogin');
  }
  return (
    <MoreRow label={label}>
      <OnOffSwitch name={label} value={isOn} onChange={change} />
    </MoreRow>
  );
}
