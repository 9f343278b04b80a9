/*
 * Lists attached devices that cannot be used, each with its reason, after the notice about a
 * missing library. The entries come from the unservedDevices map, whose keys identify the rows.
 */
import { type UnservedDevice, unservedDevices } from '../../driver_link';
import { useLanguageStrings } from '../../JSON';
import { CommandsToCopy } from '../prompts/commands_to_copy';
import { MissingLibrary } from '../prompts/missing_library';
import './found_devices.css';

/** Why the search goes on although something is attached. */
export function FoundDevices() {
  return (
    <>
      <MissingLibrary className="found-device" />
      {[...unservedDevices].map(([key, device]) => (
        <FoundDevice key={key} {...device} />
      ))}
    </>
  );
}

function FoundDevice({ name, isMute, isSilent, commands }: UnservedDevice) {
  const { getString } = useLanguageStrings();
  // The reason is still being asked for.
  if (isMute && !commands) return null;
  // commands has three states: undefined while the reason is awaited, empty when permission is not
  // the cause, and filled when running them would give access.
  const isClosed = !!commands?.length;
  const whyNoAnswer = isSilent ? '设备没有响应请重新插拔' : '设备尚未告知型号';
  const whyMute = isClosed ? '没有使用此设备的权限请运行以下命令' : whyNoAnswer;
  return (
    <section className="found-device">
      <strong>{name}</strong>
      <p>{getString(isMute ? whyMute : '已连接的设备暂不受支持')}</p>
      {isClosed && <CommandsToCopy commands={commands} />}
    </section>
  );
}
