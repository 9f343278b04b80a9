import { useEffect } from 'react';
import { areFullSize, getStrings } from '../../../JSON';
import { Fitted } from '../../../page_parts';
import { appStore } from '../../../store';
import { LargeButton, SwitchTypeCell, TextLabel, useFrameRefresh } from '../../../ui_kit';
import { KeyChoice } from './key_choice';

const typesInRow = 8;
/** px. What the row has in every window, and the wider tiles of some languages. */
const leastRoom = 910;
const widestTile = 80;

/** Tells the keyboard which switches the user has put in: each type moves its magnet in its own way. */
export function SwitchTypePage() {
  useFrameRefresh();
  useEffect(() => {
    appStore.switchSelectionMode('拖选');
  }, []);

  const strings = getStrings();
  const { supportedSwitchTypes, switchDisplayText, 轴体设置_当前选中轴体: chosen } = appStore;
  const hasTwoRows = supportedSwitchTypes.length > typesInRow;
  const places = {
    columnGap: typeGap(supportedSwitchTypes.length),
    '--columns': Math.ceil(supportedSwitchTypes.length / 2),
  };
  const nameOf = (type: string) => {
    const name = switchDisplayText[type] ?? type;
    return strings[name] ?? name;
  };
  return (
    <Fitted
      width={960}
      height={hasTwoRows ? 356 : 256}
      className={`magnetic-page magnetic-switches ${hasTwoRows ? 'magnetic-switches-dense' : ''}`}
    >
      <TextLabel type="提示文本" text={strings.更换键盘轴体之后} wrap />
      <KeyChoice />
      <div className="magnetic-switch-types" style={places}>
        {supportedSwitchTypes.map((type, position) => (
          <SwitchTypeCell
            key={type}
            type={type}
            number={String(position + 1)}
            displayText={nameOf(type)}
            press={type === chosen}
            onClick={() => {
              appStore.轴体设置_当前选中轴体 = type;
            }}
          />
        ))}
      </div>
      <LargeButton
        text={strings.确认}
        // The choice may come from another keyboard, with other switches.
        disabled={appStore.selectedKeys.length === 0 || !supportedSwitchTypes.includes(chosen)}
        onClick={() => appStore.保存轴体设置()}
      />
    </Fitted>
  );
}

function typeGap(count: number) {
  if (appStore.getCurrentDevice().deviceType.other?.hasWideSwitchGaps)
    return Math.min(100, (leastRoom - count * widestTile) / (count - 1));
  if (areFullSize('switch names')) return 10;
  // The longest names are 54 px wider than their tile, but a full row has no more room.
  return count === typesInRow ? 50 : 60;
}
