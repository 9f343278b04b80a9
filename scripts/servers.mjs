/** The program's own servers, each in a process of its own. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createConnection } from 'node:net';
import { join } from 'node:path';
import { giveUp, root } from './prepare.mjs';

export const cloudPort = 3816;

export function isTaken(port) {
  return new Promise((resolve) => {
    const socket = createConnection({ host: '127.0.0.1', port });
    socket.once('connect', () => resolve(true) || socket.destroy());
    socket.once('error', () => resolve(false));
  });
}

/** It ends with this process, however that ends: it notices when the channel between them closes. */
export function startServer(name, program, options = []) {
  const child = spawn(process.execPath, ['--import', 'tsx', join(root, program), ...options], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  const tooLate = () => giveUp(`${name} does not answer: read what it says above, then start again.`);
  const timer = setTimeout(tooLate, 30_000);
  return { name, child, isReady: once(child, 'message').then(() => clearTimeout(timer)) };
}

export const startCloud = () => startServer('The cloud server', 'src/cloud_server/main.ts');

/** The page is built with the addresses of that cloud. */
export const loadCloudAddresses = () => process.loadEnvFile(join(root, '.env.test'));
