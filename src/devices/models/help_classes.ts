import type { HelpClass } from '../../driver_link';
import { type DeviceClass, type ProtocolClassName, protocolClassLoaders } from './protocol_classes';

/** The classes for devices in upgrade mode, by the protocol class that they are made from. */
const protocolOfHelpClass: Record<string, ProtocolClassName> = {
  Vq5088Help: 'CommonKbVq5088',
  Pan108KBRFHelp: 'CommonKbPan1086',
  HelpYc3123: 'CommonKbYc3123',
  Vq6609Help: 'CommonKbVq5088',
  XrlHelp: 'CommonKbLegacy',
  MouseCh585help: 'CommonMSCH585',
  Mouse8khelp: 'CommonMs8KPan1080',
  Mousehelp: 'CommonMsPan1080',
  DongleCh585help: 'CommonDgCh585',
  Donglehelp: 'CommonDongle',
};

export const helpClassLoaders: Record<string, () => Promise<HelpClass>> = Object.fromEntries(
  Object.entries(protocolOfHelpClass).flatMap(([name, protocol]) => {
    const load = protocolClassLoaders[protocol];
    return load ? [[name, async () => createHelpClass(await load(), name === 'MouseCh585help')]] : [];
  }),
);

/** A device in upgrade mode answers no questions but takes firmware, so these three answers are fixed. */
function createHelpClass(Protocol: DeviceClass, hasNoRadio: boolean): HelpClass {
  return class extends Protocol {
    async getDeviceIsBoot() {
      return true;
    }
    async getUSBVersion() {
      return 0;
    }
    async getRFVersion() {
      return hasNoRadio ? undefined : 0;
    }
  };
}
