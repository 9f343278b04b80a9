import type { ReactNode } from 'react';
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { PlainButton } from '../../../ui_kit';
import { MousePicture, type MousePictureProps } from './mouse_picture';
import './picture_column.css';

interface PictureColumnProps extends Omit<MousePictureProps, 'layout'> {
  /** what the colours of the picture mean */
  legend?: ReactNode;
}

/** The mouse beside its settings, in the same place on every page. */
export function PictureColumn({ legend, ...picture }: PictureColumnProps) {
  return (
    <div className="mouse-picture-column">
      <div className="mouse-legend">{legend}</div>
      <MousePicture layout={appStore.getCurrentDevice().deviceType.mouseLayout} {...picture} />
      <PlainButton
        w={160}
        h={35}
        text={getStrings().读取设备配置}
        disabled={!appStore.isDeviceConnected}
        onClick={() => appStore.读取设备配置()}
      />
    </div>
  );
}
