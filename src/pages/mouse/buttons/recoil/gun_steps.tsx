import { memo, useState } from 'react';
import type { RecoilStep } from '../../../../devices';
import { toastRequests } from '../../../../driver_link';
import { getStrings, joinTexts } from '../../../../JSON';
import { PanelScroll } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { IntegerStepper, TextLabel } from '../../../../ui_kit';
import { Icon, IconTextButton } from '../../icon_text_button';
import { GunDialog } from './gun_dialog';
import { NumberStepper } from './number_stepper';

/** What a mouse has room for. */
const mostBullets = 85;
const newBullet: RecoilStep = { delay: 50, x: 0, y: 0 };

const fields = [
  { field: 'delay', range: { min: 1, max: 255 } },
  { field: 'x', range: { min: -127, max: 127 } },
  { field: 'y', range: { min: -127, max: 127 } },
] as const;

/** The bullets of one gun. What is not saved yet outlives the page; only the way back asks about it. */
export function GunSteps({ gun, onBack }: { gun: number; onBack: () => void }) {
  const [isAsking, setAsking] = useState(false);
  const strings = getStrings();
  const steps = appStore.getGunSteps(gun);
  const isUnsaved = appStore.isGunUnsaved(gun);
  function setCount(count: number) {
    // Those that are drawn may lack what was typed a moment ago.
    const now = appStore.getGunSteps(gun);
    appStore.setGunSteps(
      gun,
      Array.from({ length: count }, (_, place) => now[place] ?? newBullet),
    );
  }

  function save() {
    const isThere = !!appStore.getCurrentDevice().鼠标设置.枪械信息[gun];
    if (isThere) appStore.saveGunSteps(gun);
    else toastRequests.next({ type: 'error', message: '请先选择有效的枪支' });
  }

  return (
    <>
      <div className="mouse-panel-back">
        <IconTextButton
          icon="back"
          text={joinTexts(strings.枪支, gun + 1)}
          onClick={() => (isUnsaved ? setAsking(true) : onBack())}
        />
        <TextLabel type="正文内容" text={strings.子弹数} />
        <NumberStepper value={steps.length} range={{ min: 0, max: mostBullets }} onChange={setCount} />
        <IconTextButton icon="clear" text={strings.清空} onClick={() => setCount(0)} />
        <IconTextButton icon="save" text={strings.保存} tone={isUnsaved ? 'urgent' : 'calm'} onClick={save} />
      </div>
      <div className="gun-step gun-step-head">
        {[strings.子弹, `${strings.延迟} [ms]`, 'X=', 'Y='].map((text) => (
          <TextLabel key={text} type="正文内容" text={text} />
        ))}
      </div>
      <PanelScroll>
        {steps.map((step, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a bullet is its place
          <Bullet key={place} gun={gun} place={place} step={step} delayName={strings.延迟} />
        ))}
      </PanelScroll>
      {isAsking && (
        <GunDialog
          message={strings.检测到当前枪械数据有未保存的修改返回将会放弃这些修改确认是否退出枪支编辑}
          onCancel={() => setAsking(false)}
          onConfirm={() => {
            appStore.discardGunSteps(gun);
            onBack();
          }}
        />
      )}
    </>
  );
}

interface BulletProps {
  gun: number;
  place: number;
  step: RecoilStep;
  delayName: string;
}

/** Drawn anew only when it changes: a gun has up to 85 of them, and the page refreshes all the time. */
const Bullet = memo(function Bullet({ gun, place, step, delayName }: BulletProps) {
  const change = (values: Partial<RecoilStep>) => {
    // The step that is drawn may lack what was typed a moment ago.
    const steps = appStore.getGunSteps(gun);
    appStore.setGunSteps(gun, steps.with(place, { ...steps[place]!, ...values }));
  };
  return (
    <div className="gun-step">
      <span className="gun-step-number">
        <Icon name="bullet" />
        {place + 1}
      </span>
      {fields.map(({ field, range }) => (
        <IntegerStepper
          key={field}
          name={`${place + 1} ${field === 'delay' ? delayName : field}`}
          value={step[field]}
          // A mouse may hold other values: they must not change by being looked at.
          range={{ min: Math.min(range.min, step[field]), max: range.max }}
          onChange={(value) => change({ [field]: value })}
        />
      ))}
    </div>
  );
});
