import { asReplacement, type KeyConfig, type KeyIdentity } from '../../../devices';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { findKey, withoutKey, withRecord } from '../../key_cache/key_config_cache';
import type { Failure } from '../../tell_user';
import type { KeyMapping } from '../key_mapping';
import type { FnPlace, KeyPart } from '../key_parts';
import { fnLayerRecord } from '../reading/read_keys';
import { reasonToGiveUp } from './unwritable';

/** An Fn layer while an edit is brought to it: what the keyboard holds there. */
export class HeldFnLayer {
  configs: KeyConfig[];
  /** Why a part of the edit did not reach the keyboard. */
  failure: Failure | undefined;
  readonly profile: number;
  readonly part: Extract<KeyPart, { of: 'fn' }>;
  private readonly isKnown: boolean;

  constructor(
    private readonly mapping: KeyMapping,
    { profile, fnSys }: FnPlace,
  ) {
    this.profile = profile;
    this.part = { of: 'fn', profile, fnSys };
    this.isKnown = mapping.parts.isTold(this.part);
    this.configs = structuredClone(fnLayerRecord(mapping, profile, fnSys)?.configs ?? []);
  }

  async writeKey(config: KeyConfig): Promise<void> {
    const others = withoutKey(this.configs, config);
    const old = findKey(this.configs, config);
    const { dev } = this.mapping;
    await this.write(async () => {
      let taken: KeyConfig | undefined;
      try {
        taken = await dev.setFnKeyConfigSimple(config, this.profile, this.part.fnSys);
      } finally {
        // The macro goes into its slot first, and the key would play it all the same.
        if (!taken && old?.type === 'ConfigMacro' && old.macroIndex !== undefined)
          await dev.setMacro(asReplacement(old), old.macroIndex);
      }
      return taken && withRecord(others, taken);
    });
  }

  /** The key does again what it did with Fn when it left the factory, and is told as a reading would tell it. */
  restoreKey(key: KeyIdentity): Promise<void> {
    const { original, index } = key;
    const marker: KeyConfig = {
      type: 'combo',
      original,
      index,
      skey: original,
      key: original,
      key2: original,
    };
    const { dev } = this.mapping;
    return this.write(async () => {
      const isTaken = await dev.setFnKeyConfigSimple(marker, this.profile, this.part.fnSys);
      const factory = findKey(factoryFnKeys(dev, this.part.fnSys), key);
      const others = withoutKey(this.configs, key);
      return isTaken && (factory ? [...others, factory] : others);
    });
  }

  writeAll(configs: KeyConfig[]): Promise<void> {
    return this.write(async () => {
      const isTaken = await this.mapping.dev.setFnKeyConfig(configs, this.profile, this.part.fnSys);
      return isTaken ? configs : undefined;
    });
  }

  /** Brings the cache up to the keyboard. Of a layer that it has not told whole this is still a picture. */
  keep(): void {
    const { part, configs, mapping, isKnown } = this;
    const { profile, fnSys } = part;
    const fnConfigs = [{ isFn: true, profile, sonProfile: 0, fnSys, configs } as const];
    if (!isKnown) mapping.keepPicture({ fnConfigs });
    else mapping.___存储按键信息([], [], fnConfigs);
    if (this.failure) mapping.parts.doubt(part);
  }

  /** `write` gives what the layer holds then, or nothing when the keyboard did not take it. */
  private async write(write: () => Promise<KeyConfig[] | undefined>): Promise<void> {
    let reason: Failure | undefined = '写入失败';
    this.mapping.parts.doubt(this.part);
    try {
      const configs = await write();
      if (configs) {
        this.configs = configs;
        return;
      }
    } catch (fault) {
      reason = reasonToGiveUp(fault);
      if (!reason) throw fault;
    }
    this.failure ??= reason;
  }
}
