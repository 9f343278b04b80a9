/*
 * Gives the account forms their shared shell: the browser's own submission and validation are
 * switched off, and the form's onSubmit runs in their place.
 */
import type { FormEvent, KeyboardEvent, ReactNode } from 'react';
import type { appStore } from '../../store';

export type AccountPage = (typeof appStore)['logInOrRegisterPopUpInitialPage'];

export interface AccountPageProps {
  goTo: (page: AccountPage) => void;
  onClose: () => void;
}

interface AccountFormProps {
  onSubmit: () => void;
  children: ReactNode;
}

/** Enter in a field does what the button does, once for each press. */
export function AccountForm({ onSubmit, children }: AccountFormProps) {
  function submit(event: FormEvent) {
    event.preventDefault();
    onSubmit();
  }
  // A held key sends keydown again with repeat set; cancelling those events keeps the browser from
  // submitting again.
  const refuseRepeated = (event: KeyboardEvent) =>
    event.key === 'Enter' && event.repeat && event.preventDefault();
  return (
    <form noValidate className="account-form" onSubmit={submit} onKeyDown={refuseRepeated}>
      {children}
    </form>
  );
}
