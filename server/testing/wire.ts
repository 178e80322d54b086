import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { wait } from '../../src/base/wait.ts';

/** Breaks one connection when the server says this word. It ends then, or goes silent without telling anybody. */
type Snag = { word: string; isHeard?: boolean; isSilent?: boolean };

/** A network between a client and the server that a test can slow down and cut. */
export const createWire = async (serverPort: number) => {
  const sockets = new Set<Socket>();
  let whole = true;
  let silent = false;
  let oneWayMs = () => 0;
  let snag: Snag | null = null;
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
    let dead = false;
    const snap = ({ isSilent }: Snag) => {
      snag = null;
      dead = isSilent === true;
      if (!dead) far.destroy();
    };
    for (const [from, to] of [
      [near, far],
      [far, near],
    ]) {
      keep(from);
      from.setNoDelay();
      // Whatever its delay, nothing overtakes what was sent before it.
      let under = Promise.resolve();
      const carry = (arrive: () => void) => {
        if (silent || dead) return;
        const delayMs = oneWayMs();
        const way = delayMs > 0 ? wait(delayMs) : undefined;
        under = under.then(() => way).then(arrive);
      };
      from.on('data', bytes => {
        const met = from === far && snag && bytes.includes(snag.word) ? snag : null;
        if (!met || met.isHeard) carry(() => to.write(bytes));
        if (met) snap(met);
      });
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
    /** The next connection on which the server says this word breaks just before that is heard, or just after. */
    breakAt(next: Snag) {
      snag = next;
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
