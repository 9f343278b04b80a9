import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import refresh from '@prefresh/vite';
import { type Connect, defineConfig, type Plugin, runnerImport } from 'vite';
import { endForeignWorker } from './src/shell/foreign_workers.ts';

const define = { 'import.meta.env.COMPANY': JSON.stringify(process.env['COMPANY'] ?? 'Lirma') };

/** A website could show the page unseen above its own, and have the user click there. */
const headers = { 'Content-Security-Policy': "frame-ancestors 'none'" };

export default defineConfig({
  plugins: [
    await refresh(),
    typeFaceNames(),
    companyFolders(),
    modelFiles(),
    boardFiles(),
    licences(),
    noForeignWorkers(),
    oneAddress(),
  ],
  define,
  // Preact under the name of React, as packages of others ask for it.
  oxc: { jsx: { runtime: 'automatic', importSource: 'react' } },
  build: {
    outDir: 'dist/page',
    license: { fileName: 'licences/packages.md' },
    chunkSizeWarningLimit: 2000,
    // Where one has failed, Safari never asks for that module again, not even when the page is loaded anew.
    modulePreload: false,
    // Of a type face only the pieces that a page needs are fetched.
    assetsInlineLimit: (file) => (file.endsWith('.woff2') ? false : undefined),
    // Advice for whoever writes plugins, not for whoever starts the program.
    rolldownOptions: {
      checks: { pluginTimings: false },
      // What every start needs comes in one piece; the galleries, which tests build beside it, begin by themselves.
      output: {
        codeSplitting: {
          groups: [{ name: 'start', tags: ['$initial'], test: /^(?!.*(\.html|main\.tsx|gallery|legacy))/ }],
        },
      },
    },
  },
  server: { host: '127.0.0.1', port: 3815, headers },
  preview: { host: '127.0.0.1', port: 3815, headers },
});

/**
 * Widgets and sprites know the type face by three names. It comes in a hundred subsets, and the browser fetches
 * those alone whose characters a page shows.
 */
function typeFaceNames(): Plugin {
  const faces = [
    { name: 'Source Han Sans SC', weights: '400 500' },
    { name: 'SourceHanSansSC-Regular-2', weights: '400' },
    { name: 'SourceHanSansSC-Medium-2', weights: '500' },
  ];
  return {
    name: 'type-face-names',
    enforce: 'pre',
    transform(css, id) {
      if (!/noto-sans-\w+\/index\.css(?!\?url)/.test(id)) return undefined;
      const partOf = id.endsWith('?common') ? partForEveryone : partForAsia;
      const rules = css
        .split(/(?=\/\*)/)
        .map(partOf)
        .join('');
      const named = faces.map(({ name, weights }) =>
        rules
          .replaceAll(/'Noto Sans \w+ Variable'/g, `'${name}'`)
          .replaceAll('font-weight: 100 900', `font-weight: ${weights}`)
          .replaceAll('font-display: swap', 'font-display: block'),
      );
      return { code: named.join('\n'), map: null };
    },
  };
}

/**
 * Signs that texts in every language may hold, by the subset that has them: the wide brackets and the wide colon. The
 * two smallest subsets claim all letters of China and Japan, and all of Korea: the browser asks for them as soon as
 * such a letter is to be shown, and then `fonts.ts` fetches the rest. U+6C34 and the marks below U+3040 are missing, since
 * it measures them by itself.
 */
const signsForEveryone: Record<string, string> = {
  '[97]': 'U+2E80-2FFF,U+3040-6C33,U+6C35-A4CF,U+F900-FAFF',
  '[98]': 'U+1100-11FF,U+AC00-D7FF',
  '[118]': 'U+FF08-FF09',
  '[119]': 'U+FF1A',
};

/** What is there already must not come a second time: texts would vanish until it has. */
function partForAsia(rule: string): string {
  if (/latin|cyrillic|vietnamese|-sc-\[10[59]\]/.test(rule)) return '';
  const [ranges = ''] = /(?<=unicode-range:)[^;]+/.exec(rule) ?? [];
  const asian = ranges.split(',').filter(isAsian).join();
  return asian && rule.replace(ranges, asian);
}

/** These subsets claim accented letters as well, and would draw them as a letter with an accent beside it. */
function isAsian(range: string): boolean {
  const first = Number.parseInt(range.trim().slice('U+'.length), 16);
  return first >= 0x370 && (first < 0x1e00 || first > 0x1eff);
}

