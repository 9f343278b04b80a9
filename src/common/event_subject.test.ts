/*
 * Pins how the subject behaves when observers fail, or change the set of observers while a message
 * is being delivered.
 */
import { expect, test, vi } from 'vitest';
import { EventSubject } from './event_subject';

test('one failing observer stops neither the others nor the sender', async () => {
  const faults = vi.spyOn(console, 'error').mockImplementation(() => {});
  const subject = new EventSubject<string>();
  const heard: string[] = [];
  subject.subscribe(() => {
    throw new Error('thrown');
  });
  subject.subscribe(async () => {
    throw new Error('rejected');
  });
  subject.subscribe((message) => heard.push(message));
  subject.next('hello');
  expect(heard).toEqual(['hello']);
  // The thrown fault is reported inside next, but the rejected one only in a microtask after it,
  // so the count is right only after this wait.
  await Promise.resolve();
  expect(faults).toHaveBeenCalledTimes(2);
  faults.mockRestore();
});

test('an observer is held once, may subscribe anew while it is called, and hears nothing after it left', () => {
  const subject = new EventSubject<number>();
  const heard: string[] = [];
  const late = (message: number) => heard.push(`late ${message}`);
  const renewing = (message: number) => {
    heard.push(`renewing ${message}`);
    // Leaving and joining again moves the observer to the end of the live set. Walking that set
    // instead of a copy would meet it without end.
    subject.unsubscribe(renewing);
    subject.subscribe(renewing);
    // The copy being walked still holds this observer; the membership check before each call is
    // what keeps it silent.
    subject.unsubscribe(late);
  };
  subject.subscribe(renewing);
  subject.subscribe(renewing);
  subject.subscribe(late);
  subject.next(1);
  subject.next(2);
  expect(heard).toEqual(['renewing 1', 'renewing 2']);
});
