/*
 * Carries out the light settings that a reply may ask for, on the lighting under the keys. The
 * executor calls `validate` first and then `execute`, which the base class passes on to `change`.
 * There the store is asked for the change, and `demand` turns its refusal into an exception that
 * `tellFailure` makes a failed result. `validate` runs outside that net: where it reads a missing
 * parameter through `textForm`, the exception ends the whole request.
 */
import { lightEffectTypes } from '../../driver_link';
import { appStore, type LightEntry, type WJ } from '../../store';
import { demand, effectInUse, LightCommand, MissingLight, textForm, toInteger } from './light_command';

const isPercent = (value: number) => value >= 0 && value <= 100;

const defaultSteps = 4;

/** The step of a control that stands for so many percent. */
function stepOf(percent: number, max: number): number {
  // A maximum of 0 or none counts as 4, which also avoids a division by zero.
  const steps = max || defaultSteps;
  // With 5 steps, 50 percent is 2.5 and becomes 3, while 42 percent is 2.1 and becomes 2. The
  // result stays within the steps.
  return Math.min(Math.round(percent / (100 / steps)), steps);
}

export class SetLightColorCommand extends LightCommand<unknown> {
  protected readonly failure = 'Failed to set LED color: ';

  /**
   * "#00ff00" and "0x00ff00" are read as hexadecimal, a text without such a mark as decimal, so
   * "255" is 0x0000ff. Text that is no number, such as "red", gives 0xff0000. A missing parameter
   * throws.
   */
  private get colour(): number {
    const text = textForm(this.parameter);
    const radix = /^(#|0x)/i.test(text) ? 16 : 10;
    const colour = Number.parseInt(text.replace(/^#/, ''), radix);
    return Number.isNaN(colour) ? 0xff0000 : colour;
  }

  override validate() {
    const { colour } = this;
    return colour >= 0 && colour <= 0xffffff;
  }

  override getDescription() {
    const { parameter } = this;
    return `Set LED color to RGB ${typeof parameter === 'number' ? parameter.toString(16) : parameter}`;
  }

  protected change(device: WJ) {
    // Called for its exception alone: without an effect in use it stops here, before anything is
    // changed.
    effectInUse(device);
    const refusal = appStore.refusalOfLightColour(device, 'light');
    // Other refusals are not handled here; the call below meets them again and throws.
    if (refusal === 'has no colour' || device.light.lightType === 'LightMusicFollow2') showColours(device);
    demand(appStore.chooseLightColour(device, 'light', { color_type: '单色', color_value: this.colour }));
    return `LED color set to 0x${this.colour.toString(16).padStart(6, '0')}`;
  }
}

/** Whoever asks for green wants to see green: an effect that shows no colour gives way to the steady light. */
function showColours(device: WJ) {
  // Only a plain `false` counts as lacking colour; an entry that does not tell is tried. This is
  // asked before the effect is changed, so a failure leaves the old one in use.
  const steadyLight = device.light.data['LightAlwaysOn'];
  if (steadyLight?.has_color === false) demand('has no colour');
  demand(appStore.chooseLightEffect(device, 'light', 'LightAlwaysOn'));
}

/** How these two begin; all others go on with what they had. */
const beginnings: Record<string, Partial<LightEntry>> = {
  LightMusicFollow2: { color_type: '单色', option_value: 0, 亮度_value: 4, 速度_value: 0 },
  LightUserPicture: {
    color_type: '单色',
    color_value: 0xff0000,
    option_value: 0,
    亮度_value: 4,
    速度_value: 0,
  },
};

export class SetLightTypeCommand extends LightCommand<string> {
  protected readonly failure = 'Failed to set light type: ';
  protected override readonly errorType = 'UNKNOWN_ERROR';

  override validate() {
    // A missing name is simply not in the list, so it fails as an invalid parameter and the
    // request goes on, unlike a missing number.
    return lightEffectTypes.includes(this.parameter);
  }

  override getDescription() {
    return `Set light type to ${this.parameter}`;
  }

  protected change(device: WJ) {
    demand(appStore.chooseLightEffect(device, 'light', this.parameter));
    // After the change the effect in use is the new one, so its entry receives the values. For
    // effects without a beginning the source is `undefined`, which `Object.assign` skips.
    Object.assign(effectInUse(device), beginnings[this.parameter]);
    return `Light type set to ${this.parameter}`;
  }
}

export class SetLightBrightnessCommand extends LightCommand<unknown> {
  protected readonly failure = 'Failed to set light brightness: ';
  protected override readonly errorType = 'UNKNOWN_ERROR';

  override validate() {
    // Text without a number gives NaN, which fails both comparisons and is refused.
    return isPercent(toInteger(this.parameter));
  }

  override getDescription() {
    return `Set light brightness to ${this.parameter}%`;
  }

  protected change(device: WJ) {
    const step = stepOf(toInteger(this.parameter), effectInUse(device).亮度_max);
    demand(appStore.changeLightValues(device, 'light', { 亮度_value: step }));
    return `Light brightness set to ${this.parameter}% (normalized: ${step})`;
  }

  /**
   * A keyboard without a light to change is told as an invalid parameter and without the usual
   * prefix. The class decides, since the `name` of this error is plain "Error".
   */
  protected override tellFailure(error: unknown) {
    if (!(error instanceof MissingLight)) return super.tellFailure(error);
    return { success: false, message: error.message, errorType: 'INVALID_PARAMS' as const };
  }
}

export class SetLightSpeedCommand extends LightCommand<unknown> {
  protected readonly failure = 'Failed to set light speed: ';

  override validate() {
    return isPercent(toInteger(this.parameter));
  }

  override getDescription() {
    return `Set light speed to ${this.parameter}%`;
  }

  protected change(device: WJ) {
    // Scaled by the maximum of the effect in use, so the same percentage may give another step
    // after a change of effect.
    const step = stepOf(toInteger(this.parameter), effectInUse(device).速度_max);
    demand(appStore.changeLightValues(device, 'light', { 速度_value: step }));
    return `Light speed set to ${this.parameter}% (normalized: ${step})`;
  }
}

export class SetLightOptionCommand extends LightCommand<unknown> {
  protected readonly failure = 'Failed to set light option: ';

  override validate() {
    // There is no upper limit here, because the options depend on the effect; `change` compares
    // with its list.
    return toInteger(this.parameter) >= 0;
  }

  override getDescription() {
    return `Set light option to ${this.parameter}`;
  }

  protected change(device: WJ) {
    // An effect that lists no options gets an empty list, and the check below is then left out.
    const { option_arr = [] } = effectInUse(device);
    const option = toInteger(this.parameter);
    // The keyboard would take it for another one, or for none.
    if (option_arr.length > 0 && !option_arr[option]) throw new Error('the effect has no such option');
    demand(appStore.changeLightValues(device, 'light', { option_value: option }));
    return `Light option set to ${option}`;
  }
}

export class ToggleLightColorTypeCommand extends LightCommand<LightEntry['color_type']> {
  protected readonly failure = 'Failed to toggle light color type: ';

  override validate() {
    // Compared exactly, without conversion, so a missing value is refused here and does not end
    // the request.
    return this.parameter === '单色' || this.parameter === '炫彩';
  }

  override getDescription() {
    return `Toggle light color type to ${this.parameter}`;
  }

  protected change(device: WJ) {
    effectInUse(device);
    // Without a `color_value` in the request, the change concerns the type of colour alone.
    demand(appStore.chooseLightColour(device, 'light', { color_type: this.parameter }));
    return `Light color type set to ${this.parameter}`;
  }
}
