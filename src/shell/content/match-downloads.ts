import { createCleanups } from '../../base/cleanups.ts';
import { createSignal } from '../../base/signal.ts';
import {
  ensurePacks,
  onPackReady,
  protectPacks,
  setDownloadsPaused,
  setKicking,
} from '../../net/content/assets.ts';
import type { PauseMode } from '../../net/content/downloads/settings.ts';
import type { MatchLink } from '../../net/match/link.ts';
import type { MatchWelcome } from '../../rules/match/messages.ts';

const screensBeforeMatch = ['pairing', 'stadium-enter', 'watch'];
const kickBegins = ['runUp', 'shot'];
const kickEnds = ['roundStart', 'resume', 'roundResult'];
/** After these messages the players kick, so nothing may be downloaded. */
const inPlayFrom = ['roundStart', 'resume', 'runUp', 'shot'];

export const pauseModeFor = (screen: string | null, links: { open: number; inPlay: number }): PauseMode => {
  if (screen === 'match') return links.open === 0 || links.inPlay > 0 ? 'all' : 'non-match';
  return links.open > 0 || screensBeforeMatch.includes(screen ?? '') ? 'non-match' : 'none';
};

/** Downloads a match's packs before it begins, and stops all downloads during its kicks. */
export const createMatchContent = (currentScreen: () => string | null) => {
  const open = new Set<MatchLink>();
  const inPlay = new Set<MatchLink>();
  const packsChanged = createSignal();
  let packs: string[] = [];

  const setPause = () =>
    setDownloadsPaused(pauseModeFor(currentScreen(), { open: open.size, inPlay: inPlay.size }));

  const setPacks = (next: string[]) => {
    packs = [...new Set(next)];
    protectPacks('match', packs);
    packsChanged.tell();
  };

  const follow = (link: MatchLink) => {
    const cleanups = createCleanups();
    open.add(link);
    setPause();
    cleanups.add(() => {
      open.delete(link);
      inPlay.delete(link);
      setKicking(false);
      setPacks([]);
      setPause();
    });

    const prepare = async ({ packs: needed = [] }: Pick<MatchWelcome, 'packs'>) => {
      setPacks(needed);
      setPause();
      await ensurePacks(packs, { priority: 'match' });
      if (!cleanups.done && link.state !== 'closed') link.send('assetsReady');
    };

    cleanups.add(
      link.onAny((kind, message) => {
        if (cleanups.done) return;
        if (kind === 'welcome') void prepare(message as MatchWelcome);
        if (inPlayFrom.includes(kind)) inPlay.add(link);
        if (kickBegins.includes(kind)) setKicking(true);
        if (kickEnds.includes(kind)) setKicking(false);
        if (kickBegins.includes(kind) || kickEnds.includes(kind)) setPause();
        if (kind === 'matchEnd') cleanups.run();
      }),
      link.onLink(state => {
        if (state !== 'open') setKicking(false);
        if (state === 'closed') cleanups.run();
      }),
    );
  };

  return {
    setPause,
    get packs() {
      return packs;
    },
    /** Adds packs that the server names later. */
    addPacks: (more: string[]) => setPacks([...packs, ...more]),
    onPacks: packsChanged.on,
    onPackReady: (listener: (pack: string) => void) =>
      onPackReady(pack => {
        if (packs.includes(pack)) listener(pack);
      }),
    follow,
  };
};

export type MatchContent = ReturnType<typeof createMatchContent>;
