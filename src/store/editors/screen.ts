import type { AppStore } from '../app_store_shape';

/** The picture or animation for the small screen of a device, as the page draws it. */
export const createDrawingBoard = () => ({
  /** Screen size in pixels; a drawn square, and the gap beside it, in canvas pixels; memory in MiB. */
  drawBoardSize: { kbW: 160, kbH: 80, pxSize: 2, space: 1, isCircle: false, rgb: '16', memorySize: 7 },
  pen: { size: 0, color: 0xffffff },
  canvas: null as HTMLCanvasElement | null,
  ctx: null as CanvasRenderingContext2D | null,
  screenMenu: { menu: false, time: 1 },
  /** ms */
  frameDelay: 50,
  currentIndex: 0,
  /** PNG data URLs. */
  totalFrames: [] as string[],
  undoList: [] as { frameIndex: number; data: ImageData }[],
  redoList: [] as { frameIndex: number; data: ImageData }[],
});

export function createScreenSettingsPageState(store: AppStore) {
  const screen = () => store.getCurrentDevice().deviceType.other?.screen;

  return {
    frameList: [] as string[],
    currentFrame: 1,
    get screenLayers(): string[] {
      return screen()?.layer ?? ['1', '2', '3', '4', '5'];
    },
    currentScreenLayer: 0,
    /** The saved work being edited. */
    currentItemId: '0',
    isRenamingTitle: false,
    isEditing: false,
    newTitle: '',
    /** The device request whose end the page still has to announce. */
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
      return store.getPlatform() !== 'mac' && store.isUseIotSDK && !!screen()?.canSyncSystemInfo;
    },
  };
}

export interface ScreenEditor {
  drawingBoard: ReturnType<typeof createDrawingBoard>;
  createDrawingBoard: typeof createDrawingBoard;
  /** The screen shows black and white only. */
  needGray: boolean;
  isCanvasLoaded: boolean;
  screenSettingsDemo: { count: number; mask: boolean; maskNoProgress: boolean };
  state_screenSettingsPage: ReturnType<typeof createScreenSettingsPageState>;
  createScreenSettingsPageState(): ReturnType<typeof createScreenSettingsPageState>;
}

declare module '../app_store_shape' {
  interface AppStore extends ScreenEditor {}
}

export const createScreenEditor = (store: AppStore): ScreenEditor => ({
  drawingBoard: createDrawingBoard(),
  createDrawingBoard,
  needGray: false,
  isCanvasLoaded: false,
  screenSettingsDemo: { count: 0, mask: false, maskNoProgress: false },
  state_screenSettingsPage: createScreenSettingsPageState(store),
  createScreenSettingsPageState: () => createScreenSettingsPageState(store),
});
