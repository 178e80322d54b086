import { type AddressInfo, connect, createServer, type Socket } from 'node:net';

/** A network between a client and the server that a test can cut. */
export const createWire = async (serverPort: number) => {
  const sockets = new Set<Socket>();
  let whole = true;
  let silent = false;
  const keep = (socket: Socket) => {
    sockets.add(socket);
    socket.on('close', () => sockets.delete(socket)).on('error', () => {});
  };
  const server = createServer(near => {
    if (!whole) {
      near.destroy();
      return;
    }
    const far = connect(serverPort, '127.0.0.1');
    for (const [from, to] of [
      [near, far],
      [far, near],
    ]) {
      keep(from);
      from.on('data', bytes => silent || to.write(bytes));
      from.on('close', () => silent || to.destroy());
    }
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    /** Every connection breaks, and none comes through until it is mended. */
    cut() {
      whole = false;
      for (const socket of sockets) socket.destroy();
    },
    /** Nothing gets through, and nobody is told. */
    hush() {
      silent = true;
    },
    mend() {
      for (const socket of silent ? sockets : []) socket.destroy();
      whole = true;
      silent = false;
    },
    close() {
      for (const socket of sockets) socket.destroy();
      server.close();
    },
  };
};
