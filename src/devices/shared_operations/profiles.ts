import { askForSetting, packet, type Speaks, sendSetting } from './packets';
import { nothingWritten, type WrittenMagnetism } from './written_magnetism';

/** The magnetic lists that were written belong to the profile that the keyboard works on. */
interface HasProfiles {
  /** The profile that the keyboard was last seen or set to work on. */
  lastKnownProfile?: number;
  上一笔的磁轴数据: Partial<WrittenMagnetism>;
  /** Keyboards that number all their layers count the profiles in steps. */
  readonly profileStep: number;
}

export async function setCurrentProfile(
  keyboard: Speaks<'SET_PROFILE'> & HasProfiles,
  profile: number,
): Promise<boolean> {
  keyboard.上一笔的磁轴数据 = nothingWritten();
  const number = profile * keyboard.profileStep;
  const isTaken = await sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_PROFILE, number], 8));
  if (isTaken) keyboard.lastKnownProfile = profile;
  return isTaken;
}

export async function getCurrentProfile(
  keyboard: Speaks<'GET_PROFILE'> & HasProfiles,
): Promise<number | undefined> {
  const number = (await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_PROFILE])))?.[1];
  if (number === undefined) return undefined;
  const profile = Math.floor(number / keyboard.profileStep);
  const isOther = profile !== (keyboard.lastKnownProfile ?? profile);
  if (isOther) keyboard.上一笔的磁轴数据 = nothingWritten();
  keyboard.lastKnownProfile = profile;
  return profile;
}
