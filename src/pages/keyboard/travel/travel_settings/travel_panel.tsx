import { useState } from 'react';
import { getStrings } from '../../../../JSON';
import { appStore } from '../../../../store';
import { DialogShell, OnOffSwitch, PlainButton, TextLabel } from '../../../../ui_kit';
import { PressTestSwitch } from '../key_test/press_test_switch';
import { DeadZoneDialog } from './dead_zone_dialog';
import { TravelFields, TravelSliders } from './travel_dials';
import type { TravelModeChoice } from './use_travel_mode';

/** Where a key triggers on its way down, and where it lets go on its way up. */
export function TravelPanel({ mode, preset, isOldFirmware }: TravelModeChoice) {
  const strings = getStrings();
  const state = appStore.state_行程设置;
  const keys = appStore.selectedKeys;
  const hasNoKeys = keys.length === 0;
  const isFixed = isOldFirmware && mode !== '自定义模式';
  const dials = {
    press: preset?.press ?? state.按下行程,
    lift: preset?.lift ?? state.抬起键程,
    isApart: preset?.isApart ?? (!state.RT开启 && state.is单独设置按下抬起行程_非RT),
    disabled: isFixed || hasNoKeys || appStore.getIsTravelAndDeadZoneDisabled(),
  };

  return (
    <section className="travel-panel">
      {isAdvancedKey(keys) && <TextLabel type="提示文本" text={strings.当前按键已设置为高级键} wrap />}
      <div className="magnetic-group">
        <div className="magnetic-group" dir="auto">
          <TextLabel type="小标题" text={strings.设置按键触发键程} wrap />
          <TextLabel
            type="正文内容"
            text={hasNoKeys ? strings.未选择按键 : `${strings.已选择} ${keys.length} ${strings.个按键}`}
          />
        </div>
        <DeadZones isOldFirmware={isOldFirmware} disabled={dials.disabled} />
      </div>
      <div className="travel-sliders">
        <PressTestSwitch />
        <TravelSliders {...dials} />
        {!isFixed && <TravelFields {...dials} />}
      </div>
      <div className="magnetic-group">
        <TextLabel type="正文内容" text={strings.单独设置按下抬起触发行程} wrap />
        <OnOffSwitch
          name={strings.单独设置按下抬起触发行程}
          style={{ margin: 0 }}
          value={dials.isApart}
          // Rapid trigger lets go of a key by the distance that it moved, not at a depth.
          disabled={isFixed || hasNoKeys || state.RT开启}
          onChange={(next) => {
            state.is单独设置按下抬起行程_非RT = next;
          }}
        />
      </div>
    </section>
  );
}

function isAdvancedKey([key, another]: readonly string[]): boolean {
  return !!key && !another && appStore.getIs高级键改键(key) && !appStore.getIsSnapKey(key);
}

function DeadZones({ isOldFirmware, disabled }: { isOldFirmware: boolean; disabled: boolean }) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <div className="travel-dead-zones">
      <PlainButton h={32} text={getStrings().死区设定} disabled={disabled} onClick={() => setOpen(true)} />
      {isOpen && (
        <DialogShell maxHeight="330px" onClose={close}>
          <DeadZoneDialog isOldFirmware={isOldFirmware} onCancel={close} onConfirm={close} />
        </DialogShell>
      )}
    </div>
  );
}
