// npm run look -- online: from the pairing through two kicks, then from the last one to the result
// npm run look -- online two: the same of two against two
// npm run look -- online rematch: the result against a person, what they offer, and the match that follows
// npm run look -- online cut: what both see when a line is lost
import { wait } from '../../../src/base/wait.ts';
import type { FunStart } from '../../../src/rules/match/fun.ts';
import type { MatchedSeat, QueueMessages } from '../../../src/rules/match/seats.ts';
import { publicChannel } from '../../../src/rules/people/chat.ts';
import type { HubMessages, HubSends } from '../../../src/rules/wire.ts';
import { closeCallIn } from '../../browser/close-call.ts';
import { besideIn, newcomer, toldIn } from '../../browser/company.ts';
import type { Game } from '../../browser/driver.ts';
import { openDuel } from '../../browser/duel.ts';
import { buildRoom, funAct } from '../../browser/fun.ts';
import { buildPage } from '../../build.ts';
import { atBall, film, filmAspect, openFilmed } from '../match-film.ts';
import type { Place, Studio } from '../studio.ts';

const screen = { width: 640, height: 320 };

const searchRival = async ({ page, tap }: Game) => {
  for (const step of ['.lb-play', '.pv-mode.open']) await tap(page.locator(step));
  await tap(page.locator('.live-dialog-actions .main'));
};

const againstRobot = async (studio: Studio) => {
  const game = await openFilmed(studio);
  await searchRival(game);
  await film(studio, game, {
    name: 'online',
    aim: match => (match.kick!.number <= 2 ? closeCallIn(match, atBall, filmAspect) : { x: 0.3, y: 0.2 }),
    films: async match =>
      match
        ? (match.kick?.number ?? 0) <= 2 || match.ending
        : (await game.page.locator('.pv-searching').count()) === 0,
    until: '.cr-box',
  });
};

const twoAgainstTwo = async (studio: Studio) => {
  const game = await openFilmed(studio);
  await buildRoom(game, { format: '2v2', kicksEach: 3 });
  await funAct(game, 'submit');
  await game.page.locator('.fun-arena').waitFor();
  const others = [];
  for (const [name, nation] of [
    ['Otto Lark', 'br'],
    ['Wanda Frost', 'no'],
    ['Ivo Marsh', 'hr'],
  ]) {
    const player = newcomer(game, name, nation);
    const hub = await player.join<HubMessages, HubSends>('hub');
    hub.send('screen', { name: 'lobby' });
    const { items } = await player.call('GET /chat/history', { query: { channel: publicChannel } });
    const params = { id: items.find(({ fun }) => fun)!.fun!.roomId };
    await player.call('POST /fun/rooms/:id/join', { params });
    await player.call('POST /fun/rooms/:id/ready', { params, body: { ready: true } });
    others.push({ player, hub });
  }
  await funAct(game, 'start');
  const seats = await Promise.all(
    others.map(async ({ player, hub }) => besideIn(player, await toldIn<FunStart>(hub, 'funStart'))),
  );
  await film(studio, game, {
    name: 'online-two',
    act: match => {
      for (const { act } of seats) act(match);
    },
    films: match => !match?.kick || match.kick.number <= 2 || match.ending,
    until: '.cr-box',
  });
};

type Beside = Awaited<ReturnType<typeof besideIn>>;

const rematch = async (studio: Studio) => {
  const game = await openFilmed(studio);
  const { page } = game;
  const rival = newcomer(game, 'Otto Lark', 'br');
  await searchRival(game);
  const queue = await rival.join<QueueMessages, object>('queue', { stadium: 'park', aspect: filmAspect });
  let first: Beside | null = null;
  let seat: Beside | null = null;
  let cardFor = 0;
  await film(studio, game, {
    name: 'online-rematch',
    async act(match) {
      const seats = (seat?.room ?? queue).unheard;
      const matched = seats.findIndex(([kind]) => kind === 'matched');
      if (matched >= 0) {
        seat = await besideIn(rival, seats.splice(matched, 1)[0][1] as MatchedSeat);
        first ??= seat;
      }
      seat?.act(match);
      if ((await page.locator('.cr-box').count()) === 0) return;
      cardFor += 1;
      if (cardFor === 16) seat!.room.send('rematch', { revenge: true });
      if (cardFor === 24) await page.locator('.cr-main').dispatchEvent('click');
    },
    films: match => cardFor > 0 || match?.ending,
    until: '.fh:not(.over)',
    mayEnd: () => seat !== first,
  });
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

const films: Record<string, (studio: Studio) => Promise<void>> = { two: twoAgainstTwo, rematch, cut };

const online: Place = (studio, [what]) => (films[what] ?? againstRobot)(studio);
export default online;
