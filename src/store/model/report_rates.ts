import { hasReportRates } from '../../devices';
import type { AppStore } from '../app_store_shape';

const allRates = [125, 250, 500, 1000, 2000, 4000, 8000];
const upTo = (rate: number) => allRates.filter((other) => other <= rate);

/** Keyboards whose rate can be set although their firmware is older than that; "any" stands for a whole brand. */
const modelsWithReportRate: Record<string, number[] | 'any'> = {
  tessavik: [3195, 2342],
  TorvanQ71Keyboard: 'any',
  ULMETRA: [2652, 2574, 2578, 2653, 2710, 2711],
  NOSKAVDRIVER: [2499],
  KERVAMOUSE: [2255, 2336, 2343, 2371],
  HALVORPROSoftware: [2310],
  MorvashTulk: [2472, 2370],
  jorvelt2: [2501, 2334],
  QELTARN: [2727, 2801],
  vornel: 'any',
  MIVO: [3243],
  栾蔻: [3085],
};

export interface ReportRates {
  isSupportReportRate(): boolean;
  /** Hz, rising. */
  readonly completeReportRateOptionList: number[];
  /** What the page offers: rising for a mouse, falling from the keyboard's own rate. */
  readonly reportRateOptionList: number[];
}

declare module '../app_store_shape' {
  interface AppStore extends ReportRates {}
}

export const createReportRates = (store: AppStore): ReportRates => ({
  isSupportReportRate() {
    const { id, type, connect, company = '', reportRate, version } = store.getCurrentDevice().deviceType;
    if (!id || connect === 'bt') return false;
    if (type === 'mouse') return true;
    if (!reportRate || reportRate <= 1000) return false;
    const models = modelsWithReportRate[company];
    if (models === 'any' || models?.includes(id)) return true;
    return hasReportRates(version);
  },
  get completeReportRateOptionList() {
    const { id, type, connect, reportRate, other } = store.getCurrentDevice().deviceType;
    if (!id) return [];
    if (other?.reportRates) return other.reportRates;
    if (id === 9998 || id === 9997 || (type === 'keyboard' && reportRate === 8000)) return upTo(8000);
    if (id === 3092 && connect === '24g') return upTo(2000);
    return upTo(reportRate === 4000 || reportRate === 8000 ? reportRate : 1000);
  },
  get reportRateOptionList() {
    if (!store.isSupportReportRate()) return [];
    const rates = store.completeReportRateOptionList;
    const { type, reportRate } = store.getCurrentDevice().deviceType;
    if (type === 'mouse') return rates;
    return rates.slice(0, rates.indexOf(reportRate ?? 0) + 1).reverse();
  },
});
