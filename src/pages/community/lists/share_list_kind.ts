import type { BitImage } from '../../../cloud';
import type { TextKey } from '../../../JSON';
import type { WorksAction } from '../../../page_parts';
import type { SharedItem } from '../../../store';
import type { SharedKind } from '../works/shared_work';

/** Which of the shared works are asked for. */
export type SubList = 'new' | 'hot' | 'myLike' | 'myShare';

/** What a list of shared works does in its own way. An object that stays the same while the list is shown. */
export interface ShareListKind {
  /** Works of another kind have no picture here. */
  shown: SharedKind;
  pageSize: number;
  labels: Record<SubList, TextKey>;
  belongs: (work: BitImage) => boolean;
  /** Only works for the current model are of use. */
  isForModel?: true;
  /** The column with the pictures; none for works without. */
  previewTitle?: TextKey;
  nameTitle: TextKey;
  descriptionTitle: TextKey;
  hasSizes?: true;
  /** Of each work that is not the user's own. Without a menu, a column has a button to download it. */
  menu?: readonly WorksAction[];
  write?: (item: SharedItem) => Promise<void>;
  /** Opens one of the user's own shares in its editor. */
  edit?: (md5: string) => void;
}
