import { appStore } from '../../store';
import { lazyWidget, loadColorSwatchButton } from '../../ui_kit';
import { tellError } from '../tell';

const ColorSwatchButton = lazyWidget(async () => (await loadColorSwatchButton()).ColorSwatchButton);

interface LightColourButtonProps {
  /** 0xRRGGBB */
  color: number;
  /** called before the chooser opens */
  onClick?: () => void;
  onChange: (colour: number) => void;
}

/** The colour of a light. None can be chosen while the device saves power. */
export const LightColourButton = (props: LightColourButtonProps) => (
  <ColorSwatchButton {...props} refuse={refuseWhileSavingPower} />
);

function refuseWhileSavingPower(): boolean {
  const isSavingPower = appStore.getCurrentDevice().其他设置.省电模式是否开启;
  if (isSavingPower) tellError('省电模式下无法设置灯效');
  return isSavingPower;
}
