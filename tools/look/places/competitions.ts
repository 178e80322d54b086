// npm run look -- competitions              every screen and tab, and a knockout up to its first call
// npm run look -- competitions boss bet     these of them
// npm run look -- competitions phases       the two cups through their week
// npm run look -- competitions failed       the screens without their answers
// npm run look -- competitions after        what follows a boss's and a legend's match
// npm run look -- competitions records      bets, books, knockouts and seasons that lie behind a player
// npm run look -- competitions summit       the last boss, the whole ladder behind a player, and an open Top Arena
// npm run look -- competitions pill         a search's pill over other screens, and the call to check in
// npm run look -- competitions finalist     the Champions Tournament from a finalist's bets to their team's place

import { bosses } from '../../../server/competitions/bosses.ts';
import { finalOf, tableOf } from '../../../server/competitions/champions-table.ts';
import { clubsAt } from '../../../server/competitions/legend-finals.ts';
import { now, setClock } from '../../../server/frame/clock.ts';
import { sql } from '../../../server/frame/database.ts';
import { pay } from '../../../server/players/ledger.ts';
import { grant } from '../../../server/rewards/grant.ts';
import { minuteMs, week } from '../../../src/rules/calendar.ts';
import { levelStartXp } from '../../../src/rules/progress/levels.ts';
import { goBack, idOf } from '../../browser/company.ts';
import { giveBets, giveKnockouts } from '../../browser/competition-records.ts';
import { loseMatch, skipToWeekday, takeBadge, winMatch } from '../../browser/competitions.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import { prepareOnServer } from '../../browser/locker.ts';
import type { Place } from '../studio.ts';

/** The screens, and how many tabs of each are pictured. */
const screens = { league: 4, cup: 4, champions: 4, boss: 0, legend: 0, bet: 4, knockout: 0 } as const;
/**
 * Derived from the table above, so a screen added there also joins the type, the failed pictures
 * and the usual ones.
 */
type Screen = keyof typeof screens;
/**
 * `Object.keys` is typed as `string[]`, hence the cast.
 */
const screenNames = Object.keys(screens) as Screen[];

/**
 * Shared by the player and the knockouts put behind her in `records`, so that the two agree.
 */
const level = 24;

/**
 * Every set of pictures runs in one game with one player. Badges, money and the clock carry over
 * from one set to the next, so their order matters.
 */
