import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { chmod, writeFile } from 'node:fs/promises';
import { create, toBinary } from '@bufbuild/protobuf';
import { VersionSchema } from '../../driver_service/gen/driver_pb';

export interface PlayedService {
  port: number;
  /** Without one it takes calls and never answers. */
  version?: string;
  /** what the system's list of processes says */
  title?: string;
}

/** Writes a small program that plays a driver service: all it can do is tell its version. */
export async function writeService(path: string, played: PlayedService): Promise<void> {
  const { port, version, title = 'iot_driver' } = played;
  const body =
    version && Buffer.concat([frame(0, versionMessage(version)), frame(0x80, 'grpc-status: 0\r\n')]);
  const answer = body
    ? `response.writeHead(200, { 'Content-Type': 'application/grpc-web+proto' })
         .end(Buffer.from('${body.toString('base64')}', 'base64'))`
    : '';
  const script = `#!${process.execPath}
    process.title = '${title}';
    require('node:http').createServer((request, response) => { ${answer} }).listen(${port}, '127.0.0.1', () => {
      if (process.connected) process.send('listening');
    });`;
  await writeFile(path, script);
  await chmod(path, 0o755);
}

/** Runs such a program as if another one had started it. */
export async function runService(path: string, played: PlayedService) {
  await writeService(path, played);
  const child = spawn(path, { stdio: ['ignore', 'ignore', 'inherit', 'ipc'] });
  await once(child, 'message');
  child.disconnect();
  return child;
}

const versionMessage = (baseVersion: string) =>
  toBinary(VersionSchema, create(VersionSchema, { baseVersion }));

function frame(flags: number, content: Uint8Array | string): Buffer {
  const bytes = Buffer.from(content as string);
  const head = Buffer.alloc(5);
  head[0] = flags;
  head.writeUInt32BE(bytes.length, 1);
  return Buffer.concat([head, bytes]);
}
