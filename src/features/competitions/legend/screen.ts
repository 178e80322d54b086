/*
 * Lets a player choose between the two teams of a final and then start the match, take revenge or
 * learn what still stands in the way. `reload` fetches the view into `known`; `draw` works out the
 * team and any open rematch from it and hands the page its content. `chosen`, `known` and the one
 * `revengeLeft` element are shared by these closures. Mounting draws what the store already holds
 * and starts a redraw once a second, and showing the screen asks the server for a newer view.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { secondsUntil } from '../../../base/wait.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { iconArt, itemArt } from '../../../panels/rewards/pictures.ts';
import { type LegendTeam, type LegendView, legendRules } from '../../../rules/competitions/legend.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { isolateLtr, quoted, textCatalogue, translateName } from '../../../text/index.ts';
import { button, clockWords, sheet, spacer, tag } from '../../../ui/index.ts';
import { tourClock } from '../frame/clock.ts';
import { competitionPage } from '../frame/page.ts';
import {
  bold,
  capsLabel,
  classes,
  div,
  fittedName,
  head,
  helpButton,
  prose,
  scroller,
  sign,
  small,
  span,
  tappable,
} from '../frame/parts.ts';
import { rowStage } from '../frame/stage.ts';
import { badgeArt, playLegend } from './dialogs.ts';
import { badgesCountedTo, legendAction, openRematch, teamToPlay } from './rules.ts';
import { legendStore } from './store.ts';

const words = textCatalogue.legend101;

const showHelp = ({ mustWear }: LegendView) => {
  const lines = [...words.helpLines, mustWear ? words.helpWear : words.helpPractice];
  sheet(
    div(
      'lg-help',
      lines.map(line => prose(line)),
    ),
    { title: words.help },
  );
};

/** Keeps the three skills in their order where a line runs from right to left. */
const robotLine = ({ legend: { level, stats } }: LegendTeam) =>
  words
    .against(level, stats.attack, stats.defence, stats.curve)
    .replace(/\d+ \/ \d+ \/ \d+/, skills => isolateLtr(skills));

/**
 * The picked card says that the player plays as this team, where the other card has the robot's
 * level and skills. The line about wearing the shirt appears only while `mustWear` holds.
 */
const teamCard = (team: LegendTeam, mine: boolean, mustWear: boolean, choose: () => void) =>
  tappable(
    {
      class: classes('tr-choice across lg-team', mine && 'on', team.owned && 'owned', team.worn && 'worn'),
      'aria-pressed': String(mine),
    },
    choose,
    artElement(team.kit ? itemArt(team.kit) : { kind: 'none', why: 'kit' }, team.name),
    div(
      'col grow',
      fittedName(translateName(team.name)),
      small(mine ? words.youPlayAs : robotLine(team)),
      mustWear &&
        span(
          'lg-wear small',
          sign(team.worn ? 'check' : 'shirt'),
          team.worn ? words.wearing : words.notWearing,
        ),
    ),
  );

/**
 * With a price of 3 and a most of 10, a player with 2 badges sees 2 counted up to 3 and two of
 * three marks lit. With 5 badges the count goes up to 10 and all three marks are lit. A price of 0
 * still gives one mark.
 */
const about = ({ final, badges, price, maxBadges }: LegendView) =>
  div(
    'tr-two',
    div(
      'tr-card',
      bold(span('es-run', translateName(final.title), ' ', span('yellow', final.year))),
      prose(quoted(translateName(final.text)), 'soft small'),
    ),
    div(
      'tr-card accent across lg-prize',
      artElement(iconArt('folders', 'legend')),
      div('col', capsLabel(words.prize), bold(words.prizeLine)),
    ),
    div(
      'tr-card',
      div(
        'row',
        badgeArt(badges > 0),
        capsLabel(words.yourBadges),
        spacer(),
        bold(words.badgesOf(badges, badgesCountedTo(badges, { price, maxBadges }))),
      ),
      div(
        'lg-marks',
        Array.from({ length: Math.max(1, price) }, (_, mark) => badgeArt(mark < badges)),
      ),
      maxBadges !== undefined && badges >= maxBadges && small(words.badge.full(maxBadges)),
    ),
    div(
      'tr-card',
      div('row cyan', sign('help'), bold(words.howTitle)),
      prose(
        [words.howWin, words.howLose, maxBadges !== undefined && words.howMax(maxBadges)]
          .filter(Boolean)
          .join(' '),
        'soft small',
      ),
    ),
  );

