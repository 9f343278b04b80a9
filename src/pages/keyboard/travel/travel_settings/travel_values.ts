import { appStore } from '../../../../store';

const state = () => appStore.state_行程设置;

/** The catalogue may name a finer step than the firmware of this keyboard keeps: it would be shown, but not held. */
export const heldStep = (step: number) => Math.max(step, appStore.defaultStepForCurrentDevice);

/** What the keyboard will make of a distance, however finely it was typed. */
function asHeld(mm: number): number {
  const step = appStore.defaultStepForCurrentDevice;
  return Number((Math.round(mm / step) * step).toFixed(3));
}

export const inMillimetres = (mm: number) => `${mm.toFixed(appStore.travelPrecision)}mm`;

export type TravelKind = 'press' | 'lift' | 'both';

function showTravel(kind: TravelKind, mm: number): void {
  const { min, max } = appStore.travelRange();
  const travel = asHeld(Math.max(min, Math.min(mm, max)));
  if (kind !== 'lift') state().按下行程 = travel;
  if (kind !== 'press') state().抬起键程 = travel;
}

/** Notes that the user has set something. Gives whether it goes to the keys at once, or waits for his word. */
export function noteChange(): boolean {
  state().isUnsaved = !state().autoSaveMode;
  return state().autoSaveMode;
}

/** Gives the selected keys the travel that is shown, if changes are saved at once. */
function writeTravel(kind: TravelKind): void {
  if (!noteChange()) return;
  const { 按下行程, 抬起键程 } = state();
  if (kind !== 'lift') appStore.设置按下(按下行程);
  if (kind !== 'press') appStore.设置抬起(抬起键程);
  appStore.keepOutOfDeadZones();
}

export function setTravel(kind: TravelKind, mm: number, isFinal = true): void {
  showTravel(kind, mm);
  if (isFinal) writeTravel(kind);
}

export function moveTravel(kind: TravelKind, by: number): void {
  const shown = kind === 'lift' ? state().抬起键程 : state().按下行程;
  setTravel(kind, shown + by);
}

/** Likewise the distances of rapid trigger. */
export function setRapidTriggerDistance(kind: TravelKind, mm: number, isFinal = true): void {
  const distance = asHeld(mm);
  if (kind !== 'lift') state().RT按下_当前值 = distance;
  if (kind !== 'press') state().RT抬起_当前值 = distance;
  if (!isFinal || !noteChange()) return;
  if (kind !== 'lift') appStore.设置rt按下(state().RT按下_当前值);
  if (kind !== 'press') appStore.设置rt抬起(state().RT抬起_当前值);
}

/** Dead zones have a button of their own, and what else was set goes on waiting for the other one. */
export function saveDeadZones(bottom: number, top: number): void {
  const { isUnsaved, 按下行程, 抬起键程, RT开启, RT按下_当前值, RT抬起_当前值 } = state();
  appStore.设置死区(bottom);
  appStore.设置顶部死区(top);
  appStore.keepOutOfDeadZones();
  const last = appStore.selectedKeys.at(-1);
  if (last) appStore.同步选中按键行程设置(last);
  if (isUnsaved)
    Object.assign(state(), { isUnsaved, 按下行程, 抬起键程, RT开启, RT按下_当前值, RT抬起_当前值 });
}

/** Writes all that is shown. It is read first: a written dead zone loads a key's travels anew. */
export function saveTravels(): void {
  const { 按下行程, 抬起键程, RT开启, 死区, topDeadZone, RT按下_当前值, RT抬起_当前值 } = state();
  appStore.设置按下(按下行程);
  appStore.设置抬起(抬起键程);
  appStore.设置RT(RT开启);
  appStore.设置死区(死区);
  if (appStore.isSupportTopDeadZone) appStore.设置顶部死区(topDeadZone);
  if (!RT开启) return;
  appStore.设置rt按下(RT按下_当前值);
  appStore.设置rt抬起(RT抬起_当前值);
}
