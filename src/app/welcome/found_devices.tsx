import { useState } from 'react';
import { type UnservedDevice, unservedDevices } from '../../driver_link';
import { useLanguageStrings } from '../../JSON';
import './found_devices.css';

/** Why the search goes on although something is attached. */
export function FoundDevices() {
  return [...unservedDevices].map(([key, device]) => <FoundDevice key={key} {...device} />);
}

function FoundDevice({ name, isMute, commands }: UnservedDevice) {
  const { getString } = useLanguageStrings();
  // The reason is still being asked for.
  if (isMute && !commands) return null;
  const isClosed = !!commands?.length;
  const whyMute = isClosed ? '没有使用此设备的权限请运行以下命令' : '设备没有响应请重新插拔';
  return (
    <section className="found-device">
      <strong>{name}</strong>
      <p>{getString(isMute ? whyMute : '已连接的设备暂不受支持')}</p>
      {isClosed && <Commands text={commands.join('\n')} />}
    </section>
  );
}

function Commands({ text }: { text: string }) {
  const { getString } = useLanguageStrings();
  const [isCopied, setIsCopied] = useState(false);
  async function copy() {
    await navigator.clipboard.writeText(text);
    setIsCopied(true);
  }
  return (
    <>
      <pre>{text}</pre>
      <button type="button" className="green-button" onClick={() => void copy()}>
        {getString(isCopied ? '已复制' : '复制命令')}
      </button>
    </>
  );
}
