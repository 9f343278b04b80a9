/** A work on the community server. */
export interface BitImage {
  id: number;
  /** The server's name for the file; it becomes part of an address. */
  md5: string;
  /** Tells the kind, possibly followed by ":" and a company. */
  screen_type: string;
  title: string;
  description: string;
  width: number;
  height: number;
  company: string;
  create_at?: { secs_since_epoch: number };
  download_times: number;
}

export interface BitImageListEntry {
  bit_image: BitImage;
  user_name?: string;
  like_count?: number;
  dislike_count?: number;
  /** The signed-in user's own: 1 liked, -1 disliked. */
  my_score?: number;
}

export interface ListQuery {
  company: string;
  /** from 1 */
  page: number;
  per_page: number;
  /** Newest first, or else the most popular. */
  order_by_date: boolean;
  screen_type?: string;
}

export interface BitImageList {
  data: BitImageListEntry[];
  /** pages in all */
  totle_count: number;
}

const longestText = 1000;
const latestSecond = 8.64e12;

/** Nothing when there is no list; an entry that is no work is left out. */
export function readBitImageList(answer: unknown): BitImageList | undefined {
  const { data, totle_count } = asRecord(answer);
  if (!Array.isArray(data)) return undefined;
  return { data: data.flatMap((entry) => readEntry(asRecord(entry)) ?? []), totle_count: count(totle_count) };
}

function readEntry(entry: Fields): BitImageListEntry | undefined {
  const work = asRecord(entry['bit_image']);
  const { id, md5, screen_type, width, height } = work;
  if (!isCount(id) || typeof md5 !== 'string' || !/^[0-9a-f]{32}$/i.test(md5)) return undefined;
  if (typeof screen_type !== 'string' || !isCount(width) || !isCount(height)) return undefined;
  const seconds = asRecord(work['create_at'])['secs_since_epoch'];
  return {
    bit_image: {
      id,
      md5,
      width,
      height,
      screen_type: text(screen_type),
      title: text(work['title']),
      description: text(work['description']),
      company: text(work['company']),
      download_times: count(work['download_times']),
      ...(isCount(seconds) && seconds <= latestSecond && { create_at: { secs_since_epoch: seconds } }),
    },
    ...(typeof entry['user_name'] === 'string' && { user_name: text(entry['user_name']) }),
    ...(entry['like_count'] !== undefined && { like_count: count(entry['like_count']) }),
    ...(entry['dislike_count'] !== undefined && { dislike_count: count(entry['dislike_count']) }),
    my_score: [1, -1].find((score) => score === entry['my_score']) ?? 0,
  };
}

type Fields = Record<string, unknown>;

const asRecord = (value: unknown): Fields =>
  typeof value === 'object' && value !== null ? (value as Fields) : {};

const isCount = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;
const count = (value: unknown): number => (isCount(value) ? value : 0);
const text = (value: unknown): string => (typeof value === 'string' ? value.slice(0, longestText) : '');
