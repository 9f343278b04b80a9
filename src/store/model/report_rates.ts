/*
 * Works out which report rates the page may offer for the current device and records the chosen
 * one. `isSupportReportRate` decides whether there is a choice at all,
 * `completeReportRateOptionList` gives the rates of the model, and `reportRateOptionList` joins
 * the two and puts them in order.
 */
import { traitsOfBrand } from '../../catalogue';
import { hasReportRates } from '../../devices';
import type { AppStore } from '../app_store_shape';

const allRates = [125, 250, 500, 1000, 2000, 4000, 8000];
const upTo = (rate: number) => allRates.filter((other) => other <= rate);

export interface ReportRates {
  isSupportReportRate(): boolean;
  /** Hz, rising. */
  readonly completeReportRateOptionList: number[];
  /** What the page offers: rising for a mouse, falling from the keyboard's own rate. */
  readonly reportRateOptionList: number[];
  /** It stands against that of a configuration that the device has yet to take. */
  chooseReportRate(rate: number): void;
}

export const createReportRates = (store: AppStore): ReportRates => ({
  isSupportReportRate() {
    const { id, type, connect, company, reportRate, version, other } = store.getCurrentDevice().deviceType;
    if (!id || connect === 'bt') return false;
    if (type === 'mouse') return true;
    if (!reportRate || reportRate <= 1000) return false;
    // The firmware version matters when neither brand nor model vouches for the higher rates.
    return !!(traitsOfBrand(company).hasReportRates || other?.hasReportRates) || hasReportRates(version);
  },
  get completeReportRateOptionList() {
    const { id, type, connect, reportRate, other } = store.getCurrentDevice().deviceType;
    if (!id) return [];
    if (other?.reportRates) return other.reportRates;
    // Comes before the receiver's limit, so such a keyboard gets the full list over 2.4 GHz too.
    if (type === 'keyboard' && reportRate === 8000) return upTo(8000);
    if (other?.maxReportRate24g && connect === '24g') return upTo(other.maxReportRate24g);
    return upTo(reportRate === 4000 || reportRate === 8000 ? reportRate : 1000);
  },
  get reportRateOptionList() {
    if (!store.isSupportReportRate()) return [];
    const rates = store.completeReportRateOptionList;
    const { type, reportRate } = store.getCurrentDevice().deviceType;
    if (type === 'mouse') return rates;
    // For 4000, at index 5, the first six rates remain and run from 4000 down to 125. A rate that
    // is not in the list gives index -1 and so an empty list. `slice` copies, which keeps
    // `reverse` from turning the model's own list around.
    return rates.slice(0, rates.indexOf(reportRate ?? 0) + 1).reverse();
  },
  chooseReportRate(rate) {
    const { 其他设置, waitingKeyEdits } = store.getCurrentDevice();
    其他设置.reportRate = rate;
    for (const edit of waitingKeyEdits) delete edit.reportRate;
  },
});
