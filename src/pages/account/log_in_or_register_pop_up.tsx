/*
 * Shows one of three account forms in a dialog and lets them switch among each other. The page is
 * local state that starts from the store; the table of pages gives its title and form, and each
 * form gets goTo to change the page and onClose to end the dialog. Key events are stopped at the
 * dialog's edge unless they come from a drawn control.
 */
import { type KeyboardEvent, type ReactNode, useEffect, useState } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { BrandLogo } from '../../page_parts';
import { appStore } from '../../store';
import { Dialog, DialogCloseButton, useFrameRefresh } from '../../ui_kit';
import type { AccountPage, AccountPageProps } from './account_form';
import { ForgotPasswordForm } from './forgot_password_form';
import { LoginForm } from './login_form';
import { RegisterForm } from './register_form';

/**
 * The satisfies clause makes the type check fail when a page of the store's type has no entry
 * here.
 */
const pages = {
  login: { title: '请登录', Form: LoginForm },
  register: { title: '请注册', Form: RegisterForm },
  forgotPassword: { title: '忘记密码', Form: ForgotPasswordForm },
} as const satisfies Record<AccountPage, { title: TextKey; Form: (props: AccountPageProps) => ReactNode }>;

/** The one place to sign in, to register and to set a forgotten password anew. `onClose` also follows a sign-in. */
export function LogInOrRegisterPopUp({ logo, onClose }: { logo: string | undefined; onClose: () => void }) {
  useFrameRefresh();
  // The store is read once, on mounting, so whoever opens the pop-up must set the page beforehand.
  const [page, goTo] = useState(appStore.logInOrRegisterPopUpInitialPage);
  useEffect(
    () => () => {
      // Without this reset, the next opening would start on the page that the last opener asked
      // for.
      appStore.logInOrRegisterPopUpInitialPage = 'login';
    },
    [],
  );
  const strings = getStrings();
  // A change of page mounts another component, so the texts typed in the former form are gone.
  const { title, Form } = pages[page];
  return (
    <Dialog
      isAboveLock
      className="account-pop-up"
      aria-label={strings[title]}
      onKeyDown={keep}
      onKeyUp={keep}
    >
      {page !== 'login' && (
        <button
          type="button"
          className="account-back"
          aria-label={strings.登录}
          onClick={() => goTo('login')}
        >
          <svg width="20" height="20" viewBox="0 0 20 20" aria-hidden="true">
            <path d="M12.5 4 6.5 10l6 6" />
          </svg>
        </button>
      )}
      <DialogCloseButton aria-label={strings.取消} onClick={onClose}>
        ×
      </DialogCloseButton>
      <BrandLogo picture={logo} />
      <h2>{strings[title]}</h2>
      <Form goTo={goTo} onClose={onClose} />
    </Dialog>
  );
}

/**
 * Whoever hears the window's keys, such as the recorder of macros, learns no password. Drawn controls are pressed
 * from there.
 */
function keep(event: KeyboardEvent) {
  const isForControl = event.target instanceof HTMLElement && 'control' in event.target.dataset;
  if (!isForControl) event.stopPropagation();
}
