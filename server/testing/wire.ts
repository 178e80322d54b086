import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { wait } from '../../src/base/wait.ts';

/** A network between a client and the server that a test can slow down and cut. */
export const createWire = async (serverPort: number) => {
  const sockets = new Set<Socket>();
  let whole = true;
  let silent = false;
  let oneWayMs = () => 0;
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
      from.setNoDelay();
      // Whatever its delay, nothing overtakes what was sent before it.
      let under = Promise.resolve();
      const carry = (arrive: () => void) => {
        if (silent) return;
        const delayMs = oneWayMs();
        const way = delayMs > 0 ? wait(delayMs) : undefined;
        under = under.then(() => way).then(arrive);
      };
      from.on('data', bytes => carry(() => to.write(bytes)));
      from.on('close', () => carry(() => to.destroySoon()));
    }
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    /** From now on the way there and back takes so long, give or take a fifth. */
    delay(roundTripMs: number) {
      oneWayMs = () => (roundTripMs / 2) * (0.8 + 0.4 * Math.random());
    },
    /** Every connection breaks, and none comes through until it is mended. */
    cut() {
      whole = false;
      for (const socket of sockets) socket.destroy();
    },
    /** Nothing gets through, and nobody is told. */
    hush() {
      silent = true;
    },
    /** Nobody reads what is sent, and every line stays open. */
    choke() {
      for (const socket of sockets) socket.pause();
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
