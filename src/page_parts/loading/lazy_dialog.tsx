import { type ComponentType, useLayoutEffect } from 'react';
import { lazyWidget } from '../../ui_kit';
import { tellError } from '../tell';

interface Closable {
  onClose?: () => void;
}

/** A dialog that comes with its first use. One that cannot be loaded says so and closes: the user may open it again. */
export const lazyDialog = <Props extends Closable>(load: () => Promise<ComponentType<Props>>) =>
  lazyWidget(load, null, Unloaded);

function Unloaded({ onClose }: Closable) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: it closes once
  useLayoutEffect(() => {
    tellError('加载失败');
    onClose?.();
  }, []);
  return null;
}
