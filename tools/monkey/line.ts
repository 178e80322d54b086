// The line between page and server, which the monkey cuts now and then.
import type { createWire } from '../../server/testing/wire.ts';

/** How long after a line is mended requests may still fail that were under way. */
const aftershockMs = 15_000;

export const createLine = (wire: Awaited<ReturnType<typeof createWire>>, note: (action: string) => void) => {
  let mendAt: number | null = null;
  let shakenAt = 0;
  const mend = () => {
    if (mendAt === null) return;
    note('mend the line');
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
      note(`${way} the line`);
      wire[way]();
      mendAt ??= Date.now() + forMs;
    },
    /** A page that is loaded anew breaks off its requests. */
    shake() {
      shakenAt = Date.now();
    },
    /** Whether the line explains that a request fails. */
    isShaky: () => mendAt !== null || Date.now() < shakenAt + aftershockMs,
    close: () => wire.close(),
  };
};
