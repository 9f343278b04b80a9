/*
 * Keeps shared works in memory and answers the calls that list, rate, upload, download and delete
 * them. `communityCalls` serves files by their hash and reads uploads as forms; for the other
 * calls it parses JSON, finds the user and the named work, and hands them to an entry of `calls`.
 * The list calls differ only in the test that they give to `Community.list`, which does the
 * filtering, sorting and paging. A work and its content are kept apart, joined by the `md5`.
 */
import { createHash } from 'node:crypto';
import { type Answer, type CallFamily, inEnvelope, refusal } from './server';

export interface Sharer {
  id: number;
  name: string;
}

/** What is told with the file of a work. */
export interface WorkLabels {
  title: string;
  description: string;
  screen_type: string;
  /**
   * For a work made for a model, the model number goes here, such as 3251 with a height of 0.
   */
  width: number;
  height: number;
  company: string;
}

interface SharedWork extends WorkLabels {
  id: number;
  /**
   * Hash of the file as it was uploaded, and its key in `files`.
   */
  md5: string;
  user: Sharer;
  /** s since 1970 */
  createdAt: number;
  /**
   * Rises by a call of its own, not when the file is fetched.
   */
  downloads: number;
  /** 1 or -1, by the id of whoever gave it */
  scores: Map<number, number>;
}

interface ListRequest {
  company?: string;
  /**
   * Counts from 1.
   */
  page: number;
  per_page: number;
  order_by_date?: boolean;
  screen_type?: string;
  key_word?: string;
}

/** In place of a brand: its pages find the work, and so do all others. */
export const everyBrand = '';

/** What users share with each other. It lasts as long as the server runs. */
export class Community {
  works: SharedWork[] = [];
  readonly files = new Map<string, Uint8Array>();
  readonly reports: object[] = [];
  private lastId = 0;

  /** False when the same content is there already. */
  share(user: Sharer, labels: WorkLabels, file: Uint8Array): boolean {
    const md5 = createHash('md5').update(file).digest('hex');
    // Only works that are still there count, so content can be shared again once its work is
    // deleted.
    if (this.works.some((work) => work.md5 === md5)) return false;
    this.files.set(md5, file);
    // Ids are not given again after a deletion, so a higher id is always a newer work; `list`
    // sorts by that.
    this.lastId += 1;
    const createdAt = Math.floor(Date.now() / 1000);
    this.works.push({
      ...labels,
      id: this.lastId,
      md5,
      user,
      createdAt,
      downloads: 0,
      scores: new Map(),
    });
    return true;
  }

  list(request: ListRequest, viewer: Sharer | undefined, isListed: (work: SharedWork) => boolean): Answer {
    const { page, per_page, order_by_date = true, screen_type, key_word = '' } = request;
    // Newest first, unless `order_by_date` is false: then the most liked come first, and the newer
    // one among equals. `toSorted` leaves `works` itself in its order.
    const works = this.works
      .filter((work) => isOfKind(work, screen_type) && isListed(work))
      .filter(({ title, description }) =>
        `${title}\n${description}`.toLowerCase().includes(key_word.toLowerCase()),
      )
      .toSorted((a, b) => (order_by_date ? 0 : likesOf(b) - likesOf(a)) || b.id - a.id);
    // Page 2 with 10 per page takes the works at 10 to 19; a page past the end is empty.
    const data = works.slice((page - 1) * per_page, page * per_page).map((work) => entryOf(work, viewer));
    // The number of pages, not of works: 21 works at 10 per page give 3.
    return inEnvelope({ data, totle_count: Math.ceil(works.length / per_page) });
  }
}

/** Pages ask for pictures and animations by naming no kind. */
function isOfKind({ screen_type }: SharedWork, asked = 'undefined'): boolean {
  const [kind] = screen_type.split(':');
  // Brands are cut off on both sides, so 'GIF:test' finds every GIF. On the web a missing kind can
  // arrive as 'undefined:test', hence `includes`.
  return asked.includes('undefined') ? kind === 'PNG' || kind === 'GIF' : kind === asked.split(':')[0];
}

const countOf = ({ scores }: SharedWork, score: number) =>
  [...scores.values()].filter((given) => given === score).length;
const likesOf = (work: SharedWork) => countOf(work, 1);

function entryOf(work: SharedWork, viewer: Sharer | undefined) {
  // `scores` must not slip into `labels`: it holds the ids of all who voted, and a Map would not
  // survive as JSON.
  const { user, createdAt, downloads, scores, ...labels } = work;
  return {
    bit_image: { ...labels, create_at: { secs_since_epoch: createdAt }, download_times: downloads },
    user_name: user.name,
    like_count: likesOf(work),
    dislike_count: countOf(work, -1),
    my_score: (viewer && scores.get(viewer.id)) ?? null,
  };
}

const unknownSession: Answer = { status: 401, body: 'the session is not valid' };
const done = () => inEnvelope(null);

const api = '/api/v2';
const downloads = '/download/bit_image_file/';