/** Letters of the West, the subsets with the arrows that keys have on them in every language, and the signs above. */
function partForEveryone(rule: string): string {
  if (/latin|cyrillic|vietnamese|\[10[59]\]/.test(rule)) return rule;
  const signs = signsForEveryone[/\[\d+\]/.exec(rule)?.[0] ?? ''];
  return signs ? rule.replace(/unicode-range:[^;]+/, `unicode-range: ${signs}`) : '';
}

/** The page shows the pictures of the brand whose device is attached, so the build carries them all. */
function companyFolders(): Plugin {
  return {
    name: 'company-folders',
    apply: 'build',
    generateBundle() {
      const folder = join(import.meta.dirname, 'company');
      const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
      for (const file of files.filter((name) => name.endsWith('.png'))) {
        const fileName = `company/${file.replaceAll('\\', '/')}`;
        this.emitFile({ type: 'asset', fileName, source: readFileSync(join(folder, file)) });
      }
    },
  };
}

/** A page needs the rows of the attached models alone: built, it knows all the ids, and asks for a row by its id. */
function modelFiles(): Plugin {
  const files = new Map<number, string>();
  return {
    name: 'model-files',
    apply: 'build',
    async buildStart() {
      const door = join(import.meta.dirname, 'src/catalogue/index.ts');
      const settings = { configFile: false, define } as const;
      const { module } = await runnerImport<typeof import('./src/catalogue')>(door, settings);
      // The first row with an id counts.
      for (const row of module.modelRows.toReversed()) files.set(row.id, module.writeRow(row));
    },
    load: {
      filter: { id: /\/catalogue\/device_catalogue\.ts$/ },
      handler: () => `export const deviceCatalogue = [${[...files.keys()]}].map((id) => ({ id }));`,
    },
    generateBundle() {
      for (const [id, source] of files)
        this.emitFile({ type: 'asset', fileName: `models/${id}.json`, source });
    },
  };
}

/** Each keyboard needs one of hundreds of small files, so a built page asks for it by name. */
function boardFiles(): Plugin {
  const folder = join(import.meta.dirname, 'src/devices/models/boards');
  return {
    name: 'board-files',
    apply: 'build',
    load: {
      filter: { id: /\/devices\/models\/read_board_file\.ts$/ },
      handler: () => `export async function readBoardFile(board) {
        const answer = await fetch(\`boards/\${board}.json\`);
        if (!answer.ok) throw new Error(\`The data of the board \${board} cannot be had.\`);
        return answer.json();
      }`,
    },
    generateBundle() {
      for (const file of readdirSync(folder))
        this.emitFile({
          type: 'asset',
          fileName: `boards/${file}`,
          source: JSON.stringify(JSON.parse(readFileSync(join(folder, file), 'utf8'))),
        });
    },
  };
}

/** What others have made may be passed on together with their texts only. Vite adds those of the bundled packages. */
function licences(): Plugin {
  const texts = {
    'pictograms.txt': 'src/ui_kit/art/tabler_icons_license.txt',
    'chinese_characters.txt': 'node_modules/opencc-js/THIRD_PARTY_LICENSES.md',
  };
  return {
    name: 'licences',
    apply: 'build',
    generateBundle() {
      for (const [name, path] of Object.entries(texts)) {
        const source = readFileSync(join(import.meta.dirname, path));
        this.emitFile({ type: 'asset', fileName: `licences/${name}`, source });
      }
    },
  };
}

/** No service worker may be sent on to another address, as pages are. */
function noForeignWorkers(): Plugin {
  const answer: Connect.NextHandleFunction = (request, response, next) =>
    endForeignWorker(request, response) || next();
  return {
    name: 'no-foreign-workers',
    configureServer: ({ middlewares }) => void middlewares.use(answer),
    configurePreviewServer: ({ middlewares }) => void middlewares.use(answer),
  };
}

/** The page keeps its settings by its address, so whoever opens it by the computer's other name is sent on. */
function oneAddress(): Plugin {
  const sendOn: Connect.NextHandleFunction = (request, response, next) => {
    const [, port] = /^localhost(:\d+)?$/i.exec(request.headers.host ?? '') ?? [];
    if (port === undefined) return next();
    response.writeHead(302, { Location: `http://127.0.0.1${port}${request.url}` }).end();
  };
  return {
    name: 'one-address',
    configureServer: ({ middlewares }) => void middlewares.use(sendOn),
    configurePreviewServer: ({ middlewares }) => void middlewares.use(sendOn),
  };
}
