import { within } from '../../../base/wait.ts';
import { nextFrame } from '../../models/warm-up.ts';
import { showStadiumCover } from '../cover.ts';
import { classicStadiumModel, type StadiumLook } from '../looks.ts';
import { stadiumChoice } from './choice.ts';
import { switchStadium } from './current.ts';

/** How a screen gets a stadium into the scene. */
export type StadiumDriver = {
  current(): string;
  look(id: string): StadiumLook;
  has(pack: string): boolean;
  ensure(pack: string, timeoutMs: number): Promise<unknown>;
  show(id: string): Promise<void>;
};

const STADIUM_GATE_DEFAULTS = { downloadMs: 6000, maxMs: 9000 };
/** How many frames to wait, so that the new stadium has been drawn before the screen begins. */
const warmupFrames = 2;

let driver: StadiumDriver | null = null;
const prefetched = new Set<string>();

/** Sets how stadiums are changed. Until then nobody waits for one. */
export const setStadiumDriver = (next: StadiumDriver) => {
  driver = next;
};

/** Keeps the lobby from changing the stadium until the returned function is called. */
export const holdStadium = () => stadiumChoice.hold();
export const stadiumHeld = () => stadiumChoice.held;

/**
 * Takes the lobby to another room. While something holds the stadium nothing changes, and the next lobby catches
 * up.
 */
export const moveLobby = async (id: string) => {
  if (!stadiumHeld()) await switchStadium(id);
};

export const isStadiumShown = (id: string) => !driver || driver.current() === id;

/** The download that a room's stadium is still waiting for. */
const missingPack = ({ look, has }: StadiumDriver, id: string) => {
  const { model, pack } = look(id);
  return model === classicStadiumModel || has(pack) ? null : pack;
};

/** Shows a room's stadium. Returns false when the time runs out first; the change goes on all the same. */
export const switchStadiumWithin = async (
  id: string,
  limits: Partial<typeof STADIUM_GATE_DEFAULTS> = {},
): Promise<boolean> => {
  if (!driver || isStadiumShown(id)) return true;
  const { downloadMs = STADIUM_GATE_DEFAULTS.downloadMs, maxMs = STADIUM_GATE_DEFAULTS.maxMs } = limits;
  const change = async (by: StadiumDriver) => {
    const pack = missingPack(by, id);
    if (pack) await by.ensure(pack, downloadMs).catch(() => {}); // Another stadium is shown in its place.
    await by.show(id);
  };
  const done = () => true;
  return (await within(maxMs, change(driver).then(done, done))) ?? false;
};

/** Makes a room's stadium ready, for a player who will soon come back to it from another one. */
export const expectStadium = (id: string) => {
  if (driver && !isStadiumShown(id)) stadiumChoice.expect(driver.look(id));
};

export type GateOptions = Partial<typeof STADIUM_GATE_DEFAULTS> & {
  /** With false, the stadium may change again as soon as it is there. */
  hold?: boolean;
  alwaysCover?: boolean;
  label?: string;
};

/** Puts a room's stadium into the scene, under a cover, and holds it there until `releaseHold` is called. */
export const enterStadium = async (id: string, options: GateOptions = {}) => {
  const { hold = true, alwaysCover = false, label } = options;
  const releaseHold = holdStadium();
  let ok = true;
  if (alwaysCover || !isStadiumShown(id)) {
    const cover = showStadiumCover({ label, pack: driver?.look(id).pack });
    try {
      ok = await switchStadiumWithin(id, options);
      cover.setProgress(0.95);
      for (let frame = 0; frame < warmupFrames; frame++) await nextFrame();
    } finally {
      await cover.close();
    }
  }
  if (!hold) releaseHold();
  return { ok, releaseHold };
};

/** Starts the download of a room's stadium before anybody waits for it. */
export const prefetchStadiumPack = (id: string) => {
  const pack = driver && missingPack(driver, id);
  if (!driver || !pack || prefetched.has(pack)) return;
  prefetched.add(pack);
  const forget = () => prefetched.delete(pack);
  driver.ensure(pack, Infinity).then(answer => answer === 'ready' || forget(), forget);
};
