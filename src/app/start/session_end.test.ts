/*
 * Checks what becomes of the current user when his session ends and when another page of the
 * browser changes it. The first test works on the store alone. The second puts an event target in
 * the place of window and a hand-operated transport in the place of the network, so that it can
 * decide in which order requests are answered. Both share appStore, and the subscription made in
 * the first test lasts through the second.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { registerHttpTransport, sessionEnds, UserApi } from '../../cloud';
import { WebLoaclKey } from '../../common';
import { SessionStore } from '../../driver_link';
import { appStore } from '../../store';
import { closeSignIn, followOtherPages, followSessionEnd } from './session_end';

vi.mock('../../cloud/settings', () => ({ userApiBase: 'https://account.example.com' }));

const userCalled = (name: string, id: number) => ({
  id,
  name,
  gender: 'male',
  email: `${name}@example.com`,
  company: 'Lirma',
});
const [mira, noor, ove] = [userCalled('mira', 7), userCalled('noor', 8), userCalled('ove', 9)];

afterEach(() => vi.unstubAllGlobals());

test('only who was signed in is asked to sign in again, and is signed out when he does not', () => {
  followSessionEnd();
  sessionEnds.next();
  expect(appStore.isShowLogInOrRegisterPopUp).toBe(false);

  appStore.currentUser = mira;
  sessionEnds.next();
  expect(appStore.isShowLogInOrRegisterPopUp).toBe(true);
  // The user is still the one whose session ended, so closing the prompt unanswered signs him out.
  closeSignIn();
  expect(appStore.currentUser).toBeUndefined();
});

test('who signs in on another page is the user here too, whatever was asked before him', async () => {
  const page = new EventTarget();
  // Browsers send "storage" only to the other pages, so the test has to dispatch the event itself.
  vi.stubGlobal('window', page);
  followOtherPages();
  const signInElsewhere = async (user: typeof noor) => {
    await SessionStore.setSessionUser([user]);
    page.dispatchEvent(Object.assign(new Event('storage'), { key: WebLoaclKey.SESSION_USER }));
  };
  const answers: ((answer: object) => void)[] = [];
  const take = (answer: object) => ({ status: 200, body: new TextEncoder().encode(JSON.stringify(answer)) });
  // Each request leaves its resolver in the list and stays open until the test takes it out and
  // calls it.
  registerHttpTransport(() => new Promise((resolve) => answers.push((answer) => resolve(take(answer)))));
  const nextQuestion = () => soon(() => answers.shift() ?? Promise.reject(new Error('nothing is asked')));
  const session = { errCode: 0, data: { sess: 'afyipfkmqRjhf=proof' } };

  appStore.currentUser = mira;
  const ofMira = UserApi.userChangePassword('any', 'former', 'next');
  const refuseMira = await nextQuestion();
  await signInElsewhere(noor);
  expect(appStore.currentUser).toBeUndefined();
  const knowNoor = await nextQuestion();
  // The refusal belongs to the user before. It arrives while the next one is being looked up, and
  // must not end his session.
  refuseMira({ errCode: 2 });
  await ofMira;
  knowNoor(session);
  await soon(() => expect(appStore.currentUser).toEqual(noor));

  await signInElsewhere(mira);
  const knowMira = await nextQuestion();
  const signIn = UserApi.userLogin('any', ove.email, 'password');
  // Signing in asks twice: first for the user, then for the session.
  (await nextQuestion())({ errCode: 0, data: { user: ove } });
  (await nextQuestion())(session);
  appStore.currentUser = (await signIn).data;
  // The lookup begun before the sign-in is answered last. The listener takes over whatever user it
  // gets, so resumeSession must yield none here.
  knowMira(session);
  await new Promise((done) => setTimeout(done));
  expect(appStore.currentUser).toEqual(ove);
});
