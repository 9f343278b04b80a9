import { useState } from 'react';
import { type UnservedDevice, unservedDevices } from '../../driver_link';
import { readsChinese, useLanguage } from '../../JSON';
import './found_devices.css';

const chinese = {
  unserved: (name: string) => `已连接 ${name}，本程序暂不支持该设备。`,
  silent: (name: string) => `已连接设备 ${name}，但它没有响应，请重新插拔。`,
  closed: (name: string) =>
    `已连接设备 ${name}，但您的用户没有使用它的权限。请在终端中运行以下命令，设备随后会自动出现：`,
  copy: '复制命令',
  copied: '已复制',
};

const english: typeof chinese = {
  unserved: (name) => `${name} is attached, but this program does not serve it yet.`,
  silent: (name) => `The device ${name} is attached, but does not answer. Plug it in again.`,
  closed: (name) =>
    `The device ${name} is attached, but your user may not use it. Run these commands in a terminal, and it appears by itself:`,
  copy: 'Copy commands',
  copied: 'Copied',
};

/** Why the search goes on although something is attached. */
export function FoundDevices() {
  const { currentLanguage } = useLanguage();
  const texts = readsChinese(currentLanguage) ? chinese : english;
  return [...unservedDevices].map(([key, device]) => <FoundDevice key={key} device={device} texts={texts} />);
}

function FoundDevice({ device, texts }: { device: UnservedDevice; texts: typeof chinese }) {
  const { name, isMute, commands } = device;
  if (!isMute) return <p className="found-device">{texts.unserved(name)}</p>;
  // The reason is still being asked for.
  if (!commands) return null;
  if (commands.length === 0) return <p className="found-device">{texts.silent(name)}</p>;
  return (
    <section className="found-device">
      <p>{texts.closed(name)}</p>
      <Commands text={commands.join('\n')} texts={texts} />
    </section>
  );
}

function Commands({ text, texts }: { text: string; texts: typeof chinese }) {
  const [isCopied, setIsCopied] = useState(false);
  async function copy() {
    await navigator.clipboard.writeText(text);
    setIsCopied(true);
  }
  return (
    <>
      <pre>{text}</pre>
      <button type="button" onClick={() => void copy()}>
        {isCopied ? texts.copied : texts.copy}
      </button>
    </>
  );
}
