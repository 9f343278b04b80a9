import { Fragment, type ReactNode } from 'react';
import { appStore } from '../store';

/**
 * For what a user types and sees as the owner of his account: nothing of it is left for whoever signs in after him. It
 * stays while he himself signs in again.
 */
export const OfOneAccount = ({ children }: { children: ReactNode }) => (
  <Fragment key={appStore.departedUsers}>{children}</Fragment>
);
