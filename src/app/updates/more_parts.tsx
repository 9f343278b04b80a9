/*
 * Holds the rows that the desktop page and the browser page share. A click in FirmwareRow passes
 * mayBegin, then takes the single place of updateAlone and runs checkFirmwareUpdate. The upgrade
 * page appears once the store's flag is set, whoever set it.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { PlainButton } from '../../ui_kit';
import { checkFirmwareUpdate } from './firmware_update';
import { FirmwareUpgradePage } from './firmware_upgrade_page';
import { updateAlone, updateWork } from './update_work';
import './updates.css';

/** One line of a card: what it is, how it stands, and what can be done. */
export function MoreRow({ label, value, children }: { label: string; value?: string; children?: ReactNode }) {
  return (
    <div className="more-row">
      <div className="more-fact" dir="auto">
        <span>{label}</span>
        {value !== undefined && <output>{value}</output>}
      </div>
      {children}
    </div>
  );
}

interface FirmwareRowProps {
  label: string;
  mayBegin?: () => boolean;
}

/** The firmware of the current device, and the way to a newer one. */
export function FirmwareRow({ label, mayBegin }: FirmwareRowProps) {
  // Changes only the button's text during this row's own check. The button is disabled by the
  // shared updateWork.isBusy, which is true during a program update as well.
  const [isBusy, setBusy] = useState(false);
  // A ref, because the check asks after its awaits, when a value captured at the click would be
  // out of date.
  const isShown = useRef(true);
  useEffect(() => {
    // Set again here because React's strict mode runs the cleanup once and then the effect again
    // on the same ref, which would otherwise stay false.
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  const strings = getStrings();

  async function check() {
    // Asked before updateAlone, so that a refusal never occupies the one place for updates.
    if (mayBegin && !mayBegin()) return;
    await updateAlone(async () => {
      setBusy(true);
      await checkFirmwareUpdate(() => isShown.current);
      setBusy(false);
    });
  }
  return (
    <>
      <MoreRow label={label} value={appStore.getFirmwareVersionDisplayStringFromDevice()}>
        <PlainButton
          text={isBusy ? strings.获取中 : strings.固件升级}
          disabled={updateWork.isBusy}
          onClick={() => void check()}
        />
      </MoreRow>
      {appStore.isShowFirmwareUpgradePage && <FirmwareUpgradePage />}
    </>
  );
}
