/*
 * Displays battery, wireless and on/off icons. A click on a device icon makes it the lit one,
 * while the other samples are fixed.
 */
import { useState } from 'react';
import { BatteryIcon, OnOffIcon, WirelessIcon } from '../../status_icons/status_icons';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

/**
 * Three devices times three links give nine names, grouped by device, from '键盘usb' to '耳机wifi'.
 */
const devices = ['键盘', '鼠标', '耳机'].flatMap((device) =>
  ['usb', 'bt', 'wifi'].map((link) => device + link),
);
/**
 * The joined names are plain strings, so each is cast to this one literal to satisfy the type
 * prop. The cast changes nothing at run time.
 */
type DeviceIcon = '键盘usb';

function Content() {
  // Has to equal one of the joined names for an icon to start lit.
  const [current, setCurrent] = useState('键盘usb');
  const { device } = sampleTexts();
  return (
    <>
      <Row title="BatteryIcon: power saving, then by charge; WirelessIcon">
        {[-1, 0, 20, 40, 60, 80, 100].map((level) => (
          <BatteryIcon key={level} status={level} />
        ))}
        <WirelessIcon type="wifi" />
        <WirelessIcon type="bt" />
      </Row>
      <Row title="OnOffIcon: devices, the current one lit">
        {devices.map((type) => (
          <OnOffIcon
            key={type}
            type={type as DeviceIcon}
            status={current === type ? 'on' : 'off'}
            deviceName={device}
            onClick={() => setCurrent(type)}
          />
        ))}
      </Row>
      <Row title="OnOffIcon: like and dislike">
        <OnOffIcon type="赞" status="off" />
        <OnOffIcon type="赞" status="on" />
        <OnOffIcon type="踩" status="off" />
        <OnOffIcon type="踩" status="on" />
      </Row>
    </>
  );
}

export default { title: 'Status icons', ground: 'dark', Content } satisfies Section;
