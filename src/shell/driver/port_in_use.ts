import { connect } from 'node:net';

export function isPortInUse(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const socket = connect({ host: '127.0.0.1', port });
    const answer = (isInUse: boolean) => {
      socket.destroy();
      resolve(isInUse);
    };
    socket.once('connect', () => answer(true));
    socket.once('error', () => answer(false));
  });
}
