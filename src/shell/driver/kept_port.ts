import type { ChildProcess } from 'node:child_process';
import { createServer, type Server } from 'node:net';

/** A server in the hands of another process, which takes no calls by that. */
interface SharedSocket {
  fd: number;
  close(): void;
}

/**
 * A browser sends a call again when its connection breaks. Where the driver service was killed, any user of this computer
 * could listen by then. So its port is never free: the service shares its socket with this program, which refuses all
 * calls there until the next service listens at the same one.
 */
export class KeptPort {
  private refusal: Server | undefined;
  /** What the next service is to listen at; nothing while the port is free, or has a service. */
  fd: number | undefined;

  follow(service: ChildProcess): void {
    let socket: SharedSocket | undefined;
    service.once('message', (_, shared) => {
      socket = shared as unknown as SharedSocket | undefined;
      this.letGo();
    });
    service.once('exit', (code) => {
      // Whoever ends a service in order may want the port.
      if (code === 0) socket?.close();
      else if (socket) this.refuseCalls(socket);
    });
  }

  letGo(): void {
    this.refusal?.close();
    this.fd = undefined;
  }

  private refuseCalls(socket: SharedSocket): void {
    this.refusal = createServer((call) => call.destroy()).listen(socket);
    this.fd = socket.fd;
  }
}
