const swc = require('@swc/core');

// The cruiser reads every file as plain TypeScript; those with components hold JSX as well.
const { parseFileSync } = swc;
swc.parseFileSync = (path, options) => parseFileSync(path, { ...options, tsx: path.endsWith('.tsx') });

/**
 * The rooms of src/ from the bottom up. A room may import from rooms above it in this list only,
 * and only through their door (index.ts). Rooms on one line do not import each other.
 */
const floors = [
  ['common'],
  ['keys', 'JSON', 'pictures'],
  ['catalogue'],
  ['driver_link'],
  ['cloud'],
  ['devices'],
  ['store'],
  ['sync'],
  ['ui_kit'],
  ['figma组件_Keybord_unsafe'],
  ['page_parts'],
  ['pages/keyboard', 'pages/editors', 'pages/mouse', 'pages/account', 'pages/community', 'ai_panel'],
  ['app', 'legacy'],
];
const processes = ['driver_service', 'shell', 'cloud_server'];

/** What the page shares with the other processes: plain data and a contract, with no import of their own. */
const sharedData = '^src/(catalogue/hid_filters|app/shell/desktop_shell|app/updates/versions)\\.ts$';
/** Simulated devices know the models by the data that the page has of them, and share no code with its protocols. */
const modelData = '^src/(catalogue/index|devices/models/(board|mice))\\.ts$';

const simulated = '^src/driver_service/simulated/';

const inRooms = (rooms) => `^src/(${rooms.join('|')})/`;
const rooms = floors.flat();

const directionRules = floors.flatMap((floor, level) =>
  floor.map((room) => ({
    name: `direction-of-${room}`,
    severity: 'error',
    comment: `${room} must not import a room of its own floor or a higher one`,
    from: { path: `^src/${room}/` },
    to: {
      path: inRooms(
        floors
          .slice(level)
          .flat()
          .filter((other) => other !== room)
          .concat(processes),
      ),
    },
  })),
);

/** The folders of the keys' own room, in the order in which they can be read. */
const foldersOfKeys = ['layer', 'reading', 'showing', 'writing', 'taking_back', 'steps'];
const keyRules = foldersOfKeys.map((folder, place) => ({
  name: `order-of-keys-${folder}`,
  severity: 'error',
  comment: `${folder} of src/sync/key_mapping stands on the folders before it alone`,
  from: { path: `^src/sync/key_mapping/${folder}/` },
  to: {
    path: `^src/sync/key_mapping/(${[...foldersOfKeys.slice(place + 1), 'key_mapping_syncer'].join('|')})`,
  },
}));

const doorRules = rooms.concat(processes).map((room) => ({
  name: `door-of-${room}`,
  severity: 'error',
  comment: `${room} is entered through its index.ts alone`,
  from: { path: '^src/', pathNot: [`^src/${room}/`, inRooms(processes)] },
  to: { path: `^src/${room}/`, pathNot: `^src/${room}/index\\.tsx?$` },
}));

module.exports = {
  forbidden: [
    {
      name: 'room-not-listed-in-dependency-cruiser-cjs',
      severity: 'error',
      comment: 'nothing would be checked in a room that is not on the list',
      from: { path: '^src/', pathNot: inRooms(rooms.concat(processes)) },
      to: {},
    },
    { name: 'no-cycles', severity: 'error', from: {}, to: { circular: true } },
    {
      name: 'processes-stand-alone',
      severity: 'error',
      comment: 'the driver service and the shell share no code with the page',
      from: { path: inRooms(processes), pathNot: simulated },
      to: { path: inRooms(rooms), pathNot: sharedData },
    },
    {
      name: 'simulated-devices-stand-alone',
      severity: 'error',
      comment: 'a simulated firmware is a reading of its own, so that it checks the protocol classes',
      from: { path: simulated },
      to: { path: inRooms(rooms), pathNot: modelData },
    },
    {
      name: 'kit-knows-no-store',
      severity: 'error',
      comment: 'showPage hands the widgets what they need of it; only the gallery stands in for the program',
      from: { path: '^src/ui_kit/', pathNot: '^src/ui_kit/gallery/' },
      to: { path: inRooms(['devices', 'store', 'sync']) },
    },
    ...directionRules,
    ...doorRules,
    ...keyRules,
  ],
  options: {
    parser: 'swc',
    // The type of the store follows from its parts, and they know it by that type alone: no cycle of running code.
    doNotFollow: { path: ['node_modules', '^src/store/app_store_shape\\.ts$'] },
    exclude: { path: '\\.test\\.tsx?$' },
    tsPreCompilationDeps: false,
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
  },
};
