import type { Camera, Object3D, Scene, WebGLRenderer } from 'three';
import { contentEngine, ensurePacks, hasPack, protectPacks } from '../../net/content/assets.ts';
import { startContent } from '../../net/content/start.ts';
import { hub } from '../../net/hub.ts';
import { matchClient } from '../../net/match/client.ts';
import { kitCompanions } from '../../rules/items/ids.ts';
import type { LockerRecord } from '../../rules/items/locker.ts';
import type { MeRecord } from '../../rules/people/me.ts';
import type { Shell } from '../context.ts';
import { mountDownloadBadge } from './badge.ts';
import { createMatchContent, type MatchContent } from './match-downloads.ts';

/** Parts of the 3D world with which a match's models are sent to the GPU before they are shown. */
type Warming = {
  renderer: WebGLRenderer;
  scene: Scene;
  camera: Camera;
  prewarmModel(path: string): Promise<{ scene: Object3D } | null>;
  warmUp(renderer: WebGLRenderer, scene: Scene, camera: Camera, roots: Object3D[]): Promise<unknown>;
};

type ContentParts = {
  shell: Shell;
  warm?: Warming;
  /** The element that the badge for downloads is put into. */
  layer?: Element | null;
  /** The player's home stadium, once the list of stadiums has loaded. */
  stadiums?: { homePack(): string | null; onChange(listener: () => void): unknown };
  locker?: {
    /** Calls the listener with the player's locker when it has loaded, and after each change of it. */
    onChange(listener: (locker: LockerRecord) => void): unknown;
    reload(): Promise<unknown>;
  };
};

const whenever = Number.POSITIVE_INFINITY;

/** Keeps these packs on the device, and downloads those that are missing. */
const hold = (holder: string, packs: string[], priority: 'screen' | 'background') => {
  protectPacks(holder, packs);
  if (packs.length) void ensurePacks(packs, { priority, timeoutMs: whenever });
};

const itemPacks = ({ copies = [] }: LockerRecord) => {
  const worn = copies.flatMap(({ item, worn }) => (worn && item ? [item] : []));
  return [...new Set(worn.flatMap(item => [item, ...kitCompanions(item)]))].map(item => `item.${item}`);
};

const warmAhead = (match: MatchContent, shell: Shell, warm: Warming) => {
  const warmed = new Set<string>();
  const run = async () => {
    const downloads = contentEngine();
    if (!downloads || shell.router.current !== 'pairing') return;
    const present = match.packs.filter(pack => hasPack(pack) && downloads.packInfo(pack)?.inApp === false);
    for (const path of present.flatMap(downloads.pathsOf)) {
      if (!path.endsWith('.glb') || warmed.has(path)) continue;
      warmed.add(path);
      const model = await warm.prewarmModel(path).catch(() => null);
      if (model) await warm.warmUp(warm.renderer, warm.scene, warm.camera, [model.scene]);
    }
  };
  shell.router.onChange(() => void run());
  match.onPackReady(() => void run());
};

/** Connects the downloads to the game: which packs are fetched, which are kept, and when downloads must wait. */
export const wireContentInApp = ({ shell, warm, layer, stadiums, locker }: ContentParts) => {
  const { nav, router, session } = shell;
  startContent();

  const match = createMatchContent(() => router.current);
  router.onChange(match.setPause);
  match.setPause();
  matchClient.onLink(match.follow);

  locker?.onChange(changed => hold('worn', itemPacks(changed), 'screen'));
  let badgeTheme: string | null = null;
  const holdPassBadge = (me: MeRecord | null) => {
    badgeTheme = me?.pass?.theme ?? null;
    hold('pass', badgeTheme ? [`passbadge.${badgeTheme}`] : [], 'screen');
  };
  const holdHome = () => {
    const pack = stadiums?.homePack() ?? null;
    hold('home', pack ? [pack] : [], 'background');
  };

  hub.on('need', ({ reason, packs }: { reason: string; packs: string[] }) => {
    const forMatch = reason === 'match';
    if (forMatch) match.addPacks(packs);
    void ensurePacks(packs, { priority: forMatch ? 'match' : 'background', timeoutMs: whenever });
    if (!forMatch && session.me) locker?.reload().catch(() => {}); // What was worn before stays.
  });
  session.onChange(me => {
    if ((me?.pass?.theme ?? null) !== badgeTheme) holdPassBadge(me);
  });
  stadiums?.onChange(holdHome);

  const refreshList = async () => {
    const isNew = await contentEngine()?.refresh(await session.token());
    if (!isNew) return;
    holdPassBadge(session.me);
    holdHome();
  };
  nav.onSession(me => {
    holdPassBadge(me);
    if (!me) return;
    holdHome();
    // If there is no new list, the old one stays in use.
    refreshList().catch(() => {});
  });

  mountDownloadBadge(match, router, layer ?? document.querySelector('.ui') ?? document.body);
  if (warm) warmAhead(match, shell, warm);
};
