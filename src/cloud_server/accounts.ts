import { randomInt, randomUUID } from 'node:crypto';

export interface Account {
  id: number;
  name: string;
  gender: string;
  email: string;
  password: string;
}

const sessionCookie = 'afyipfkmqRjhf';

/** Who may sign in, and who is. It lasts as long as the server runs. */
export class Accounts {
  private readonly all: Account[] = [];
  private readonly sessions = new Map<string, Account>();
  private readonly codes = new Map<string, string>();

  /** `sendMail` stands for the letters with verification codes. */
  constructor(readonly sendMail: (email: string, code: string) => void = () => {}) {}

  /** Gives the key of the refusal, by the field that it is about. */
  add(account: Omit<Account, 'id'>): Record<string, string> | undefined {
    if (this.find(account.email)) return { email: 'the mailbox has been registered' };
    if (this.all.some(({ name }) => name === account.name))
      return { userName: 'the user name has been registered' };
    this.all.push({ ...account, id: this.all.length + 1 });
    return undefined;
  }

  find(email: string): Account | undefined {
    return this.all.find((account) => account.email === email);
  }

  /** Gives the text that proves it from now on. */
  signIn(account: Account): string {
    const session = `${sessionCookie}=${randomUUID()}`;
    this.sessions.set(session, account);
    return session;
  }

  signOut(session: string): void {
    this.sessions.delete(session);
  }

  /** Of a session text as pages send it. */
  userOf(session: unknown): Account | undefined {
    return this.sessions.get(String(session));
  }

  /** As if all had stayed away for too long. */
  endSessions(): void {
    this.sessions.clear();
  }

  sendCode({ email }: Account): void {
    const code = String(randomInt(1e6)).padStart(6, '0');
    this.codes.set(email, code);
    this.sendMail(email, code);
  }

  /** A code serves once. */
  takeCode(email: string, code: string): boolean {
    const isRight = this.codes.get(email) === code;
    if (isRight) this.codes.delete(email);
    return isRight;
  }
}

export const sessionAmong = (cookies: string): string =>
  cookies.split('; ').find((cookie) => cookie.startsWith(`${sessionCookie}=`)) ?? '';
