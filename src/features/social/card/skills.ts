// Shows the three skills, and the league's cap on them.
import { clamp } from '../../../base/numbers.ts';
import type { SkillBar } from '../../../panels/player-facts.ts';
import { statSign } from '../../../panels/stat-sign.ts';
import { type StadiumKey, stadiumBelow, stadiumCap, uncapped } from '../../../rules/competitions/leagues.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, tag } from '../../../ui/index.ts';
import { isKnownStadium, stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { cell } from './cells.ts';

/**
 * The cap that the player's league puts on each skill, and the stadium it belongs to.
 */
export type LeagueCap = { step: number; stadium: StadiumKey; statCap: number };

export const stadiumLabel = (key: StadiumKey) =>
  isKnownStadium(key) ? stadiumName(key) : textCatalogue.leagueTexts.stadiumLabelFallback[key];

/** The chosen stadium, if its cap on skills is lower than that of the player's league; otherwise null. */
export const lowerStadium = (league: LeagueCap, chosen: string, homeStadium?: string) => {
  // A stadium without a cap entry gives nothing here, and the result is then null.
  const lower = stadiumCap(chosen);
  // The home stadium decides what counts as lower; the league's own stands in when none is given
  // or it has no cap entry.
  const home = stadiumCap(homeStadium)?.key ?? league.stadium;
  if (!lower || !stadiumBelow(lower.key, home) || lower.cap >= league.statCap) return null;
  return { name: stadiumLabel(lower.key), cap: lower.cap, homeName: stadiumLabel(home) };
};

/**
 * Points as a width on a bar whose full length is `uncapped`: half of that gives "50.00%", and
 * more than all of it stays at "100.00%".
 */
const share = (points: number) => `${((clamp(points, 0, uncapped) / uncapped) * 100).toFixed(2)}%`;

/**
 * For zero or fewer points this returns false, so the bar gets no empty element.
 */
const segment = (cls: string, points: number) =>
  points > 0 && h('i', { class: cls, style: { width: share(points) } });

/**
 * The cap cuts what gear adds before it cuts what was trained. With total 70, gear 20 and cap 60,
 * trained is 50 and counted is 60, so the bar shows 50 trained, 10 gear and 10 over, and the text
 * reads "→60". With cap 80 nothing is over, and the text reads "+20". Without a skill the bar
 * stays empty and the number gives way to a word.
 */
const skillRow = (key: SkillBar['key'], skill: SkillBar | undefined, cap: number) => {
  const { total = 0, gear = 0 } = skill ?? {};
  const trained = Math.min(total - gear, cap);
  const counted = Math.min(total, cap);
  const capped = total > cap;
  return h(
    'div',
    { class: 'pc-skill', 'data-skill': key },
    statSign(key),
    h('span', { class: 'live-ellipsis' }, textCatalogue.shop.stat[key]),
    h(
      'div',
      { class: 'pc-skill-bar' },
      segment('trained', trained),
      segment('gear', counted - trained),
      segment('over', Math.min(total, uncapped) - counted),
      cap < uncapped && h('u', { style: { left: share(cap) } }),
    ),
    h('b', null, skill ? total : textCatalogue.cards.none),
    h('small', { class: capped ? 'yellow' : 'green' }, capped ? `→${counted}` : gear > 0 && `+${gear}`),
  );
};

type Spec = {
  skills: SkillBar[] | null;
  self: boolean;
  league: LeagueCap | null;
  lower?: ReturnType<typeof lowerStadium> | false;
};

/**
 * The bars are measured against the league's cap, or `uncapped` without a league. A lower stadium
 * doesn't change them: it only adds a badge and a note. Rows follow `statKeys`, so a skill missing
 * from the list still gets its row.
 */
export const skillsCell = ({ skills, self, league, lower }: Spec) => {
  const { cards, leagueTexts } = textCatalogue;
  const cap = league?.statCap ?? uncapped;
  const leagueChip = league && tag(leagueTexts.leagueCapBadge(league.step, cap), 'official');
  leagueChip?.setAttribute('data-stadium', league?.stadium ?? '');
  return cell(
    'pc-skills',
    h(
      'div',
      { class: 'pc-heading' },
      h('b', { class: 'grow' }, self ? cards.info.yourSkills : cards.info.skills),
      h('small', { class: 'pc-legend trained' }, leagueTexts.trained),
      h('small', { class: 'pc-legend gear' }, leagueTexts.gear),
      leagueChip,
      lower && tag(leagueTexts.stadiumCapBadge(lower.name, lower.cap), 'gold'),
    ),
    statKeys.map(key =>
      skillRow(
        key,
        skills?.find(skill => skill.key === key),
        cap,
      ),
    ),
    lower &&
      h(
        'small',
        { class: 'yellow es-prose' },
        leagueTexts.stadiumCapNote(lower.name, lower.cap, lower.homeName, cap),
      ),
  );
};
