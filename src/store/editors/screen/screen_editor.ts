/*
 * Builds the store's part for the screen editor: the drawing board, the state of its settings page
 * and the calls that send frames to the device. The page state holds plain fields beside getters
 * that ask the store at each read, so they follow the current device and the board. Frames go from
 * the board to the writing functions, which get the store as well.
 */
import type { AppStore } from '../../app_store_shape';
import { settable } from '../../settable';
import { DrawingBoard } from './drawing_board';
import { screenOfBoard } from './screen_memory';
import { createScreenWorks, type ScreenWorks } from './screen_works';
import { isTooSlowForPictures, writeAnimation, writeToScreen } from './write_to_screen';

export function createScreenSettingsPageState(store: AppStore) {
  // A function, not a value: the current device can change after this state was created.
  const screen = () => store.getCurrentDevice().deviceType.other?.screen;

  return settable({
    frameList: [] as string[],
    currentFrame: 1,
    get screenLayers(): string[] {
      return screen()?.layer ?? ['1', '2', '3', '4', '5'];
    },
    currentScreenLayer: 0,
    /** The saved work being edited. */
    get currentItemId(): string {
      // '0' stands for no saved work, while isEditing tests the board's id itself.
      return store.drawingBoard.editedWork ?? '0';
    },
    isRenamingTitle: false,
    get isEditing(): boolean {
      return store.drawingBoard.editedWork !== undefined;
    },
    newTitle: '',
    /** A device request whose end the page announces itself. The frame does so for all that there are. */
    eventType: null as string | null,
    get showSyncDateButton(): boolean {
      return !!screen()?.date;
    },
    get showSwitchLanguageButton(): boolean {
      return !!screen()?.canSwitchLanguage;
    },
    get showSwitchMenuButton(): boolean {
      return !!screen()?.canSwitchMenu;
    },
    get showSyncSystemInfoButton(): boolean {
      // Receivers take no figures, whatever their catalogue rows say.
      const isKeyboard = store.getCurrentDevice().deviceType.type === 'keyboard';
      return (
        isKeyboard && store.getPlatform() !== 'mac' && store.isUseIotSDK && !!screen()?.canSyncSystemInfo
      );
    },
  });
}

export interface ScreenEditor extends ScreenWorks {
  drawingBoard: DrawingBoard;
  createDrawingBoard(): DrawingBoard;
  /** The screen shows black and white only. */
  needGray: boolean;
  isCanvasLoaded: boolean;
  screenSettingsDemo: { count: number; mask: boolean; maskNoProgress: boolean };
  state_screenSettingsPage: ReturnType<typeof createScreenSettingsPageState>;
  createScreenSettingsPageState(): ReturnType<typeof createScreenSettingsPageState>;
  /** Gives the board the size of the current device's screen. */
  fitBoardToScreen(): void;
  readonly isTooSlowForPictures: boolean;
  /** Has the device show the current frame. */
  handleWritePicture(): void;
  /** Has the device show all frames. */
  handleWriteGif(): void;
}

export const createScreenEditor = (store: AppStore): ScreenEditor => ({
  drawingBoard: new DrawingBoard(store),
  // A new board has its own empty drawings; frames and undo steps stay with the old one.
  createDrawingBoard: () => new DrawingBoard(store),
  needGray: false,
  isCanvasLoaded: false,
  screenSettingsDemo: { count: 0, mask: false, maskNoProgress: false },
  state_screenSettingsPage: createScreenSettingsPageState(store),
  // Plain fields start afresh here, but the edited work is still read from the board.
  createScreenSettingsPageState: () => createScreenSettingsPageState(store),

  fitBoardToScreen() {
    const { deviceType, 屏幕设置: state } = store.getCurrentDevice();
    const screen = deviceType.other?.screen;
    // Without a screen the board keeps the size it had.
    if (!screen) return;
    const { w, h, size } = screen.size;
    Object.assign(state.屏幕尺寸, { w, h });
    // A side of 10 pixels or fewer gives cells of 14, even if the device names a size. Otherwise
    // that size counts, and without one the width decides: 160 wide gives 2, 240 gives 1.
    const pxSize = Math.min(w, h) <= 10 ? 14 : (size ?? (w > 200 ? 1 : 2));
    // Changes the board's size object in place; pxSize comes last, so it wins over a field of that
    // name.
    Object.assign(store.drawingBoard.drawBoardSize, { ...screenOfBoard(screen), pxSize });
  },
  get isTooSlowForPictures() {
    return isTooSlowForPictures(store);
  },
  handleWritePicture() {
    const { totalFrames, currentIndex } = store.drawingBoard;
    // A list of one frame, or an empty one if the index lies past the end.
    writeToScreen(store, totalFrames.slice(currentIndex, currentIndex + 1));
  },
  handleWriteGif: () => writeAnimation(store),
  ...createScreenWorks(store),
});
