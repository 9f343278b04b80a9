import type { BitImage } from '../../../cloud';

const underWay = new Set<string>();

/** A second press during the first would count twice. */
export async function oncePerWork(
  action: 'download' | 'rate' | 'delete',
  { id }: Pick<BitImage, 'id'>,
  ask: () => Promise<void>,
): Promise<void> {
  const press = `${action} ${id}`;
  if (underWay.has(press)) return;
  underWay.add(press);
  await ask().finally(() => underWay.delete(press));
}
