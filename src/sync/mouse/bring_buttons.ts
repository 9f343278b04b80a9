import { reportFault } from '../../common';
import { KeyActionCodec, type KeyConfig, type KeyIdentity, ownAction } from '../../devices';
import { isSameKey } from '../../keys';
import { type KeyEdit, replacesLayer } from '../../store';
import { hasKey } from '../key_cache/has_key';
import { findKey } from '../key_cache/key_config_cache';
import { type Macro, macroSlotsIn, slotOf, slotsFor } from '../key_cache/macro_slots';
import { misfitOf } from '../key_mapping/writing/unwritable';
import { stillHolds } from '../still_holds';
import { type Failure, tellFailure } from '../tell_user';
import { createUnfinished } from '../unfinished';
import type { MouseButtons } from './mouse_buttons';
import type { ProfileInUse } from './profile_in_use';
import { valuesOfButtons } from './values_of_buttons';
import { withEdits } from './with_edits';

/** One that was read from a mouse has no steps: its slot holds them, and must not be written. */
const isNewMacro = (config: KeyConfig): config is Macro =>
  config.type === 'ConfigMacro' && (config.macro.length > 0 || config.macroIndex === undefined);

/**
 * Brings what the user has set of the buttons to the mouse: a configuration, or edits. Afterwards the pages show what it
 * holds, with any edit that came in between. When a write breaks off, they wait for the next pass.
 */
export async function bringButtons(
  buttons: MouseButtons,
  inUse: ProfileInUse,
  edits: readonly KeyEdit[],
): Promise<void> {
  const { prevProfile: profile } = inUse;
  await buttons.___getKeyConfigByCmd(profile);
  if (wishesOf(edits).some(({ remap }) => remap && isNewMacro(remap))) await buttons.knowAll();

  const plan = planWrite(buttons, profile, edits);
  const configuration = edits.find(replacesLayer);
  if (configuration && !plan.failure && buttons.former?.edit !== configuration) {
    const former = { profile, configs: buttons.configsOf(profile) };
    buttons.former = { ...former, edit: configuration };
    cutOff.keep(buttons.dev.deviceType, { ...former, wanted: plan.records, page: performance.timeOrigin });
  }
  // A configuration comes whole or not at all.
  if (!configuration || !plan.failure) {
    buttons.doubt(profile);
    if (await write(buttons, inUse, plan, edits)) {
      buttons.keep(
        profile,
        plan.records.filter((record) => !KeyActionCodec.isOwnAction(record)),
      );
      cutOff.keep(buttons.dev.deviceType, undefined);
    } else {
      plan.failure ??= '写入失败';
      await bringBackFormerButtons(buttons, edits);
    }
  }
  buttons.former = undefined;
  if (plan.failure) {
    tellFailure(plan.failure, buttons.wj);
    await buttons.___getKeyConfigByCmd(profile).catch(reportFault);
  }
  buttons.endEdits(edits, !!plan.failure);
  buttons.show(profile);
  if (plan.nameless) await findButton(buttons, inUse, plan.nameless);
}

const wishesOf = (edits: readonly KeyEdit[]) => edits.flatMap(({ wishes }) => wishes);

/** For when the mouse did not take a configuration. Its macros are still in their slots. */
export async function bringBackFormerButtons(
  buttons: MouseButtons,
  edits: readonly KeyEdit[],
): Promise<void> {
  const { dev, former } = buttons;
  buttons.former = undefined;
  if (!former || !edits.includes(former.edit)) return;
  if (await dev.setKeyConfig(former.configs, former.profile)) cutOff.keep(dev.deviceType, undefined);
}

/** What a profile held when a configuration began to come. */
const cutOff = createUnfinished<{ profile: number; configs: KeyConfig[]; wanted: KeyConfig[]; page: number }>(
  'former buttons',
);

/** The mouse or the page went in the middle of a configuration: this very mouse holds again what it held before. */
export async function takeBackCutOffButtons(buttons: MouseButtons): Promise<void> {
  const { dev, wj } = buttons;
  const former = cutOff.of(dev.deviceType);
  if (!former) return;
  const { profile, configs, wanted, page } = former;
  await buttons.___getKeyConfigByCmd(profile);
  const told = buttons.configsOf(profile);
  const [now, then, after] = [told, configs, wanted].map((layer) =>
    valuesOfButtons(layer, [...told, ...configs, ...wanted]),
  );
  // Otherwise another mouse stands in its place.
  if (stillHolds(now!, then!, after)) {
    buttons.doubt(profile);
    if (!(await dev.setKeyConfig(configs, profile)))
      throw new Error('The mouse does not take its former buttons back.');
    cutOff.keep(dev.deviceType, undefined);
    if (page !== performance.timeOrigin) tellFailure('写入失败', wj);
  }
  // A configuration that still waits begins anew.
  buttons.former = undefined;
}

