/*
 * Builds the info tab of a card from what the card knows so far: origin, skills, level or
 * head-to-head, league line and season badges, with the buttons below. Each small builder makes
 * one cell, and `infoTab` puts them in order and decides which ones suit the own card, another
 * player or a robot. Nothing is stored here, so the tab is simply built again when the card's data
 * changes. Values missing from the profile fall back to the session's record on the own card, and
 * parts without data are left out.
 */
import { ownEntry } from '../../../base/own-entry.ts';
import { passBadgeImage } from '../../../panels/pass-badge.ts';
import {
  headToHeadSummary,
  levelProgress,
  skillBars,
  statsSummary,
  teamLine,
} from '../../../panels/player-facts.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { titleCase } from '../../../rules/title-case.ts';
import type { Shell } from '../../../shell/context.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { bar, button, countryName, flag, h, icon, raw, tag } from '../../../ui/index.ts';
import { loadedStadiumList } from '../../../world/stadium/choice/list.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { mainButton } from './actions.ts';
import { cell, havePlayed, headToHeadCell, tabElement } from './cells.ts';
import type { CardData } from './data.ts';
import { lowerStadium, skillsCell, stadiumLabel } from './skills.ts';

const origin = (card: CardData, me: MeRecord | null) => {
  const { noCountry, info } = textCatalogue.cards;
  // The player's own card is drawn before its profile has come.
  const team = teamLine(card.profile, card.profile.team === undefined && me ? me : card.known);
  // A role without an entry in the catalogue is shown as the server wrote it.
  const role = team?.role && (ownEntry(info.role, team.role) ?? team.role);
  return h(
    'div',
    { class: 'pc-origin' },
    flag(card.nation),
    h('b', { class: 'live-ellipsis' }, card.nation ? countryName(card.nation) : noCountry),
    !card.isRobot &&
      h(
        'span',
        { class: 'pc-team' },
        raw(icon('shield')),
        h('bdi', { class: 'live-ellipsis' }, team ? translateTeamName(team.name) : info.noTeam),
        role && h('span', { class: 'soft' }, ` · ${role}`),
      ),
  );
};

/**
 * `left` is null at the top level. Otherwise it is the experience still needed for the next one:
 * level 7 with 120 left reads as 120 to level 8.
 */
const levelCell = ({ level, share, left }: NonNullable<ReturnType<typeof levelProgress>>) => {
  const words = textCatalogue.cards.info;
  return cell(
    'row',
    h('b', null, words.level(level)),
    h('div', { class: 'grow' }, bar(share, { color: 'yellow' }).el),
    h('small', { class: 'soft' }, left === null ? words.topLevel : words.xpTo(left, level + 1)),
  );
};

const lineCell = ({ nav }: Shell, card: CardData) => {
  const { cards, leagueTexts } = textCatalogue;
  const [league, record] = [card.league.facts, statsSummary(card.profile)];
  // Either half may be missing, as the league and the match figures are known independently of
  // each other.
  const line = dotted(
    league && cards.info.league(league.step, stadiumLabel(league.stadium)),
    record && leagueTexts.matchesAndRate(record.matches, record.winRate),
  );
  const gear = button(cards.info.changeGear, {
    size: 'small',
    icon: 'shirt',
    onTap: () => nav.open('locker'),
  });
  return cell('row pc-line', h('small', { class: 'grow' }, line), gear);
};

const passBadgesCell = (given: readonly string[] = []) => {
  const { seasonBadges, seasonBadgeCount } = textCatalogue.leagueTexts;
  // Trimming comes before the set, so that ids differing only in spaces count once: ' a', 'a' and
  // '' leave just 'a'. The count in the tag uses this cleaned list.
  const ids = [...new Set(given.map(id => id.trim()).filter(Boolean))];
  const badges = ids.map(id => h('span', { title: titleCase(id) }, passBadgeImage(id, 'pc-pass-badge')));
  return (
    ids.length > 0 &&
    cell(
      'row',
      h(
        'div',
        { class: 'col' },
        h('b', { class: 'small cyan' }, seasonBadges),
        tag(seasonBadgeCount(ids.length), 'gold'),
      ),
      h('div', { class: 'pc-strip grow', 'data-keep': 'pass-badges' }, badges),
    )
  );
};

/**
 * The friend buttons come ready-made in `actions`, and an empty list leaves out their row.
 */
export const infoTab = (shell: Shell, card: CardData, actions: HTMLElement[]) => {
  const {
    profile,
    subject: { self },
  } = card;
  // Stays null on another player's card, so that the fallbacks below can't put the viewer's own
  // figures there.
  const me = self ? shell.session.me : null;
  const league = card.league.facts;
  // Undefined until the stadium list has loaded, and then no lower stadium is worked out for the
  // skills.
  const here = loadedStadiumList()?.find(({ id }) => id === lobbyStadium(shell.prefs));
  // Where the server doesn't balance skills, the league's cap holds in every stadium.
  const lower = me && league && here?.lower && lowerStadium(league, here.id, me.homeStadium);
  const level = self && levelProgress(profile.progress ?? me?.progress);
  // False on the own card, where a head-to-head makes no sense. The cell is also left out here
  // when the two have never played.
  const together = !self && headToHeadSummary(profile);
  const main = mainButton(shell, card);
  return tabElement(
    'info',
    h(
      'div',
      { class: 'so-scroll fades-below', 'data-keep': 'info' },
      origin(card, me),
      skillsCell({ skills: skillBars(profile), self, league, lower }),
      level && levelCell(level),
      together && havePlayed(together) && headToHeadCell(together),
      self && lineCell(shell, card),
      !card.isRobot && passBadgesCell(profile.passBadges ?? me?.passBadges),
    ),
    actions.length > 0 && h('div', { class: 'pc-actions' }, actions),
    main && h('div', { class: 'pc-main' }, main),
  );
};
