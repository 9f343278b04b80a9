import { useEffect, useRef } from 'react';
import type { DpiStage } from '../../../devices';
import { tellError } from '../../../page_parts';
import { appStore } from '../../../store';

const isOn = ({ x }: DpiStage) => x !== 0;

/** The stages of the current model, beside those that its mouse has told. */
export interface DpiStages {
  /** As many as the model has; those that the mouse did not tell are off. */
  stages: DpiStage[];
  /** The stage in use. */
  current: number;
  min: number;
  max: number;
  /** The higher a value, the coarser its steps. */
  stepAt: (value: number) => number;
  choose: (stage: number) => void;
  turn: (stage: number, on: boolean) => void;
  /** 0 turns the stage off. */
  setValue: (stage: number, axes: Partial<Pick<DpiStage, 'x' | 'y'>>) => void;
  setColour: (stage: number, rgb: number) => void;
  reset: () => void;
}

export function dpiStages(): DpiStages {
  const { 鼠标设置: settings, deviceType } = appStore.getCurrentDevice();
  const { count = 8, min = 50, max = 52_000, delt } = deviceType.dpi ?? {};
  const { defaultDPI, defaultCurrentDPI = 0, dpiDoubleStartValue } = deviceType.other ?? {};
  const doubleStart = deviceType.dpi ? dpiDoubleStartValue || max / 2 : max;
  /** Each operation asks anew: the stages that are drawn may lack what was set a moment ago. */
  function stagesNow(): DpiStage[] {
    const told = settings.dpiList;
    const missing = told.length > 0 ? Math.max(0, count - told.length) : 0;
    const added = Array.from({ length: missing }, (_, stage) => ({
      x: 0,
      y: 0,
      rgb: told[stage % told.length]!.rgb,
    }));
    return [...told.slice(0, count), ...added];
  }

  const stepAt = (value: number) => (value < doubleStart ? delt || 50 : (delt || 50) * 2);
  const replace = (list: DpiStage[], place: number, stage: DpiStage) =>
    list.map((old, at) => (at === place ? stage : old));
  /** The nearest value that the mouse takes: the controls know the step of the value before. */
  const within = (value: number) => {
    const step = stepAt(value);
    return Math.max(min, Math.min(Math.round(value / step), Math.floor(max / step)) * step);
  };

  function turn(place: number, on: boolean) {
    if (!defaultDPI) return;
    const stages = stagesNow();
    const others = stages.filter((stage, at) => at !== place && isOn(stage));
    if (!on && others.length === 0) return tellError('至少需要一个DPI');
    const value = on ? defaultDPI[place] || min || 50 : 0;
    settings.dpiList = replace(stages, place, { ...stages[place]!, x: value, y: value });
    if (on) settings.currentDpiIndex = place;
    else if (settings.currentDpiIndex === place) {
      settings.currentDpiIndex = Math.max(0, settings.dpiList.findIndex(isOn));
    }
  }

  return {
    stages: stagesNow(),
    current: settings.currentDpiIndex,
    min,
    max,
    stepAt,
    turn,
    choose(place) {
      if (!isOn(stagesNow()[place]!)) return tellError('请开启DPI后设置');
      settings.currentDpiIndex = place;
    },
    setValue(place, axes) {
      const stage = stagesNow()[place]!;
      if (!isOn(stage)) return tellError('请开启DPI后设置');
      if (Object.values(axes).includes(0)) return turn(place, false);
      const [x, y] = [within(axes.x ?? stage.x), within(axes.y ?? stage.y)];
      settings.dpiList = replace(settings.dpiList, place, {
        ...stage,
        ...('x' in axes && { x }),
        ...('y' in axes && { y }),
      });
    },
    setColour(place, rgb) {
      // The chooser stays open while the mouse goes on to another profile.
      const stage = settings.dpiList[place];
      if (!stage || !isOn(stage)) return tellError('请开启DPI后设置');
      settings.dpiList = replace(settings.dpiList, place, { ...stage, rgb });
    },
    reset() {
      if (!defaultDPI) return;
      settings.dpiList = stagesNow().map((stage, place) => {
        const value = defaultDPI[place] ?? 0;
        return { ...stage, x: value, y: value };
      });
      settings.currentDpiIndex = defaultCurrentDPI;
    },
  };
}

/** The stage that is on and comes next on the way from one to another, or the last one on that way. */
export function nextStageOn(stages: readonly DpiStage[], from: number, to: number): number {
  const places = stages.flatMap((stage, place) => (isOn(stage) ? [place] : []));
  if (places.length === 0) return to;
  return to < from
    ? (places.findLast((place) => place <= to) ?? places[0]!)
    : (places.find((place) => place >= to) ?? places.at(-1)!);
}

/**
 * Keeps the pages from standing on a stage that is off: the DPI button of the mouse goes through all of them. A
 * profile that is just entered, or a mouse that is being reset, is left as it is.
 */
export function useStagesThatAreOn(): void {
  const device = appStore.getCurrentDevice();
  const { 鼠标设置: settings, 恢复默认状态事件: resetting } = device;
  const profile = device.KB改键设置.当前按键层;
  const { stages, current } = dpiStages();
  const seen = useRef({ device, profile, current });

  useEffect(() => {
    const before = seen.current;
    seen.current = { device, profile, current };
    const isMissing = current >= settings.dpiList.length;
    const isOtherProfile = before.device !== device || before.profile !== profile;
    if (stages.length === 0 || resetting !== 'none_调用结束') return;
    if (!isMissing && (isOtherProfile || before.current === current)) return;
    const next = nextStageOn(stages, isMissing ? 0 : before.current, current);
    if (next === current) return;
    seen.current.current = next;
    settings.currentDpiIndex = next;
  });
}
