import { Fragment, type ReactNode } from 'react';
import { appStore } from '../store';

/**
 * For controls of the current device. What is being typed, dragged or asked there is meant for this one, and not for
 * its like that takes its place. The user's own works stay outside: a name that he types belongs to no device.
 */
export const OfOneDevice = ({ children }: { children: ReactNode }) => (
  <Fragment key={appStore.getCurrentDeviceIdAddr()}>{children}</Fragment>
);
