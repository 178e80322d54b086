// npm run look -- online: a whole match of two players as the first one sees it, on sheets of four pictures a second
// npm run look -- online cut: what both see when a line is lost
import { wait } from '../../../src/base/wait.ts';
import { type Duel, openDuel } from '../../browser/duel.ts';
import { buildPage } from '../../build.ts';
import type { Place, Studio } from '../studio.ts';

const everySeconds = 0.25;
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

const film = async (studio: Studio, duel: Duel) => {
  const [{ page }] = duel.players;
  const pictures: Picture[] = [];
  const devtools = await page.context().newCDPSession(page);
  let began: number | undefined;
  devtools.on('Page.screencastFrame', ({ data, metadata: { timestamp = 0 }, sessionId }) => {
    began ??= timestamp;
    const at = timestamp - began;
    if (at >= (pictures.at(-1)?.at ?? -1) + everySeconds) pictures.push({ at, data });
    devtools.send('Page.screencastFrameAck', { sessionId }).catch(() => {}); // The film is over.
  });
  await devtools.send('Page.startScreencast', { format: 'jpeg', quality: 80 });
  await page.locator('.cr-box').waitFor({ timeout: 600_000 });
  await wait(2400);
  await devtools.send('Page.stopScreencast');
  for (const [one, player] of duel.players.entries())
    await studio.save(player.page, `online-result-${one + 1}`);
  await duel.close();
  for (let number = 1; pictures.length > 0; number++) {
    await saveSheet(studio, `online-${number}`, pictures.splice(0, sheet.pictures));
  }
};

const cut = async (studio: Studio, duel: Duel) => {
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

const online: Place = async (studio, [what]) => {
  await buildPage();
  const screen = { width: 640, height: 320, persian: studio.language === 'fa' };
  const duel = await openDuel([screen, { ...screen, prefs: { graphics: 'low', graphicsChosen: true } }]);
  await duel.meet();
  await (what === 'cut' ? cut : film)(studio, duel);
};
export default online;
