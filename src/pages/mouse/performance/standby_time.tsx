import { LocalStorageUtil } from '../../../common';
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { IntegerStepper, OnOffSwitch, TextLabel } from '../../../ui_kit';

interface StandbyTimeProps {
  field: 'time_24' | 'time_bt';
  label: string;
  /** Where the time is remembered while standby is off, for all mice together. */
  storedAs: string;
}

const usualTime = 300;
const range = { min: 0, max: 65_535 };

/** After how many seconds without use the mouse goes to standby; 0 is never. */
export function StandbyTime({ field, label, storedAs }: StandbyTimeProps) {
  const { sleepTime } = appStore.getCurrentDevice().其他设置;
  const seconds = sleepTime[field];
  const isOn = seconds !== 0;
  const set = (next: number) => {
    sleepTime[field] = next;
  };
  const remember = (time: number) => LocalStorageUtil.rememberInLocalStorage(storedAs, time);
  return (
    <div className="setting-row">
      <TextLabel type="正文内容" text={label} />
      <div className="standby-time">
        <span className="with-unit" dir="auto">
          <IntegerStepper
            left={0}
            // A typed 0 turns standby off, and must not stay in the field.
            key={String(isOn)}
            name={label}
            value={isOn ? seconds : rememberedTime(storedAs)}
            range={range}
            disabled={!isOn}
            onChange={(next) => {
              if (next > 0) remember(next);
              set(next);
            }}
          />
          <TextLabel type="正文内容" text={getStrings().秒} />
        </span>
        <OnOffSwitch
          name={label}
          value={isOn}
          onChange={(turnsOn) => {
            if (!turnsOn) remember(seconds);
            set(turnsOn ? rememberedTime(storedAs) : 0);
          }}
        />
      </div>
    </div>
  );
}

function rememberedTime(name: string): number {
  const stored = LocalStorageUtil.getLocalStorage<unknown>(name);
  const isTime = Number.isInteger(stored) && Number(stored) > 0 && Number(stored) <= range.max;
  return isTime ? Number(stored) : usualTime;
}
