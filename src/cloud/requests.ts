import { cloudCompany } from '../catalogue';
import { serverRequestStatus } from '../driver_link';
import { type HttpAnswer, sendRequest, UnknownServer } from './http';
import { currentSignIn, endSession, readSession } from './session';
import { updateApiBase, userApiBase } from './settings';

/** How a request to the cloud ended. No call of this room rejects. */
export interface ApiResult<Data = unknown> {
  /** 0 is success, -1 a failure that was found here; account calls pass their server's own numbers on. */
  errCode: number;
  /** A text key or a literal text. */
  errMsg?: string;
  data?: Data;
  /** The answer, when there was one; its body where that was an object. */
  response?: { status: number; body?: Record<string, unknown> };
}

/** The account server's own words: a text, the key of one, or a record of fields and what is wrong with them. */
export interface AccountResult<Data = unknown> extends Omit<ApiResult<Data>, 'errMsg'> {
  errMsg?: unknown;
}

const noAnswer = '网络连接失败';
const noServer = '当前版本没有配置服务器';
const serverFault = '服务器内部错误，请稍后重试';
const sessionIsOver = '登录状态已过期请重新登录';

const usualTimeout = 8000;
const accountTimeout = 30_000;
const downloadStall = 30_000;

/** The server itself says that it has nothing for us; every other failure leaves the question open. */
export const isRefusal = ({ errCode, response }: ApiResult): boolean =>
  errCode !== 0 && response !== undefined && isSuccess(response);

const isSuccess = ({ status }: { status: number }) => status >= 200 && status < 300;

const json = { 'Content-Type': 'application/json' };

/** Asks the community server or the update server. */
export function postApi<Data>(url: string, body: unknown, options: { timeout?: number } = {}) {
  return announced(async (): Promise<ApiResult<Data>> => {
    const signIn = currentSignIn();
    const request = { url, body: JSON.stringify(body), headers: json, ...options };
    return readEnvelope<Data>(await sendRequest(request), signIn);
  });
}

/** Uploads a form to the community server. */
export async function postForm(
  url: string,
  form: FormData,
  options: { timeout?: number } = {},
): Promise<ApiResult> {
  const signIn = currentSignIn();
  const ask = async () => readEnvelope(await sendRequest({ url, body: form, ...options }), signIn);
  return tellEnd(await ask().catch(withoutAnswer));
}

export const postUpdateApi = <Data>(path: string, body: unknown) =>
  postApi<Data>(updateApiBase && updateApiBase + path, body, { timeout: usualTimeout });

async function readEnvelope<Data>(answer: HttpAnswer, signIn: symbol): Promise<ApiResult<Data>> {
  if (!isSuccess(answer)) return readHttpFailure(answer, signIn);
  const envelope = parseObject(new TextDecoder().decode(answer.body));
  const response = { status: answer.status, body: envelope };
  // A page of the network in between, which wants to be signed in to.
  if (typeof envelope?.['code'] !== 'number') return { errCode: -1, errMsg: noAnswer };
  if (envelope['code'] === 0) return { errCode: 0, data: envelope['data'] as Data, response };
  const message = envelope['err_message'];
  return { errCode: -1, errMsg: typeof message === 'string' ? message : '', response };
}

function readHttpFailure({ status, body }: HttpAnswer, signIn: symbol): ApiResult<never> {
  const text = new TextDecoder().decode(body);
  if (!text) return withoutAnswer();
  if (text.includes('session')) {
    void checkSession(signIn);
    return { errCode: -1, errMsg: sessionIsOver };
  }
  if (status === 500) return { errCode: -1, errMsg: serverFault };
  // Whatever stands between the user and the server answers with a page.
  if (/^\s*</.test(text)) return withoutAnswer();
  return { errCode: -1, errMsg: text, response: { status } };
}

/** Any error page may speak of sessions. The account server alone knows whose has ended, and nobody waits for it. */
async function checkSession(signIn: symbol): Promise<void> {
  if (!(await readSession())) return;
  const { errCode } = await askAccountServer('/get_web_sess', cloudCompany).catch(withoutAnswer);
  if (errCode === sessionIsUnknown) await endSession(signIn);
}

const withoutAnswer = (fault?: unknown): ApiResult<never> => ({
  errCode: -1,
  errMsg: fault instanceof UnknownServer ? noServer : noAnswer,
});

/** Asks the account server. Its refusals come with numbers of their own. */
export function postUserApi<Data>(path: string, company: string, body?: object, attempt?: AbortSignal) {
  return announced(async (): Promise<AccountResult<Data>> => {
    const signIn = currentSignIn();
    const result = await askAccountServer<Data>(path, company, body, attempt);
    if (result.errCode !== sessionIsUnknown) return result;
    await endSession(signIn);
    return { errCode: -1, errMsg: sessionIsOver, response: result.response };
  });
}

/** Of the account server: it takes nobody for signed in. */
export const sessionIsUnknown = 2;

export async function askAccountServer<Data>(
  path: string,
  company: string,
  body?: object,
  attempt?: AbortSignal,
): Promise<AccountResult<Data>> {
  const answer = await sendRequest({
    url: userApiBase && userApiBase + path,
    body: JSON.stringify({ ...body, company }),
    headers: { ...json, Cookie: (await readSession()) ?? '' },
    timeout: accountTimeout,
    withCredentials: true,
    ...(attempt && { signal: attempt }),
  });
  const { errCode, errMsg, data } = parseObject(new TextDecoder().decode(answer.body)) ?? {};
  if (typeof errCode !== 'number') return withoutAnswer();
  return { errCode, errMsg, data: data as Data, response: { status: answer.status } };
}

/** Gives the bytes of a file; one that comes to a halt has failed, however long a whole one may take. */
export async function downloadFile(
  url: string,
  onProgress?: (fraction: number) => void,
  largestSize?: number,
): Promise<ApiResult<Uint8Array>> {
  const signIn = currentSignIn();
  try {
    const answer = await sendRequest({ url, stallTimeout: downloadStall, onProgress, largestSize });
    if (!isSuccess(answer)) return readHttpFailure(answer, signIn);
    return { errCode: 0, data: answer.body, response: { status: answer.status } };
  } catch (fault) {
    return withoutAnswer(fault);
  }
}

/** Tells the frame that a request is under way, and how it ended. */
export async function announced<Result extends AccountResult>(ask: () => Promise<Result>) {
  serverRequestStatus.next({ status: 'pending' });
  const result = tellEnd(await ask().catch(withoutAnswer));
  serverRequestStatus.next({ status: 'settled' });
  return result;
}

function tellEnd<Result extends AccountResult>(result: Result): Result {
  const { errCode, errMsg } = result;
  if (errCode === 0) serverRequestStatus.next({ status: 'settled' });
  else serverRequestStatus.next({ status: 'error', errorMessage: typeof errMsg === 'string' ? errMsg : '' });
  return result;
}

function parseObject(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : undefined;
  } catch {
    return undefined;
  }
}
