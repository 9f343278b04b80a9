/**
 * Stands between the desktop program and its browser, and lets a test ask the browser as well, over a socket in
 * the test's own folder. Nothing in the program has to be open for that.
 */
import { spawn } from 'node:child_process';
import { rmSync } from 'node:fs';
import { createServer, Socket } from 'node:net';

const testIds = 1_000_000_000;
const { REAL_CHROMIUM, TEST_SOCKET } = process.env;

const shell = { in: new Socket({ fd: 3 }), out: new Socket({ fd: 4 }) };
// As the browsers of all other tests: in a container there may be no right to a sandbox, and little shared memory.
const everywhere = ['--no-sandbox', '--disable-dev-shm-usage'];
const browser = spawn(REAL_CHROMIUM, [...everywhere, ...process.argv.slice(2)], {
  stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
});
const [, , , toBrowser, fromBrowser] = browser.stdio;
browser.once('exit', (code) => process.exit(code ?? 1));
for (const pipe of [shell.in, shell.out, toBrowser, fromBrowser]) pipe.on('error', () => {});

let test;
// The program may have been killed before, and its browser with it.
rmSync(TEST_SOCKET, { force: true });
createServer((socket) => {
  test = socket;
  socket.on('error', () => {});
  eachMessage(socket, (message) => send(toBrowser, { ...message, id: message.id + testIds }));
}).listen(TEST_SOCKET);

eachMessage(shell.in, (message) => send(toBrowser, message));
shell.in.once('close', () => toBrowser.end());
eachMessage(fromBrowser, (message) => {
  if (message.id >= testIds) send(test, { ...message, id: message.id - testIds });
  else send(shell.out, message);
});

function eachMessage(stream, take) {
  let unread = '';
  stream.setEncoding('utf8');
  stream.on('data', (piece) => {
    const texts = (unread + piece).split('\0');
    unread = texts.pop();
    for (const text of texts) take(JSON.parse(text));
  });
}

function send(stream, message) {
  stream.write(`${JSON.stringify(message)}\0`);
}
