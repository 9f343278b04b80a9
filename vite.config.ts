import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';

export default defineConfig({
  plugins: [react(), companyFolders()],
  define: { 'import.meta.env.COMPANY': JSON.stringify(process.env['COMPANY'] ?? 'Lirma') },
  build: { outDir: 'dist/page', chunkSizeWarningLimit: 2000 },
  server: { host: '127.0.0.1', port: 3815 },
  preview: { host: '127.0.0.1', port: 3815 },
});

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
