import type { ArtDescriptor } from './art_descriptor';
import { domHelper, setStyle } from './dom_helper';

type ArtElement = HTMLElement | SVGElement;
// biome-ignore lint/suspicious/noExplicitAny: each widget knows the names and kinds of the parts that it drew
type Parts = any;

export interface ArtStateRecord<Ext = object> {
  /** the state's picture or box; nothing when the markup lacks it */
  root?: ArtElement;
  /** part name -> element */
  id: Parts;
  /** what the widget hung on the state with `map` */
  ext: Ext;
}

/** Every cell that was built and not disposed. */
export const liveArtCells = new Set<ArtCell>();

/** A live copy of a sprite in its container. It shows one state at a time. */
export class ArtCell<Ext = object, State extends string = string> {
  arr: ArtStateRecord[] = [];
  root?: ArtElement;
  status = {} as Record<State, ArtStateRecord<Ext>>;
  mutationObserver?: MutationObserver;
  help?: { [Name in State]: Name };
  private face?: ArtElement;

  dispose() {
    liveArtCells.delete(this as ArtCell);
    this.arr.length = 0;
    for (const record of Object.values<ArtStateRecord<Ext>>(this.status))
      for (const part of Object.keys(record.id)) delete record.id[part];
    this.root?.remove();
    this.mutationObserver?.disconnect();
    this.mutationObserver = undefined;
  }

  constructor(
    cloneNode: () => Element | undefined,
    descriptor: ArtDescriptor<State>,
    container?: Element | null,
  ) {
    const root = cloneNode() as ArtElement | undefined;
    this.root = root;
    if (descriptor.type === 'svg')
      for (const shape of root?.querySelectorAll<SVGElement>('text, path') ?? [])
        shape.style.pointerEvents = 'none';
    for (const [state, parts] of Object.entries(descriptor.id) as [State, object][]) {
      const tag = descriptor.type === 'svg' ? 'svg' : 'div';
      const record: ArtStateRecord<Ext> = { root: findById(root, state, tag), id: {}, ext: {} as Ext };
      for (const part of Object.keys(parts)) {
        const element = findById(record.root, `#${part}`);
        if (element) record.id[part] = element;
      }
      this.status[state] = record;
    }
    this.arr = Object.values(this.status) as ArtStateRecord[];
    if (root) container?.append(root);
  }

  /** Gives every state what `fn` returns for it as its `ext`. */
  map<NewExt>(fn: (record: ArtStateRecord<Ext>) => NewExt): ArtCell<NewExt, State> {
    const mapped = this as unknown as ArtCell<NewExt, State>;
    mapped.status = Object.fromEntries(
      Object.entries<ArtStateRecord<Ext>>(this.status).map(([state, record]) => [
        state,
        { root: record.root, id: record.id, ext: fn(record) },
      ]),
    ) as Record<State, ArtStateRecord<NewExt>>;
    return mapped;
  }

  hideAll() {
    this.face = undefined;
    for (const { root } of this.arr) if (root) setStyle(root, 'display', 'none');
  }

  /** Shows the one state that `pick` names. Showing what already shows touches nothing. */
  show(pick: (help: { [Name in State]: Name }) => State): ArtStateRecord<Ext> | undefined {
    this.help ??= Object.fromEntries(Object.keys(this.status).map((state) => [state, state])) as {
      [Name in State]: Name;
    };
    const state = pick(this.help);
    const shown = Object.hasOwn(this.status, state) ? this.status[state] : undefined;
    if (shown?.root && shown.root === this.face) return shown;
    this.face = shown?.root;
    for (const { root } of this.arr) if (root && root !== this.face) setStyle(root, 'display', 'none');
    domHelper.show(this.face);
    return shown;
  }
}

/** Ids repeat all over the page and may start with "#", so they are sought below one element, by attribute. */
function findById(below: Element | undefined, id: string, tag = ''): ArtElement | undefined {
  return below?.querySelector<ArtElement>(`${tag}[id="${CSS.escape(id)}"]`) ?? undefined;
}
