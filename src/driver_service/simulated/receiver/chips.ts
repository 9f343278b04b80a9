import { getSupportDevById } from '../../../catalogue';

/** The two chips of receivers tell versions in their own ways, and fill their screens in different directions. */
export function hasCh585(modelId: number): boolean {
  const name = getSupportDevById(modelId)?.name ?? '';
  return name === 'commonDgCh585' || name.includes('_vq660');
}
