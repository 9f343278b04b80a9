import { reportFault } from '../../common';
import type { KeyboardDevice } from '../../devices';
import { changedSetting, type VendorMessage, vendorMessages } from '../../driver_link';
import type { KeyEdit, WJ } from '../../store';
import { FailedTries } from '../failed_tries';
import { GivenWay, givingWayTo } from '../given_way';
import { startHostLight, stopHostLight, whileHostLightRests } from '../host_light';
import type { KeyConfigCache } from '../key_cache/key_config_cache';
import { isPageLookedAt } from '../looked_at';
import { beginNextPass } from '../next_pass';
import { nextTurn } from '../next_turn';
import type { SyncTask } from '../sync_task';
import { tellLayer } from '../tell_layer';
import { isOfKeyLayer } from './key_edits';
import { KeyMapping } from './key_mapping';
import { emptyAbandonedSlot } from './reading/find_slots';
import { completeOutline } from './reading/outline';
import { partsOfKeyLayer, readNextPart } from './reading/read_keys';
import { tellKeys } from './reading/tell_keys';
import { showFnLayers } from './showing/shown_fn_layers';
import { showKeyLayer } from './showing/shown_keys';
import { bringFnLayer } from './steps/bring_fn_layer';
import { bringKeyLayer } from './steps/bring_key_layer';
import { followProfile, readKeyboard } from './steps/read_keyboard';
import { followPageToFnLayer, followPageToKeyLayer } from './steps/switch_layers';
import { keepUnfinished, takeUpUnfinished } from './taking_back/next_visit';
import { giveUp, takeBack } from './taking_back/take_back';
import { endChange, giveUpLastVisit, isToBeTakenBack, putOff, takeUpAgain } from './writing/begun_change';

/**
 * Keeps the keys in step: what the keyboard stores, what the pages show, and the cache of the model. What the user
 * has changed stands on the pages until the keyboard has taken it, or he was told that it does not.
 */
export class KeyMappingSyncer extends KeyMapping implements SyncTask {
  readonly servesKeyEdits = true;
  private readonly failedEdits = new FailedTries();
  private readonly failedNews = new FailedTries();
  private readonly failedReturns = new FailedTries();
  private readonly failedReadings = new FailedTries();
  private readonly failedOutlines = new FailedTries();
  /** The pages have all that was known then. */
  private shownPicture: KeyConfigCache | undefined;

  constructor(dev: KeyboardDevice, wj: WJ) {
    super(dev, wj);
    // So that the pages have a place for changes from the first moment on.
    showKeyLayer(this);
    showFnLayers(this);
    takeUpUnfinished(this);
  }

  async writeToAppState(): Promise<void> {
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
    await readKeyboard(this);
  }

  /** The user has chosen another layer on a keyboard. The message does not tell which keyboard. */
  readonly ___vendorSubscribe = async ({ type, value }: VendorMessage): Promise<void> => {
    // Its first word has no type yet, and comes before the next write may reach the wrong layer.
    if ((type ?? changedSetting(value)) !== '切配置') return;
    this.hasProfileNews = true;
    if (!type) return;
    await this.dev.vendorSleep();
    beginNextPass();
  };

  async writeToDevice(): Promise<void> {
    await this.followNews();
    let isServed = true;
    do {
      // What an edit has left behind must not get into the next one.
      if (!(await this.takeBackRest())) return;
      if (this.wj.waitingKeyEdits.length > 0) isServed = await this.tryTo(nextTurn(this.wj.waitingKeyEdits));
      // Once the keyboard has left, its next visit has them, which may be about to begin.
    } while (isServed && this.wj.isOnline && this.wj.waitingKeyEdits.length > 0);
    await this.___check当前按键层索引变化();
    await this.___checkFn层索引变化();
    await tellLayer(this.wj, this.failedReadings, (profile, isFn) => tellKeys(this, profile, isFn));
  }

  /** A keyboard that does not name its new layer is asked again with the next passes, but not for ever. */
  private async followNews(): Promise<void> {
    if (!this.hasProfileNews || this.wj.isSleep) return;
    await followProfile(this).catch(reportFault);
    if (this.layerInUse !== undefined) this.failedNews.forget();
    else if (this.failedNews.countFailure(this, this.wj) === 'try again') this.hasProfileNews = true;
  }

  /** What did not arrive whole. False when the next pass has to try again: what the user wants now comes later. */
  private async takeBackRest(): Promise<boolean> {
    const isOnceMore = this.wj.waitingKeyEdits.length > 0 && takeUpAgain(this);
    if (!isToBeTakenBack(this)) return true;
    try {
      await whileHostLightRests(this.wj, () => takeBack(this));
      this.failedReturns.forget();
    } catch (fault) {
      reportFault(fault);
      if (!isOnceMore && this.failedReturns.countFailure(this.begun, this.wj) === 'try again') return false;
      putOff(this);
    }
    showKeyLayer(this);
    showFnLayers(this);
    return true;
  }

