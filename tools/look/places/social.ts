// npm run look -- social         chat, friends, cards, news and teams: first empty, then full
// npm run look -- social full    only the second half
import { transaction } from '../../../server/frame/database.ts';
import { awardTrophy } from '../../../server/rewards/trophies.ts';
import { playForChest } from '../../../server/teams/chest.ts';
import { type ChatContent, publicChannel } from '../../../src/rules/people/chat.ts';
import type { HubMessages, HubSends } from '../../../src/rules/wire.ts';
import { goBack, newcomer, openFromLobby, phoneOf, say, tapTab } from '../../browser/company.ts';
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

/**
 * Walks one player through chat, friends, cards, news and teams, first with nothing in them and
 * then filled by `populate`. The filling goes through calls to the server in the names of several
 * players, while the pictures come from the one page. It is a single long walk in which each step
 * starts from the screen that the last one left, so a `goBack` or `tapTab` can't be dropped or
 * moved alone. The word `full` skips the empty half.
 */
const myName = 'Mira Stone';
/**
 * The order counts: the first three become friends and members of the team and also write
 * privately, while the last two only leave requests. The lines try the layout with markup, 90
 * letters without a break, writing from right to left, an emoji and a phrase.
 */
const others: [name: string, nation: string, says: ChatContent][] = [
  ['Otto Lark', 'se', { text: 'Anybody up for a match in Pro? <b>No robots</b>' }],
  ['Wolfgangamadeus WWWW', 'de', { text: 'W'.repeat(90) }],
  ['سارا ستاره‌شناس', 'ir', { text: 'سلام! کی برای بازی در Top Arena آماده است؟' }],
  ['Noor نور 7', 'eg', { emoji: 3 }],
  ['Zoe', 'fr', { phrase: 'gg' }],
];

/** Gives the player friends, requests, chat lines, a team and trophies. */
const populate = async (game: Game) => {
  const me = phoneOf(game, myName);
  const people = others.map(([name, nation]) => newcomer(game, name, nation));
  const settings = {
    name: 'Northern Lights FC',
    slogan: 'ما هیچ‌وقت خراب نمی‌کنیم',
    door: 'ask',
    minLeague: 1,
  } as const;
  // Borrows the club of the first team in the list, so the server must already have at least one
  // team.
  const { club } = (await me.call('GET /teams')).items[0];
  const { team } = await me.call('POST /team/create', {
    body: { ...settings, club, minLevel: 7, crest: { shape: 'shield', colours: [0, 5] } },
  });
  // Each person enters the hub, writes in the public chat and asks for both friendship and a place
  // in the team. Those requests must be sent before the player can answer them below.
  for (const [index, person] of people.entries()) {
    const hub = await person.join<HubMessages, HubSends>('hub');
    hub.send('screen', { name: 'lobby' });
    hub.send('chatSend', { channel: publicChannel, ...others[index][2] });
    if (index < 3) hub.send('chatSend', { channel: `private:${me.id}`, ...others[index][2] });
    await person.call('POST /friends/request', { body: { player: me.id } });
    await person.call('POST /team/join', { body: { team: team.id } });
    // Leaves the requests of the last two unanswered, so that the lists of requests have something
    // to show.
    if (index >= 3) continue;
    await me.call('POST /friends/answer', { body: { player: person.id, accept: true } });
    await me.call('POST /team/requests/answer', { body: { player: person.id, accept: true } });
  }
  // One more newcomer, who is needed only to fill the list of blocked players.
  await me.call('POST /friends/block', { body: { player: newcomer(game, 'Rude Rolf', 'dk').id } });
  // The trophies share one time and week. The player's champions cup also carries the team's name,
  // so the team must have been created by now.
  transaction(() => {
    const won = { at: Date.now(), period: 'week:2026-W50' };
    playForChest(me.id, 150);
    awardTrophy(team.id, { kind: 'champions', place: 1, ...won });
    awardTrophy(me.id, { kind: 'champions', place: 1, with: team.name, ...won });
    awardTrophy(me.id, { kind: 'league', league: 'first', place: 1, ...won });
  });
};

/**
 * Drags from the middle of the element 60 pixels to the left. The four steps send moves along the
 * way, as a finger would, instead of one jump.
 */
const swipeLeft = async ({ page }: Game, selector: string) => {
  const { x, y, width, height } = (await page.locator(selector).boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + width / 2 - 60, y + height / 2, { steps: 4 });
  await page.mouse.up();
};