export const legendScreen = (game: AppContext): Screen => {
  const { router, nav, session, row } = game;
  const cleanups = createCleanups();
  const page = competitionPage(game, { label: words.title, cls: 'lg-page', onBack: () => router.back() });
  const entrance = rowStage(game, page.box, row.entrance('legend'));
  const clock = tourClock({ now: session.serverNow, words: clockWords, onEnd: () => void reload() });
  // One element outlives the redraws, so `draw` can change the seconds in it without building the
  // button anew.
  const revengeLeft = span('small');
  let chosen: string | null = null;
  /** Kept here too, because the store forgets it when the connection is lost. */
  let known = legendStore.view;

  // The store catches a failed request itself, so a failure arrives here as the older view or as
  // null. Only with no view at all does the page show the failure, with this function as the way
  // to try again.
  const reload = async () => {
    known = (await legendStore.load()) ?? known;
    if (known) draw();
    else if (!cleanups.done) page.showFailed(reload);
  };

  const goElement = (view: LegendView, team: LegendTeam) => {
    // Returns the tap handler, bound to the view and team that the button was drawn for. The view
    // is loaded again only if `playLegend` gives a truthy answer.
    const play = (kind?: { rematch: true }) => async (pressed: HTMLElement) => {
      if (await playLegend(game, view, team, pressed, kind)) await reload();
    };
    const cost = span('kit-price box', badgeArt(true), bold(view.price));
    switch (legendAction(view, team, session.serverNow())) {
      case 'wear': {
        // A team without a `kit` has no single item to point at, so the locker opens at the jersey
        // folder instead.
        const onTap = () => nav.open('locker', team.kit ? { item: team.kit } : { folder: 'jersey' });
        const toLocker = button(words.toLocker, { kind: 'buy', icon: 'shirt', onTap });
        return div(
          'lg-go',
          sign('lock'),
          prose(words.wearToPlay(translateName(team.name)), 'small'),
          toLocker,
        );
      }
      case 'short':
        // This case is reached only with fewer badges than the price, so the difference is at
        // least 1: a price of 3 with 1 badge asks for 2 more.
        return div('lg-go', sign('lock'), bold(words.moreBadges(view.price - view.badges)), cost);
      case 'revenge': {
        const revenge = button(words.revenge, {
          kind: 'main',
          icon: 'again',
          price: { cash: view.rematch?.cash },
          onTap: play({ rematch: true }),
        });
        // Appending moves the shared element out of the button that held it before.
        revenge.append(revengeLeft);
        return revenge;
      }
      case 'go': {
        const price = { gold: view.match.fee };
        const challenge = button(words.challenge, { kind: 'main', icon: 'play', price, onTap: play() });
        challenge.append(cost);
        return challenge;
      }
    }
  };

  const content = (view: LegendView, mine: LegendTeam) => {
    // `team === mine` compares objects, not ids. It works because `draw` took `mine` from this
    // same view.
    const [first, second] = view.final.teams.map(team =>
      teamCard(team, team === mine, view.mustWear, () => {
        chosen = team.id;
        draw();
      }),
    );
    const rule = words.rematchRule(legendRules.rematchCash, legendRules.rematchMs / 1000);
    return [
      head(
        words.title,
        tag(words.today, 'gold'),
        spacer(),
        clock.el,
        helpButton(words.help, () => showHelp(view)),
      ),
      scroller('tr-fill', div('lg-teams', first, span('lg-vs', words.vs), second), about(view)),
      div('tr-foot', prose(`${words.footLine} ${rule}`, 'grow soft small'), goElement(view, mine)),
    ];
  };

  const draw = (): void => {
    const view = known;
    page.el.dataset.state = view ? 'ready' : 'loading';
    if (!view || cleanups.done) return;
    const now = session.serverNow();
    const mine = teamToPlay(view, chosen, now);
    const rematch = openRematch(view, now);
    // Keeps the default choice too. A team picked because of its rematch stays picked when the
    // rematch runs out, as long as it is in the final.
    chosen = mine.id;
    clock.set(words.endsIn, view.final.endsAt);
    if (rematch) revengeLeft.textContent = words.revengeLeft(secondsUntil(rematch.until, now));
    // The rematch is among the compared values because it becomes null when its time is up, and
    // the revenge button has to go then. The seconds are left out, as they are written straight
    // into their element above.
    page.showChanged([view, chosen, rematch], () => content(view, mine));
  };

  return {
    id: 'legend',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(clock.destroy, entrance.close);
      // This redraw counts the revenge seconds down and notices when the rematch has ended.
      cleanups.every(1000, draw);
      host.append(page.el);
      draw();
      return cleanups.run;
    },
    shown() {
      entrance.show();
      void reload();
    },
  };
};
