// Other people for the player in the browser to meet. They use the game's own clients without a page.
import { now } from '../../server/frame/clock.ts';
import { wideSwipe } from '../../server/play/shootout/rehearsal.ts';
import type { Match } from '../../server/play/shootout/state.ts';
import { addDevice } from '../../server/players/devices.ts';
import { createPlayer, findByIdOrName } from '../../server/players/players.ts';
import { createTestPlayer, type TestPlayer } from '../../server/testing/player.ts';
import { wait } from '../../src/base/wait.ts';
import type { MatchInputs, MatchMessages, MatchWelcome } from '../../src/rules/match/messages.ts';
import type { MatchedSeat } from '../../src/rules/match/seats.ts';
import { levelStartXp } from '../../src/rules/progress/levels.ts';
import type { Game } from './driver.ts';

export const idOf = (name: string) => findByIdOrName(name)!.id;

/** The same player on another phone, connected to the server of this game. */
export const phoneOf = ({ page }: Game, name: string) =>
  createTestPlayer(idOf(name), addDevice(idOf(name), null).secret, () => new URL(page.url()).origin);

export const newcomer = (game: Game, name: string, nation: string, level = 12) => {
  createPlayer({ name, nation, money: { xp: levelStartXp(level), gold: 2000 } });
  return phoneOf(game, name);
};

/** Waits for the next message of this kind. A test player's own `heard` works only in tests. */
export const toldIn = async <Message>(
  room: { unheard: [kind: unknown, message: unknown][] },
  kind: string,
) => {
  for (;;) {
    const index = room.unheard.findIndex(([told]) => told === kind);
    if (index >= 0) return room.unheard.splice(index, 1)[0][1] as Message;
    await wait(50);
  }
};

/**
 * Takes the player's seat in a match. Each call of `act` does what they have to do next. They shoot wide and never
 * dive.
 */
export const besideIn = async (player: TestPlayer, { reservation }: Pick<MatchedSeat, 'reservation'>) => {
  const room = await player.takeSeat<MatchMessages, MatchInputs>(reservation);
  const { you, mySlot = you } = await toldIn<MatchWelcome>(room, 'welcome');
  room.send('assetsReady', {});
  const did = { shot: 0, done: 0 };
  const act = (match?: Match) => {
    if (!match?.kick) return;
    const { number, shooter, opensAt, done } = match.kick;
    if (match.phase === 'aim' && did.shot < number && shooter.startsWith(mySlot) && now() > opensAt + 800) {
      did.shot = number;
      room.send('shotInput', wideSwipe);
    }
    if (match.phase === 'show' && did.done < number && done.length > 0) {
      did.done = number;
      room.send('done', { kick: number });
    }
  };
  return { room, act };
};

export const openFromLobby = ({ page, tap }: Game, feature: string) =>
  tap(page.locator(`.lb-hud [data-target="${feature}"]`).first());

export const tapTab = ({ page, tap }: Game, index: number) =>
  tap(page.locator('.ui-rail:visible').last().getByRole('tab', { includeHidden: true }).nth(index));

export const goBack = ({ page, tap }: Game) => tap(page.locator('.ui-back:visible'));

export const say = async ({ page }: Game, text: string) => {
  await page.locator('.ch-write input').fill(text);
  await page.keyboard.press('Enter');
};
