/*
 * Talks to the server where users share bit images. Lists go through `askForList`, which turns an
 * unreadable answer into an error result, and calls that need a user go through `signedIn`, which
 * looks up session and user first and sends nothing if either is missing. Failures come back as an
 * `errCode` in the result, so callers have to check it, except with `downloadImageBymd5`, which
 * gives just `undefined`.
 */
import { cloudCompany } from '../catalogue';
import { SessionStore } from '../driver_link';
import { type ApiResult, downloadFile, postApi, postForm } from './requests';
import { currentSignIn, endSession, readSession } from './session';
import { bitImageApiBase, bitImageDownloadBase } from './settings';
import { type BitImageList, type ListQuery, readBitImageList } from './shared_works';
import { idToWidthAndHeight } from './work_labels';

const timeout = 8000;
/** No honest work has half of it. */
const largestWork = 16 * 1024 * 1024;

/**
 * If the base is empty the whole address stays empty; appending the path anyway would give a bare
 * `/list`, which a page resolves against its own origin.
 */
export const postBitImageApi = <Data>(path: string, body: object) =>
  postApi<Data>(bitImageApiBase && bitImageApiBase + path, body, { timeout });

export const postBitImageForm = (path: string, form: FormData) =>
  postForm(bitImageApiBase && bitImageApiBase + path, form, { timeout });

export const downloadBitImageFile = (path: string) =>
  downloadFile(bitImageDownloadBase && bitImageDownloadBase + path, undefined, largestWork);

/** What users share with each other. No call rejects. */
export const BitImageApi = {
  // `session` comes after the spread, so it wins over a field of that name in the query.
  getList: async (query: ListQuery) => askForList('/list', { ...query, session: await readSession() }),

  getListByID: async (query: ListQuery, deviceIds: readonly number[]) => {
    // Both arrays below come from this one, so `widths[i]` and `heights[i]` belong to the same
    // device, in the order of `deviceIds`.
    const sizes = deviceIds.map(idToWidthAndHeight);
    return askForList('/list_v2', {
      ...query,
      session: await readSession(),
      widths: sizes.map(({ width }) => width),
      heights: sizes.map(({ height }) => height),
    });
  },

  getUserLikes: (query: ListQuery) => askForOwnList('/user_likes', query),
  getUserBitImageList: (query: ListQuery) => askForOwnList('/user_bit_image_list', query),

  searchList: async (query: ListQuery, keyWord: string) =>
    askForList('/search/search_list', { session: await readSession(), key_word: keyWord, ...query }),

  /** 1 likes, -1 dislikes, 0 takes either back. */
  evaluateImage: (_company: string, shareId: number, score: 1 | 0 | -1) =>
    signedIn(async (session) =>
      postBitImageApi('/like', {
        session: { session, company: cloudCompany },
        score,
        bit_image_id: shareId,
      }),
    ),

  // `_company` is ignored: the build's `cloudCompany` goes into both the session and the report.
  // `deleteBitImage`, by contrast, sends the company that it is given.
  reportBitImage: (_company: string, shareId: number, reason: string, description: string) =>
    signedIn(async (session, userId) =>
      postBitImageApi('/report_bit_image', {
        session: { session, company: cloudCompany },
        report_bit_image: {
          user_id: userId,
          company: cloudCompany,
          bit_image_id: shareId,
          description,
          report_type: reason,
        },
      }),
    ),

  deleteBitImage: (company: string, shareId: number) =>
    signedIn(async (session) =>
      postBitImageApi('/delete_bit_image', { session: { session, company }, bit_image_id: shareId }),
    ),

  // Does not pass through `signedIn`, so downloads are counted for users without a session too.
  addBitImageDownloadTime: (shareId: number) =>
    postBitImageApi('/add_bit_image_download_count', { bit_image_id: shareId }),

  getImageByMd5: (company: string, md5: string) => postBitImageApi('/get_image_by_md5', { md5, company }),

  /** `code` of the answer's body tells why it was refused: 2, the same content is there already. */
  shareBitImage: (
    _company: string,
    title: string,
    description: string,
    width: number,
    height: number,
    screenType: string,
    bytes: Uint8Array,
  ) =>
    signedIn(async (session, userId, signIn) => {
      const form = new FormData();
      form.append('title', title);
      form.append('description', description);
      form.append('width', String(width));
      form.append('height', String(height));
      form.append('screen_type', screenType);
      form.append('user_id', String(userId));
      form.append('session', session);
      form.append('company', cloudCompany);
      form.append('image', new Blob([bytes.slice()], { type: 'application/octet-stream' }));
      const result = await postBitImageForm('/share_bit_image', form);
      // Code 1 in the body ends the session, named by the sign-in that was current when sharing
      // began, not by one made while the upload ran. The result still reaches the caller.
      if (result.response?.body?.['code'] === 1) await endSession(signIn);
      return result;
    }),

  async downloadImageBymd5(md5: string): Promise<{ md5: string; data: Uint8Array } | undefined> {
    const { data } = await downloadBitImageFile(`/${md5}`);
    // A failed download gives `undefined` and its error is dropped; an empty file still counts as
    // data, because an empty `Uint8Array` is truthy.
    return data && { md5, data };
  },

  idToWidthAndHeight,
};

async function askForList(path: string, body: object): Promise<ApiResult<BitImageList>> {
  const result = await postBitImageApi(path, body);
  // Clears `data`, which has not been checked here and need not be a list. Past this line, a
  // result with `errCode` 0 holds a list that `readBitImageList` accepted.
  if (result.errCode !== 0) return { ...result, data: undefined };
  const list = readBitImageList(result.data);
  return list ? { ...result, data: list } : { errCode: -1, errMsg: '网络连接失败' };
}

/**
 * These paths take the session as an object together with the company, not as the plain string
 * that `/list` gets. Only the three named fields of the query are sent on.
 */
async function askForOwnList(path: string, { page, per_page, screen_type }: ListQuery) {
  const session = { session: await readSession(), company: cloudCompany };
  return askForList(path, { page, per_page, session, screen_type });
}

/** Without a session nothing is sent. */
async function signedIn(
  ask: (session: string, userId: number, signIn: symbol) => Promise<ApiResult>,
): Promise<ApiResult> {
  // Read before the first `await`: if the user signs in anew while the session is being looked up,
  // `endSession` is still given the earlier sign-in.
  const signIn = currentSignIn();
  const session = await readSession();
  const [user] = await SessionStore.getSessionUser();
  if (session && user) return ask(session, user.id, signIn);
  await endSession(signIn);
  return { errCode: -1, errMsg: 'session错误' };
}
