import type { MessageBus } from '@homebridge/dbus-native';
import type { TrayItem } from '../host';

export const MENU_PATH = '/MenuBar';
const interfaceName = 'com.canonical.dbusmenu';

type Properties = [name: string, value: [type: string, value: unknown]][];
type Layout = [id: number, properties: Properties, children: [type: string, layout: Layout][]];

/** Offers a menu in the form in which desktops read the menus of tray icons. Gives what sets its items. */
export function offerMenu(bus: MessageBus): (items: (TrayItem | undefined)[]) => void {
  let items: (TrayItem | undefined)[] = [];
  let revision = 1;

  /** The menu itself is 0, its items count from 1. */
  const properties = (id: number): Properties => {
    if (id === 0) return [['children-display', ['s', 'submenu']]];
    const item = items[id - 1];
    return item ? [['label', ['s', item.label.replaceAll('_', '__')]]] : [['type', ['s', 'separator']]];
  };
  const layout = (id: number): Layout => [
    id,
    properties(id),
    id === 0 ? items.map((_, position) => ['(ia{sv}av)', layout(position + 1)]) : [],
  ];
  const choose = (id: number, event: string) => {
    if (event === 'clicked') items[id - 1]?.choose();
  };

  const menu = {
    Version: 3,
    TextDirection: 'ltr',
    Status: 'normal',
    IconThemePath: [],
    GetLayout: (parent: number) => [revision, layout(parent)],
    GetGroupProperties: (ids: number[]) =>
      (ids.length > 0 ? ids : items.map((_, position) => position + 1)).map((id) => [id, properties(id)]),
    GetProperty: (id: number, name: string) =>
      properties(id).find(([key]) => key === name)?.[1] ?? new Error(`There is no ${name}`),
    Event: (id: number, event: string) => choose(id, event),
    EventGroup(events: [id: number, event: string][]) {
      for (const [id, event] of events) choose(id, event);
      return [];
    },
    AboutToShow: () => false,
    AboutToShowGroup: () => [[], []],
  };
  bus.exportInterface(menu, MENU_PATH, {
    name: interfaceName,
    methods: {
      GetLayout: ['iias', 'u(ia{sv}av)'],
      GetGroupProperties: ['aias', 'a(ia{sv})'],
      GetProperty: ['is', 'v'],
      Event: ['isvu', ''],
      EventGroup: ['a(isvu)', 'ai'],
      AboutToShow: ['i', 'b'],
      AboutToShowGroup: ['ai', 'aiai'],
    },
    signals: { LayoutUpdated: ['ui'], ItemsPropertiesUpdated: ['a(ia{sv})a(ias)'] },
    properties: { Version: 'u', TextDirection: 's', Status: 's', IconThemePath: 'as' },
  });

  return (newItems) => {
    items = newItems;
    revision += 1;
    bus.sendSignal(MENU_PATH, interfaceName, 'LayoutUpdated', 'ui', [revision, 0]);
  };
}
