import { EventSubject } from '../common';
import { SessionStore, type SessionUser } from '../driver_link';

/** The cloud no longer takes the user for signed in, and nothing of the old sign-in is left. */
export const sessionEnds = new EventSubject<void>();

let signIn = Symbol();

/** Tells one sign-in from the next: a late answer to the former one does not end the present one. */
export const currentSignIn = (): symbol => signIn;

/** False when it cannot be kept; nothing of it is left then. Without a text the former one goes on. */
export async function beginSession(user: SessionUser, text?: string): Promise<boolean> {
  signIn = Symbol();
  const isTextKept = !text || (await SessionStore.setUserSessionPath([text]));
  const isKept = isTextKept && (await SessionStore.setSessionUser([user]));
  if (!isKept) await forgetSession();
  return isKept;
}

export async function endSession(endedSignIn = signIn): Promise<void> {
  if (endedSignIn !== signIn) return;
  await forgetSession();
  sessionEnds.next();
}

export async function forgetSession(): Promise<void> {
  signIn = Symbol();
  await SessionStore.deleteSessionUser();
  await SessionStore.deleteUserSessionPath();
}

/** Another page has signed somebody in or out, with the cookies that this one has too. */
export async function leaveSession(): Promise<void> {
  signIn = Symbol();
  await SessionStore.deleteUserSessionPath();
}

/** What proves to the cloud who is signed in; nothing when nobody is. */
export async function readSession(): Promise<string | undefined> {
  const [stored] = await SessionStore.getUserSessionPath();
  return stored?.split('; Path')[0] || undefined;
}
