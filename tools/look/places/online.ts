// npm run look -- online: from the pairing through two kicks, and the last one to the result, at four pictures a second
// npm run look -- online cut: what both see when a line is lost
import { liveMatches } from '../../../server/play/live-match.ts';
import { replayOf } from '../../../server/play/shootout/verdict.ts';
import { wait } from '../../../src/base/wait.ts';
import { projectGoalPoint, replayShot } from '../../../src/sim/index.ts';
import { keeperView } from '../../../src/world/camera/presets.ts';
import { installClock, installGoodGpu } from '../../bench/pages/play.ts';
import { closeCallIn, type Spot } from '../../browser/close-call.ts';
import { openDuel } from '../../browser/duel.ts';
import { enterLobby } from '../../browser/lobby.ts';
import { buildPage } from '../../build.ts';
import { shareClock, stopMotion } from '../stop-motion.ts';
import type { Place, Studio } from '../studio.ts';

const framesApart = 15;
const resultPictures = 16;
const sheet = { columns: 5, pictures: 40, width: 360 };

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

const screen = { width: 640, height: 320 };
const aspect = screen.width / screen.height;
const atBall = { x: 0, y: -0.27 };
const inGoal = (s: number, h: number) => projectGoalPoint({ s, h }, keeperView, aspect);

const film = async (studio: Studio) => {
  const game = await studio.game({
    ...screen,
    touch: false,
    player: { name: 'Mira Vale', nation: 'pt', gold: 480 },
    prepare: async page => {
      for (const script of [shareClock, installClock, installGoodGpu]) await page.addInitScript(script);
    },
  });
  const { page } = game;
  await enterLobby(game);
  for (const step of ['.lb-play', '.pv-mode.open']) await game.tap(page.locator(step));
  await game.tap(page.locator('.live-dialog-actions .main'));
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
  let divedIn = 0;
  for (let resultFor = 0; resultFor < resultPictures; resultFor += Number(await shows('.cr-box'))) {
    const [match] = [...liveMatches.values()].map(({ state }) => state);
    const kick = match?.kick?.number ?? 0;
    if (await shows('.fh-timer:not([hidden])')) {
      await stroke(atBall, kick <= 2 ? closeCallIn(match, atBall, aspect) : { x: 0.3, y: 0.2 });
    } else if (divedIn < kick && (await shows('.fh.keeping.flying:not(.reacting)'))) {
      const { goalAt = { x: 2, y: 1 } } = replayShot(replayOf(match, null));
      divedIn = kick;
      await stroke(inGoal(0, 0.8), inGoal(goalAt.x, goalAt.y));
    }
    const isFilmed = match ? kick <= 2 || match.ending : !(await shows('.pv-searching'));
    if (isFilmed) pictures.push(await time.picture(framesApart));
    else await time.pass(framesApart);
    if (pictures.length === sheet.pictures) await saveSheet(studio, `online-${++sheets}`, pictures.splice(0));
  }
  time.stop();
  if (pictures.length > 0) await saveSheet(studio, `online-${++sheets}`, pictures);
  console.error(game.errors.join('\n'));
  await game.close();
};

const cut = async (studio: Studio) => {
  await buildPage();
  const own = { ...screen, persian: studio.language === 'fa' };
  const duel = await openDuel([own, { ...own, prefs: { graphics: 'low', graphicsChosen: true } }]);
  await duel.meet();
  const [gone, stayed] = duel.players;
  const saveBoth = async (moment: string) => {
    await wait(700);
    await studio.save(gone.page, `online-${moment}-mine`);
    await studio.save(stayed.page, `online-${moment}-theirs`);
  };
  await gone.next('done');
  gone.wire.cut();
  await duel.see('.live-reconnect-box');
  await saveBoth('cut');
  gone.wire.mend();
  await duel.see('.live-reconnect-note');
  await saveBoth('back');
  gone.wire.cut();
  await duel.see('.live-reconnect.tooLate, .cr-box');
  gone.wire.mend();
  await gone.page.locator('.live-reconnect-result').waitFor();
  await saveBoth('late');
  await duel.close();
};

const online: Place = (studio, [what]) => (what === 'cut' ? cut(studio) : film(studio));
export default online;