const competitions: Place = async (studio, about) => {
  const game = await studio.game({ player: { name: 'Mira', level, gold: 4000, cash: 2600 } });
  const { page, tap } = game;
  const shown = page.locator('.live-screen:not([hidden])');
  const save = async (name: string) => {
    await page.waitForTimeout(1200);
    await studio.save(page, `competitions-${name}`);
  };
  const tapAndSave = async (selector: string, name: string) => {
    await tap(shown.locator(selector).last());
    await save(name);
  };

  // Further pictures of some screens, under the screen's name. `drawScreen` takes them after the
  // first picture and before the tabs.
  const more = {
    async league() {
      await tapAndSave('.bd-strip > button', 'league-caps');
      await tapAndSave('.bd-pages .ui-tab', 'league-ladder');
    },
    boss: () => tapAndSave('.bs-strip', 'boss-ladder'),
    async knockout() {
      await tap(shown.locator('.tr-foot .main'));
      await save('knockout-enter');
      await tap(page.locator('.live-dialog .main'));
      await save('knockout-search');
      // Moves the clock instead of waiting. Fourteen minutes after the search begins the card
      // turns green, and one more minute brings the bracket. The clock isn't set back afterwards.
      setClock(now() + 14 * minuteMs);
      await shown.locator('.tr-card.green').waitFor();
      await save('knockout-ready');
      setClock(now() + minuteMs);
      await shown.locator('.ko-bracket').waitFor();
      await save('knockout-bracket');
    },
  };

  // Pictures every screen while its request is cut off, then puts the connection back for the sets
  // that follow.
  const withoutAnswers = async () => {
    // Matches the name straight after the port, up to a question mark or the end: `/cup` and
    // `/cup?tab=2` are cut off, `/cup/enter` gets through.
    await page.route(/:\d+\/(league|cup|champions|boss|legend|bet|knockout)(\?|$)/, route => route.abort());
    await page.reload();
    await enterLobby(game);
    for (const name of screenNames) {
      await openFeature(game, name);
      await save(`${name}-failed`);
    }
    // Without lifting the routes and loading the page again, the later sets would be drawn without
    // answers too.
    await page.unrouteAll();
    await page.reload();
    await enterLobby(game);
  };

  // Plays the matches through in order: a boss beaten, then a legend lost to and beaten in the
  // revenge. Each step needs the dialog that the one before it leaves.
  const afterMatches = async () => {
    const challenge = async (name: 'boss' | 'legend') => {
      await openFeature(game, name);
      // Looks inside the named screen, so the button of another open screen can't be tapped.
      await tap(page.locator(`[data-screen="${name}"] .tr-foot .main`));
    };
    const saveOnce = async (selector: string, name: string) => {
      await page.locator(selector).waitFor();
      await save(name);
    };
    await challenge('boss');
    await winMatch(game, 'Mira');
    await saveOnce('.lg-dialog', 'badge');
    // The badge has to be taken first; the picture of the boss's defeat comes after it.
    await takeBadge(game);
    await saveOnce('.bs-win', 'boss-won');
    await tap(page.locator('.bs-win .tr-foot .ui-btn').first());

    prepareOnServer('Mira', id => pay(id, { legend_badges: 6 }, 'trial'));
    await challenge('legend');
    await saveOnce('.live-dialog', 'legend-practice');
    await page.keyboard.press('Escape');
    // With badges alone the button brings up the practice dialog. A shirt of the first club at the
    // clock's present time is granted before the second tap, which leads to the match.
    prepareOnServer('Mira', id => grant(id, { items: [{ item: clubsAt(now())[0].shirts[0] }] }, 'trial'));
    await tap(shown.locator('.tr-foot .main'));
    // Lost on purpose, since the revenge dialog follows a defeat; its main button starts the match
    // that is then won.
    await loseMatch(game, 'Mira');
    await saveOnce('.lg-dialog', 'legend-revenge');
    await tap(page.locator('.live-dialog .main'));
    await winMatch(game, 'Mira');
    await takeBadge(game);
    // Waits for the `stopped` class, so the wheel isn't pictured while it turns.
    await saveOnce('.lg-wheel.stopped', 'legend-wheel');
    await tap(page.locator('.lg-actions > :last-child'));
  };

  // Writes bets and knockouts straight into the player's past, because playing them out would take
  // far longer, then pictures the pages that list them.
  const records = async () => {
    giveBets(idOf('Mira'));
    giveKnockouts(idOf('Mira'), level);
    await openFeature(game, 'bet', { tab: 'mine' });
    await shown.locator('.bt-record').first().waitFor();
    await save('bet-records');
    await openFeature(game, 'knockout');
    await shown.locator('.ko-bracket').waitFor();
    await save('knockout-won');
    await tapAndSave('.ui-rail > :nth-child(4)', 'knockout-history');
    await openFeature(game, 'ranks', { rail: 'season' });
    await tapAndSave('.bd-pages .ui-tab', 'past-seasons');
  };

  const summit = async () => {
    prepareOnServer('Mira', id => {
      // One less than the number of bosses leaves just the last to beat: with 20 bosses it would
      // store 19. `OR REPLACE` lets this also work when a boss was beaten earlier in the run.
      sql.run('INSERT OR REPLACE INTO bosses_beaten VALUES (?, ?)', id, bosses.length - 1);
      pay(id, { xp: levelStartXp(60) }, 'trial');
    });
    // The changes were made on the server behind the page's back, so it is loaded again.
    await page.reload();
    await enterLobby(game);
    await openFeature(game, 'ranks', { rail: 'toparena' });
    await shown.locator('.bd-row').first().waitFor();
    await save('arena-open');
    await openFeature(game, 'boss');
    await shown.locator('.tr-head').first().waitFor();
    await save('boss-last');
    await tap(shown.locator('.tr-foot .main'));
    await winMatch(game, 'Mira');
    await takeBadge(game);
    await page.locator('.bs-win').waitFor();
    await save('boss-slain');
    await tap(page.locator('.bs-win .tr-foot .ui-btn').first());
    await openFeature(game, 'boss');
    await shown.locator('.bs-path').waitFor();
    await save('boss-done');
  };

  const finalist = async () => {
    // The day is set first, because the table below is worked out for the week that the clock then
    // shows.
    skipToWeekday(5);
    // Takes the second of the finalists; the player is added to that team as a member.
    const { team } = finalOf(tableOf(week.at(now())))[1];
    prepareOnServer('Mira', id =>
      sql.run("INSERT INTO team_members VALUES (?, ?, 'member', 0)", id, team.id),
    );
    await page.reload();
    await enterLobby(game);
    await openFeature(game, 'champions');
    await shown.locator('.tr-head').waitFor();
    await save('finalist');
    await tapAndSave('.tr-foot .main', 'finalist-bets');
    await tapAndSave('[role=radio]', 'finalist-picked');
    await tapAndSave('.tr-foot .main', 'finalist-betted');
    for (const weekday of [6, 7]) {
      skipToWeekday(weekday);
      await page.reload();
      await enterLobby(game);
      await openFeature(game, 'champions');
      await shown.locator('.tr-head').waitFor();
      await save(`finalist-day-${weekday}`);
    }
    // Goes on from the champions screen that the last round of the loop, day 7, left open.
    await tapAndSave('.ui-rail > :nth-child(2)', 'finalist-board');
    await tapAndSave('.tr-head .ui-tabs:last-child > :last-child', 'finalist-members');
  };

  // Starts a search and leaves its screen, so that the pill can be pictured over the lobby and
  // other screens. The clock then moves on by the same fourteen minutes as in `knockout`, which
  // brings up the call.
  const pill = async () => {
    await openFeature(game, 'knockout');
    await tap(shown.locator('.tr-foot .main'));
    await tap(page.locator('.live-dialog .main'));
    await save('pill-search');
    await goBack(game);
    await save('pill-lobby');
    for (const name of ['ranks', 'tv', 'settings', 'team', 'locker', 'cup', 'profile', 'chat'] as const) {
      await openFeature(game, name);
      await save(`pill-${name}`);
    }
    setClock(now() + 14 * minuteMs);
    await page.locator('.ko-call').waitFor();
    await save('pill-call');
    await tap(page.locator('.ko-call .main'));
    await save('pill-checked-in');
  };

  const drawScreen = async (name: Screen) => {
    await openFeature(game, name);
    // Either a row of the player's own or a heading shows that the screen has its content.
    await shown.locator('.bd-row.me, .tr-head').first().waitFor();
    await save(name);
    // Only some screens have further pictures, so the name is checked before the call.
    if (name in more) await more[name as keyof typeof more]();
    // Starts at 2 because the first tab is already pictured: 4 gives `cup-2`, `cup-3` and `cup-4`,
    // and 0 gives nothing more.
    for (let tab = 2; tab <= screens[name]; tab++)
      await tapAndSave(`.ui-rail > :nth-child(${tab})`, `${name}-${tab}`);
  };

  // Five days with two cups each make ten pictures. The page is loaded afresh for each day, after
  // the clock has moved.
  const phases = async () => {
    for (const weekday of [1, 3, 5, 6, 7]) {
      skipToWeekday(weekday);
      await page.reload();
      await enterLobby(game);
      for (const name of ['cup', 'champions'] as const) {
        await openFeature(game, name);
        await page.locator(`[data-screen="${name}"] .tr-head`).waitFor();
        await save(`${name}-day-${weekday}`);
      }
    }
  };

  // Left out when no words are given; each of these needs its own word.
  const onlyWhenAsked = { pill, summit, finalist };
  const usual = {
    failed: withoutAnswers,
    after: afterMatches,
    ...Object.fromEntries(screenNames.map(name => [name, () => drawScreen(name)])),
    phases,
    records,
  };
  await enterLobby(game);
  // The order is that of these objects, not of the words: `bet boss` draws the boss first. Those
  // drawn only when asked come before the usual ones.
  for (const [word, draw] of Object.entries({ ...onlyWhenAsked, ...usual })) {
    // With no words, every usual set is drawn. A word that names no set draws nothing.
    const isWanted = about.includes(word) || (about.length === 0 && word in usual);
    if (isWanted) await draw();
  }
  for (const error of game.errors) console.error(error);
};

export default competitions;
