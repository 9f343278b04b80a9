import { appStore, pageFlags } from '../../store';
import type { Rule } from './rules';

const device = () => appStore.getCurrentDevice();
const record = () => device().deviceType;

/** Keeps the store's flags in step with the current device. */
export const upkeep: Rule[] = [
  {
    watch: () => [record().id],
    run() {
      appStore.currentHomePageIndex = 0;
      appStore.current键盘设置页SubpageIndex = 0;
    },
  },
  {
    // The first getter corrects the second flag, so it is read first.
    watch: () => [appStore.isNoActualDeviceConnected, appStore.isDeviceConnected],
    run() {
      appStore.drawingBoard.totalFrames = [];
      appStore.isShowWelcomePage = appStore.isNoActualDeviceConnected && !appStore.isDeviceConnected;
    },
  },
  {
    watch: () => [record()],
    run() {
      const { type } = record();
      if (!type) return;
      pageFlags.isMousePage = type !== 'keyboard';
      pageFlags.isDanglePage = type === 'dongle';
    },
  },
];
