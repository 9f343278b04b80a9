import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

export default defineConfig({
  plugins: [react()],
  define: { 'import.meta.env.COMPANY': JSON.stringify(process.env['COMPANY'] ?? 'Lirma') },
  build: { outDir: 'dist/page', chunkSizeWarningLimit: 2000 },
  server: { host: '127.0.0.1', port: 3815 },
  preview: { host: '127.0.0.1', port: 3815 },
});
