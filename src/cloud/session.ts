import { EventSubject, SessionStore } from '../driver_link';

/** The cloud no longer takes the user for signed in, and nothing of the old sign-in is left. */
export const sessionEnds = new EventSubject<void>();

export async function endSession(): Promise<void> {
  await SessionStore.deleteSessionUser();
  await SessionStore.deleteUserSessionPath();
  sessionEnds.next();
}

/** What proves to the cloud who is signed in; nothing when nobody is. */
export async function readSession(): Promise<string | undefined> {
  const [stored] = await SessionStore.getUserSessionPath();
  return stored?.split('; Path')[0] || undefined;
}
