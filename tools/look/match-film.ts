// Films a page through a match while the player's swipes are made by script. Time passes only between the
// pictures.
import { liveMatches } from '../../server/play/live-match.ts';
import type { Match } from '../../server/play/shootout/state.ts';
import { replayOf } from '../../server/play/shootout/verdict.ts';
import { projectGoalPoint, replayShot } from '../../src/sim/index.ts';
import { keeperView } from '../../src/world/camera/presets.ts';
import { installClock, installGoodGpu } from '../browser/clock-and-gpu.ts';
import type { Spot } from '../browser/close-call.ts';
import type { Game } from '../browser/driver.ts';
import { enterLobby } from '../browser/lobby.ts';
import { shareClock, stopMotion } from './stop-motion.ts';
import type { Studio } from './studio.ts';

const framesApart = 15;
const lastPictures = 16;
const sheet = { columns: 5, pictures: 40, width: 360 };
const screen = { width: 640, height: 320 };
export const filmAspect = screen.width / screen.height;
export const atBall: Spot = { x: 0, y: -0.27 };

const inGoal = (s: number, h: number) => projectGoalPoint({ s, h }, keeperView, filmAspect);

type Picture = { at: number; data: string };

const saveSheet = async (studio: Studio, name: string, pictures: Picture[]) => {
  const figures = pictures.map(
    ({ at, data }) => `<div><img src="data:image/jpeg;base64,${data}"><b>${at.toFixed(2)}</b></div>`,
  );
  const page = await studio.paper(
    `<style>body{display:grid;grid-template-columns:repeat(${sheet.columns},1fr);gap:2px;margin:0;background:#000}
    div{position:relative}img{display:block;width:100%}b{position:absolute;bottom:0;right:2px;color:#fff;font:12px sans-serif}</style>${figures.join('')}`,
  );
  await page.setViewportSize({ width: sheet.columns * sheet.width, height: 100 });
  await studio.save(page, name, true);
  await page.close();
};

/** Opens the game in the lobby, ready to be filmed. */
export const openFilmed = async (studio: Studio): Promise<Game> => {
  const game = await studio.game({
    ...screen,
    touch: false,
    player: { name: 'Mira Vale', nation: 'pt', gold: 480, level: 8 },
    prepare: async page => {
      for (const script of [shareClock, installClock, installGoodGpu]) await page.addInitScript(script);
    },
  });
  await enterLobby(game);
  return game;
};

type Script = {
  name: string;
  /** Where the swipe of a shot ends. */
  aim?: (match: Match) => Spot;
  /** Called before each picture, to let other players act. */
  act?: (match: Match | undefined) => Promise<void> | void;
  films: (match: Match | undefined) => unknown;
  /** The film ends a few seconds after this shows, */
  until: string;
  /** but not before this. */
  mayEnd?: () => boolean;
};

/** Saves the pictures in sheets, four for each second, and closes the game. */
export const film = async (
  studio: Studio,
  game: Game,
  { name, aim = () => ({ x: 0.3, y: 0.2 }), act, films, until, mayEnd = () => true }: Script,
) => {
  const { page } = game;
  const time = await stopMotion(game);
  const shows = async (selector: string) => (await page.locator(selector).count()) > 0;
  const stroke = async (...spots: Spot[]) => {
    for (const [index, { x, y }] of spots.entries()) {
      await page.mouse.move(screen.width / 2 + x * screen.height, (0.5 - y) * screen.height);
      await (index === 0 ? page.mouse.down().then(() => time.pass(7)) : page.mouse.up());
    }
  };

  const pictures: Picture[] = [];
  let sheets = 0;
  let divedIn = '';
  for (let endFor = 0; endFor < lastPictures; endFor += Number(mayEnd() && (await shows(until)))) {
    const [id, live] = [...liveMatches].at(-1) ?? [];
    const match = live?.state;
    await act?.(match);
    const kick = `${id}:${match?.kick?.number}`;
    if (await shows('.fh-timer:not([hidden])')) await stroke(atBall, aim(match!));
    else if (divedIn !== kick && (await shows('.fh.keeping.flying:not(.reacting)'))) {
      const { goalAt = { x: 2, y: 1 } } = replayShot(replayOf(match!, null));
      divedIn = kick;
      await stroke(inGoal(0, 0.8), inGoal(goalAt.x, goalAt.y));
    }
    if (await films(match)) pictures.push(await time.picture(framesApart));
    else await time.pass(framesApart);
    if (pictures.length === sheet.pictures) {
      await saveSheet(studio, `${name}-${++sheets}`, pictures.splice(0));
    }
  }
  time.stop();
  if (pictures.length > 0) await saveSheet(studio, `${name}-${++sheets}`, pictures);
  console.error(game.errors.join('\n'));
  await game.close();
};
