import { discovery, findSupportDev, removeDevice } from './device_discovery';
import { driverService, setClientAddress } from './driver_service';
import { readMsg, readRawMsg, sendMsg, sendRawMsg } from './report_calls';
import {
  changeWirelessLoopStatus,
  cleanDevByPath,
  getIotVersion,
  isServiceRunning,
  startLight,
  stopLight,
} from './service_calls';
import { closeStreams, HIDAttachSwich, watchDevList, watchSystemInfo, watchVender } from './service_streams';

/** All that the page asks of the local driver service. */
export const DriverClient = {
  get client() {
    return driverService.client;
  },
  get devlistList() {
    return discovery.devlistList;
  },
  set devlistList(devices) {
    discovery.devlistList = devices;
  },
  get insertList() {
    return discovery.insertList;
  },

  changeWirelessLoopStatus,
  sendMsg,
  sendRawMsg,
  readMsg,
  readRawMsg,
  cleanDevByPath,
  getIotVersion,
  isServiceRunning,
  startLight,
  stopLight,

  HIDAttachSwich,
  watchDevList,
  watchVender,
  watchSystemInfo,
  closeStreams,

  findSupportDev,
  removeDevice,

  /** Points the page at another service than the one on the usual port. Open streams end. */
  connectTo(address: string): void {
    closeStreams();
    setClientAddress(address);
  },
};
