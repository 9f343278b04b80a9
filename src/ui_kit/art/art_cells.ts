import { ArtCell, liveArtCells } from './art_cell';
import type { ArtDescriptor, ArtTable } from './art_descriptor';
import { getArtTemplate } from './art_template';

export type ArtBuilder<State extends string = string> = (container: Element) => ArtCell<object, State>;
export type ArtBuilderTable = Record<string, ArtBuilder>;

const artCellsByContainer = new WeakMap<Element, ArtCell>();

/** The container's cell of this sprite. One container may hold several keyboards or special-key sheets. */
export function getArtCell(container: Element, descriptor: ArtDescriptor, key: string): ArtCell {
  const severalInOne = key.startsWith('Keyboard') || key.includes('特殊按键');
  const present = artCellsByContainer.get(container);
  if (present && !severalInOne) return present;
  const cell = new ArtCell(getArtTemplate(descriptor, key).cloneNode, descriptor, container);
  artCellsByContainer.set(container, cell);
  liveArtCells.add(cell);
  return cell;
}

/** Takes the container's cell apart, so that a widget built there again gets a fresh one. */
export function releaseArtCell(container: Element) {
  artCellsByContainer.get(container)?.dispose();
  artCellsByContainer.delete(container);
}

const builderTables = new WeakMap<ArtTable, ArtBuilderTable>();

/** One builder for each sprite of the table, the same ones at every call: callers tell sprites apart by them. */
export function artCellFactory<Table extends ArtTable>(
  artTable: Table,
): { [Name in keyof Table]: ArtBuilder<Table[Name] extends ArtDescriptor<infer State> ? State : string> } {
  let builders = builderTables.get(artTable);
  if (!builders) {
    builders = mapValues(artTable as ArtTable, (descriptor, name): ArtBuilder => {
      return (container) => getArtCell(container, descriptor, name);
    });
    builderTables.set(artTable, builders);
  }
  return builders as never;
}

export function mapValues<Value, Result>(
  record: Record<string, Value>,
  fn: (value: Value, name: string) => Result,
): Record<string, Result> {
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, fn(value, name)]));
}

/** The entries whose name begins with the prefix, named without it. */
export function pickByPrefix<Table extends object, Prefix extends string>(
  table: Table,
  prefix: Prefix,
): { [Name in keyof Table as Name extends `${Prefix}${infer Rest}` ? Rest : never]: Table[Name] } {
  const picked = Object.entries(table)
    .filter(([name]) => name.startsWith(prefix))
    .map(([name, value]) => [name.slice(prefix.length), value]);
  return Object.fromEntries(picked) as never;
}