/** Nothing of the time before a reset is to come back. */
export const forgetCutOffButtons = ({ dev }: MouseButtons): void => cutOff.keep(dev.deviceType, undefined);

interface Plan {
  /** What the profile is to hold. */
  records: KeyConfig[];
  macros: Macro[];
  /** Why a part of the edits is left out. */
  failure?: Failure;
  /** A button that was changed in whichever profile the mouse was on. */
  nameless?: KeyIdentity;
}

/** The records as the mouse can take them. Where it cannot take one, the button keeps what it does. */
function planWrite(buttons: MouseButtons, profile: number, edits: readonly KeyEdit[]): Plan {
  const held = buttons.configsOf(profile);
  const wishes = wishesOf(edits);
  const isWhole = edits.some(replacesLayer);
  const plan: Plan = { records: [], macros: [] };
  const keepFormer = (config: KeyConfig, reason: Failure = '写入失败') => {
    plan.failure ??= reason;
    return findKey(held, config) ?? [];
  };
  const isThere = (config: KeyConfig) => hasKey(buttons.dev, config);
  const isMissing = (config: KeyConfig) => config.type !== 'forbidden' && !isThere(config);
  const isNew = (config: KeyConfig): config is Macro =>
    isNewMacro(config) && !!findKey(wishes, config) && !held.includes(config);

  const all = withEdits(held, edits);
  if (isWhole && all.some(isMissing)) plan.failure = '写入失败';
  const fitting = all.filter(isThere).flatMap((config) => {
    const misfit = isNew(config) && misfitOf(config);
    return misfit ? keepFormer(config, misfit) : config;
  });
  const slots = slotsFor(
    fitting
      .filter(isNew)
      .map((macro) => ({ macro, slot: isWhole ? undefined : slotOf(findKey(held, macro)) })),
    [
      ...buttons.slotsOfOthers(profile),
      ...macroSlotsIn([{ configs: fitting.filter((config) => !isNew(config)) }]),
    ],
    [...held, ...(buttons.former?.configs ?? [])],
    true,
  );
  plan.records = fitting.flatMap((config) => {
    if (!isNew(config)) return KeyActionCodec.configToMatrix(config) ? config : keepFormer(config);
    const macroIndex = slots.get(config);
    if (macroIndex === undefined) return keepFormer(config);
    const macro = { ...config, macroIndex };
    plan.macros.push(macro);
    return macro;
  });
  return plan;
}

async function write(
  { dev, steps }: MouseButtons,
  inUse: ProfileInUse,
  plan: Plan,
  edits: readonly KeyEdit[],
): Promise<boolean> {
  const { records, macros } = plan;
  const { prevProfile: profile } = inUse;
  for (const macro of macros) if (!(await steps.fill(macro.macroIndex!, macro))) return false;
  const [button, ...others] = wishesOf(edits);
  const isWhole = edits.some(replacesLayer) || others.some((other) => !isSameKey(other, button!));
  // One family's command for a button names no profile.
  const isNamed = dev.type !== 'mouse';
  if (isWhole || !(isNamed || (await inUse.askProfile()) === profile))
    return dev.setKeyConfig(records, profile);
  if (!button) return true;
  if (!isNamed) plan.nameless = button;
  return dev.setKeyConfigSimple(findKey(records, button) ?? ownAction(button), profile);
}

/** The mouse may have gone on to another profile just before it changed the button, and have changed it there. */
async function findButton(buttons: MouseButtons, inUse: ProfileInUse, button: KeyIdentity): Promise<void> {
  const { prevProfile: profile } = inUse;
  const present = (await inUse.askProfile()) ?? profile;
  if (present === profile) return;
  await buttons.___getKeyConfigByCmd(present);
  const former = findKey(buttons.configsOf(present), button);
  const others = buttons.configsOf(present).filter((config) => !isSameKey(config, button));
  buttons.keep(present, former ? [...others, former] : others);
  for (const number of [present, profile]) {
    if (await buttons.dev.setKeyConfig(buttons.configsOf(number), number)) continue;
    buttons.doubt(number);
    tellFailure('写入失败', buttons.wj);
  }
}