  /** False when the next pass has to try again. */
  private async tryTo(edits: readonly KeyEdit[]): Promise<boolean> {
    let isDone = true;
    try {
      await stopHostLight(this.wj);
      await this.perform(edits);
    } catch (fault) {
      // It is finished when the keyboard comes back.
      if (!this.wj.isOnline) return false;
      reportFault(fault);
      isDone = this.failedEdits.countFailure(edits[0], this.wj) === 'give up';
      if (isDone) await this.giveUp(edits);
    }
    await startHostLight(this.wj);
    return isDone;
  }

  private async perform(edits: readonly KeyEdit[]): Promise<void> {
    const isSwitch = ({ type }: KeyEdit) => type === '切换设备';
    if (edits.some(isSwitch)) {
      await followProfile(this);
      await this.___check当前按键层索引变化();
    }
    this.endEdits(edits.filter(isSwitch));

    const ofKeyLayer = this.wj.waitingKeyEdits.filter((edit) => edits.includes(edit) && isOfKeyLayer(edit));
    if (ofKeyLayer.length > 0) await this.___check当前层改键信息变化(ofKeyLayer);

    const ofFnLayer = edits.filter((edit) => !isSwitch(edit) && !isOfKeyLayer(edit));
    // What a key layer has kept of an edit is taken back first.
    if (ofFnLayer.length > 0 && !isToBeTakenBack(this)) await this.___check当前层Fn改键信息变化(ofFnLayer);
  }

  /** The keyboard did not take them in many passes: the pages show again what it holds, a part of them perhaps. */
  private async giveUp(edits: readonly KeyEdit[]): Promise<void> {
    const isSwitchAlone = edits.every(({ type }) => type === '切换设备');
    const { prev按键层索引, prevFn层索引, prevFn系统 } = this;
    giveUpLastVisit(this);
    await giveUp(this, isSwitchAlone ? '设备没有响应请重新插拔' : '写入失败', [
      ...partsOfKeyLayer(this, prev按键层索引),
      { of: 'fn', profile: prevFn层索引, fnSys: prevFn系统 },
    ]);
    this.endEdits(edits, true);
    showKeyLayer(this, true);
    showFnLayers(this);
  }

  async readOn(isCalled: () => boolean): Promise<boolean> {
    // Of a layer that is still a mixture nothing is to be learnt.
    if (isToBeTakenBack(this)) return false;
    // A tab waits for it, whether or not somebody looks.
    if (this.parts.isOutlined(this.prev按键层索引)) {
      await this.completeLayer(isCalled);
      return true;
    }
    // Who saves a layer reads it as well, and nothing may be left to read after that.
    if (this.shownPicture !== this.本地存储的按键信息) this.showTold();
    if (!isPageLookedAt()) return false;
    const part = await readNextPart(this, isCalled);
    if (!part) return emptyAbandonedSlot(this);
    this.showTold();
    return !this.parts.is(part, 'in doubt');
  }

  /** What a keyboard never tells must not keep a tab closed for ever. */
  private async completeLayer(isCalled: () => boolean): Promise<void> {
    try {
      await completeOutline(this, givingWayTo(isCalled));
    } catch (fault) {
      if (fault instanceof GivenWay) throw fault;
      if (this.failedOutlines.countFailure(this, this.wj) === 'try again') throw fault;
    }
    this.failedOutlines.forget();
    this.parts.endOutline(partsOfKeyLayer(this, this.prev按键层索引));
    this.keepPicture({});
    showKeyLayer(this);
  }

  private showTold(): void {
    this.shownPicture = this.本地存储的按键信息;
    showFnLayers(this);
    const parts = partsOfKeyLayer(this, this.prev按键层索引);
    // Half of a layer would show advanced keys as remaps.
    if (parts.every((part) => this.parts.isTold(part) || this.parts.is(part, 'missing'))) showKeyLayer(this);
  }

  /** After a reset, nothing of the time before is to come back. */
  takePagesAsWritten(): void {
    this.leftOver = undefined;
    endChange(this);
    this.endEdits(this.wj.waitingKeyEdits, true);
  }

  keepUnfinished(): void {
    keepUnfinished(this);
  }

  ___check当前按键层索引变化(): Promise<void> {
    return followPageToKeyLayer(this);
  }
  ___checkFn层索引变化(): Promise<void> {
    return followPageToFnLayer(this);
  }
  ___check当前层改键信息变化(edits: readonly KeyEdit[]): Promise<void> {
    return bringKeyLayer(this, edits);
  }
  ___check当前层Fn改键信息变化(edits: readonly KeyEdit[]): Promise<void> {
    return bringFnLayer(this, edits);
  }
}