/** `userOf` tells who proves himself with a session text. */
export const communityCalls =
  (community: Community, userOf: (session: unknown) => Sharer | undefined): CallFamily =>
  async (path, body) => {
    if (path.startsWith(downloads)) {
      const file = community.files.get(path.slice(downloads.length));
      return file && { status: 200, body: file };
    }
    // Has to come before the JSON parsing below, since this body is a multipart form.
    if (path === `${api}/share_bit_image`) return takeUpload(community, userOf, await readForm(body));

    const call = path.startsWith(api) && calls[path.slice(api.length)];
    if (!call) return undefined;
    const asked = JSON.parse(new TextDecoder().decode(body));
    // The session comes either as a text or wrapped in an object with a `session` field.
    const user = userOf(asked.session?.session ?? asked.session);
    // Stays `undefined` when the call names no work; each call that needs one checks for it.
    const work = community.works.find(({ id }) => id === asked.bit_image_id);
    return call({ community, asked, user, work });
  };

interface Call {
  community: Community;
  // biome-ignore lint/suspicious/noExplicitAny: each call has fields of its own
  asked: any;
  user: Sharer | undefined;
  /** The one that the call names. */
  work: SharedWork | undefined;
}

const unknownWork = () => refusal(3, 'not found');

const isOfBrand = ({ company }: SharedWork, asked: ListRequest) =>
  company === asked.company || company === everyBrand;

const listForAll = ({ community, asked, user }: Call) =>
  community.list(asked, user, (work) => isOfBrand(work, asked));

const calls: Record<string, (call: Call) => Answer> = {
  '/list': listForAll,
  '/search/search_list': listForAll,
  '/list_v2': ({ community, asked, user }) =>
    community.list(asked, user, (work) => {
      // The two lists belong together by position: widths [160, 128] with heights [80, 64] match
      // 160 x 80, but not 160 x 64.
      const isForModel = asked.widths.some(
        (low: number, at: number) => low === work.width && asked.heights[at] === work.height,
      );
      return isOfBrand(work, asked) && isForModel;
    }),
  '/user_likes': ({ community, asked, user }) =>
    user ? community.list(asked, user, ({ scores }) => scores.get(user.id) === 1) : unknownSession,
  '/user_bit_image_list': ({ community, asked, user }) =>
    user ? community.list(asked, user, (work) => work.user.id === user.id) : unknownSession,

  '/get_image_by_md5': ({ community, asked, user }) => {
    const found = community.works.find(({ md5 }) => md5 === asked.md5);
    return found ? inEnvelope(entryOf(found, user)) : unknownWork();
  },
  '/like': ({ asked, user, work }) => {
    if (!user) return unknownSession;
    if (!work) return unknownWork();
    // Replaces an earlier score of the same user, so going from 1 to -1 takes a like away and adds
    // a dislike.
    work.scores.set(user.id, asked.score);
    return done();
  },
  '/report_bit_image': ({ community, asked, user }) => {
    if (!user) return unknownSession;
    community.reports.push(asked.report_bit_image);
    return done();
  },
  '/delete_bit_image': ({ community, user, work }) => {
    if (!user) return unknownSession;
    // Also true when there is no such work, so a missing work and one of somebody else get the
    // same answer.
    if (work?.user.id !== user.id) return unknownWork();
    community.works = community.works.filter((other) => other !== work);
    return done();
  },
  '/add_bit_image_download_count': ({ work }) => {
    if (!work) return unknownWork();
    work.downloads += 1;
    return done();
  },
};

/** The body itself begins with what separates its fields. */
function readForm(body: Uint8Array): Promise<FormData> {
  // In latin1 each byte gives one character, so image data within these 200 bytes does no harm.
  const start = new TextDecoder('latin1').decode(body.subarray(0, 200));
  // The first line is two dashes and the boundary: `--abc` gives `abc`.
  const boundary = start.slice(2, start.indexOf('\r\n'));
  const headers = { 'Content-Type': `multipart/form-data; boundary=${boundary}` };
  return new Response(new Uint8Array(body), { headers }).formData();
}

async function takeUpload(
  community: Community,
  userOf: (session: unknown) => Sharer | undefined,
  form: FormData,
): Promise<Answer> {
  const text = (field: string) => String(form.get(field) ?? '');
  const user = userOf(text('session'));
  // Form fields are texts, so the id is compared as one.
  if (!user || String(user.id) !== text('user_id')) return refusal(1, 'the session is not valid');
  const image = form.get('image');
  if (!(image instanceof Blob) || image.size === 0) return refusal(3, 'the file is missing');
  // Missing fields become '', and a missing width or height 0.
  const labels = {
    title: text('title'),
    description: text('description'),
    screen_type: text('screen_type'),
    width: Number(text('width')),
    height: Number(text('height')),
    company: text('company'),
  };
  const isNew = community.share(user, labels, new Uint8Array(await image.arrayBuffer()));
  return isNew ? done() : refusal(2, 'the same content is there already');
}
