import type { DesktopHost, HostTray, TrayItem } from './host';

export type TrayLabels = [show: string, hide: string, exit: string];
export type TrayChoices = Record<'show' | 'hide' | 'exit', () => void>;

/** The tray icon with its menu. What the page says before there is one is not lost. */
export class TrayIcon {
  /** Until the page tells those of the user's language. */
  private labels: TrayLabels = ['显示', '隐藏', '退出'];
  private toolTip = '';
  private tray: HostTray | undefined;

  constructor(private readonly choices: TrayChoices) {}

  async create(host: DesktopHost, icon: string): Promise<void> {
    this.tray = await host.createTray(icon, this.choices.show);
    this.setLabels(this.labels);
    if (this.toolTip) this.setToolTip(this.toolTip);
  }

  /** The user can reach a hidden window. */
  isInPlace = (): boolean => !!this.tray?.isInPlace();

  setLabels(labels: TrayLabels): void {
    this.labels = labels;
    const [show, hide, exit] = labels;
    const items: (TrayItem | undefined)[] = [
      { label: show, choose: this.choices.show },
      { label: hide, choose: this.choices.hide },
      undefined,
      { label: exit, choose: this.choices.exit },
    ];
    this.tray?.setMenu(items);
  }

  setToolTip(text: string): void {
    this.toolTip = text;
    this.tray?.setToolTip(text);
  }

  remove(): void {
    this.tray?.remove();
  }
}
