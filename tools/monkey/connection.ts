// The connection between page and server, which the monkey cuts now and then.
import type { createWire } from '../../server/testing/wire.ts';

/** How long after a connection is mended requests may still fail that were under way. */
const aftershockMs = 15_000;

export const createConnection = (
  wire: Awaited<ReturnType<typeof createWire>>,
  note: (action: string) => void,
) => {
  let mendAt: number | null = null;
  let shakenAt = 0;
  const mend = () => {
    if (mendAt === null) return;
    note('mend the connection');
    wire.mend();
    [mendAt, shakenAt] = [null, Date.now()];
  };
  return {
    origin: wire.origin,
    mend,
    mendInTime() {
      if (mendAt !== null && Date.now() > mendAt) mend();
    },
    /** `hush` lets nothing through, and tells nobody. */
    cut(way: 'cut' | 'hush', forMs: number) {
      note(`${way} the connection`);
      wire[way]();
      mendAt ??= Date.now() + forMs;
    },
    /** A page that is loaded anew breaks off its requests. */
    shake() {
      shakenAt = Date.now();
    },
    /** Whether the connection explains that a request fails. */
    isShaky: () => mendAt !== null || Date.now() < shakenAt + aftershockMs,
    close: () => wire.close(),
  };
};
