/*
 * Chooses the editors by the device's isVQ6602 flag: with it there are three side tabs, Snap Key,
 * hold and tap, and MDS; without it the Snap Key editor stands alone.
 */
import { useState } from 'react';
import { type SideTab, SideTabs } from '../../../page_parts';
import { appStore } from '../../../store';
import { HoldTapPage } from './hold_tap_page';
import { MdsEditor, SnapKeyEditor } from './pair_editor';

const tabs: SideTab[] = [
  { label: 'SnapKey', abbreviation: 'Snap Key', Content: SnapKeyEditor },
  { label: '按住_单击', abbreviation: 'MT', Content: HoldTapPage },
  { label: 'MDS', abbreviation: 'MDS', Content: MdsEditor },
];

/** The advanced keys of boards without magnetic switches; some of these boards know pairs alone. */
export function NoMagAdvancedKeys() {
  // A device type without an `other` entry yields undefined here and gets the Snap Key editor.
  if (appStore.getCurrentDevice().deviceType.other?.isVQ6602) return <NoMagAdvancedKeysPage />;
  return (
    <div className="advanced-key-alone">
      <SnapKeyEditor />
    </div>
  );
}

/**
 * The open tab is kept in a component of its own, so the branch above needs no hook.
 */
function NoMagAdvancedKeysPage() {
  const [current, setCurrent] = useState(0);
  return <SideTabs tabs={tabs} current={current} onOpen={setCurrent} />;
}