const social: Place = async (studio, about) => {
  const game = await studio.game({ player: { name: myName, nation: 'no', level: 12, gold: 2500 } });
  const { page } = game;
  // The same selector can also match something on a hidden screen, so only visible matches count.
  const press = (selector: string) => game.tap(page.locator(`${selector}:visible`).first());
  const snap = async (name: string, afterMs = 500) => {
    await page.waitForTimeout(afterMs);
    await studio.save(page, `social-${name}`);
  };
  /** Takes a picture of each tab of a rail from the second on. A tab without a name is left out. */
  const snapTabs = async (...names: string[]) => {
    // Tabs are counted from 0 and the first is already open, so the name at index 0 belongs to tab
    // 1. An empty name keeps the count right without opening its tab.
    for (const [index, name] of names.entries()) {
      if (!name) continue;
      await tapTab(game, index + 1);
      await snap(name, 900);
    }
  };
  await enterLobby(game);

  // The empty pictures have to be taken before `populate`, because nothing here takes its friends,
  // team and messages away again.
  if (!about.includes('full')) {
    await press('.ch-edge');
    await snap('empty-chat');
    await snapTabs('empty-chat-team', 'empty-chat-talks');
    await tapTab(game, 3);
    await openFromLobby(game, 'friends');
    await snap('empty-friends', 1500);
    await snapTabs('empty-requests', 'empty-recent', 'empty-blocked');
    await goBack(game);
    await openFromLobby(game, 'team');
    await snap('team-list', 1200);
    await press('.tm1-team > .row');
    await snap('team-other');
    await tapTab(game, 0);
    await snap('empty-team');
    await press('.tm1-hero .ui-btn:not(.main)');
    await snap('team-create');
    await goBack(game);
  }

  await populate(game);
  // The longer wait gives the page time to receive what the other players have just sent.
  await snap('lobby', 3500);
  await press('.ch-edge');
  /** The menu is opened for each picture, because a change of the screen's size closes it. */
  const openMenu = () => press('.ch-line:last-child .ch-words');
  // Works only while the menu is open, as it presses the last button in it.
  const askToReport = () => press('.ch-menu .ui-btn:last-child');
  await openMenu();
  await snap('chat-menu');
  await openMenu();
  await askToReport();
  await snap('chat-report');
  await openMenu();
  await askToReport();
  await press('.ch-menu .ui-btn');
  // The menu must be gone before the swipe, which has to land on the chat line itself.
  await page.locator('.ch-menu').waitFor({ state: 'detached' });
  await swipeLeft(game, '.ch-line:last-child .ch-words');
  // Waits for the reply to be started by the swipe; text sent earlier would go out as an ordinary
  // line.
  await page.locator('.ch-replying:visible').waitFor();
  await say(game, 'Well played!');
  await page.locator('.ch-line.mine').waitFor();
  await press('.ch-write .ui-iconbtn');
  await snap('chat');
  await press('.ch-write .ui-iconbtn');
  await page.locator('.ch-write input').fill('One more?');
  // A window only 190 high stands for a phone whose keyboard covers the rest. The full size is set
  // again right after the picture, since the later ones need it.
  await page.setViewportSize({ width: studio.size.width, height: 190 });
  await snap('chat-keyboard');
  await page.setViewportSize(studio.size);
  await snapTabs('', 'chat-talks');
  await tapTab(game, 3);

  await openFromLobby(game, 'friends');
  await snap('friends', 1200);
  await snapTabs('', '', 'friends-blocked');
  // Goes back from tab 3 to tab 1, so that the next press meets somebody in the list of requests.
  await snapTabs('friend-requests');
  await press('.fr-who');
  await snap('card-other', 2500);
  // Two steps back: from the card to the friends, and from there to the lobby.
  await goBack(game);
  await goBack(game);
  await press('.kit-bar-me');
  await snap('card', 1500);
  // Tab 3 is left out here because it needs a wait of its own for the cup and leads on to another
  // screen.
  await snapTabs('card-record', 'card-achievements', '', 'card-wearing');
  await tapTab(game, 3);
  await page.locator('.pc-with-cup').waitFor();
  await snap('card-trophies', 1500);
  await press('.pc-story > .ui-btn:last-child');
  await snap('card-cup', 1500);
  await goBack(game);
  await goBack(game);

  await openFromLobby(game, 'news');
  await snap('news', 2000);
  await goBack(game);
  await openFromLobby(game, 'team');
  await snap('team', 1000);
  await press('.tm1-member:not(.me)');
  await snap('team-menu');
  await page.keyboard.press('Escape');
  await page.locator('.tm1-foot').scrollIntoViewIfNeeded();
  await press('.tm1-foot .ui-btn');
  await snap('team-invite', 1000);
  await page.keyboard.press('Escape');
  await snapTabs('', 'team-cabinet', 'team-edit');
  await goBack(game);
  // Opens the card straight from a seed, with a robot's number in place of a player's id, because
  // nobody made by `populate` is a robot.
  await openFeature(game, 'playerCard', { seed: { id: null, robotId: 17, name: '' } });
  await snap('card-robot', 3000);
  await press('.pc-main [data-act="challenge"]');
  // Takes no picture; the walk fails here if the challenge doesn't lead to the pairing.
  await page.locator('[data-screen="pairing"]').waitFor();
  for (const error of new Set(game.errors)) console.error(error);
};

export default social;
