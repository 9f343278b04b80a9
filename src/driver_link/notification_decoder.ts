import { type VendorMessageType, vendorMessages } from './event_buses';

const quietTime = 300;

const pending = new Map<VendorMessageType, ReturnType<typeof setTimeout>>();

/**
 * Publishes what a device reported on its own. Byte 0 is the report id. Every notification goes out at once,
 * most of them without a type; a changed setting goes out again with its type when it has not changed
 * further for a moment, so that somebody turning a knob causes one new reading and not fifty. News of
 * one setting never take the place of another's: a profile that is missed sends travels to the wrong one.
 */
export function parseDeviceNotification(value: Uint8Array): void {
  const [, kind, first, second] = value;
  vendorMessages.next({ type: urgentType(kind, first, second), value });

  const type = changedSetting(value);
  if (!type) return;
  clearTimeout(pending.get(type));
  pending.set(
    type,
    setTimeout(() => vendorMessages.next({ type, value }), quietTime),
  );
}

type Byte = number | undefined;

function urgentType(kind: Byte, first: Byte, second: Byte): VendorMessageType | undefined {
  if (kind === 27) return '磁轴行程';
  if (kind !== 15 || second !== 0) return undefined;
  return first === 1 ? '开始' : first === 0 ? '停止' : undefined;
}

/** What a notification will be told of as, with its type, when it has not changed further for a moment. */
export function changedSetting([, kind, first, second]: Uint8Array): VendorMessageType | undefined {
  const whenZero = (type: VendorMessageType) => (first === 0 && second === 0 ? type : undefined);
  switch (kind) {
    case 1:
      return '切配置';
    case 2:
      return second === 0 ? '切换回报率' : undefined;
    case 3:
      return modeType(first, second);
    case 4:
    case 5:
    case 6:
    case 7:
      return '切灯效';
    case 8:
    case 9:
    case 10:
    case 11:
      return '切侧灯效';
    case 12:
      return second === 0 ? '切换DPI' : undefined;
    case 13:
      return whenZero('重置');
    case 19:
      return whenZero('切睡眠');
    case 29:
      return '切换磁轴模式';
    case 44:
      return whenZero('清屏完成');
    case 47:
      return first === 1 && second === 0 ? '音频调整' : undefined;
    case 128:
      return whenZero('麦克风');
    default:
      return undefined;
  }
}

function modeType(first: Byte = 0, second: Byte): VendorMessageType | undefined {
  switch (second) {
    case 8:
      return '切fn配置';
    case 4:
    case 9:
      return first === 0 ? '常规模式' : '省电模式';
    case 0:
    case 2:
      return first & 2 ? '切MAC' : '切WIN';
    default:
      return undefined;
  }
}
