/*
 * Draws the emblem of a league and finds out which league a player is in. Leagues are steps
 * counted from 1, and the emblems lie in that order, so a step leads straight to its drawing.
 * Steps outside the range are clamped for the picture alone, while the words keep the step as it
 * was parsed. Drawings are SVG text, which becomes part of an element only in the badge.
 */
import { isNumber } from '../base/loose-numbers.ts';
import { clamp } from '../base/numbers.ts';
import './league.css';
import { parseLeagueStep } from '../rules/competitions/leagues.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { textCatalogue } from '../text/index.ts';
import { h, raw } from '../ui/element.ts';

/**
 * The colour is taken from the surrounding text, so CSS can tint a stroke through `color`.
 */
const stroke = (d: string, width = 1.7) =>
  `<path d="${d}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const fill = (d: string, colour = 'currentColor') => `<path d="${d}" fill="${colour}"/>`;

const shield = 'M10 2.2 4.4 4v5.6c0 3.7 2.2 6.3 5.6 7.9 3.4-1.6 5.6-4.2 5.6-7.9V4z';
/**
 * `y` is the height of the tip, and the two ends lie 2.1 lower. Stacked chevrons differ only in
 * this number.
 */
const chevron = (y: number) => `M7.2 ${y + 2.1} 10 ${y}l2.8 2.1`;
const smallStar = 'M10 6.2l1.15 2.35 2.6.37-1.88 1.83.45 2.58L10 12.1l-2.32 1.23.45-2.58-1.88-1.83 2.6-.37z';

/**
 * The position is the step less one, so the order matters. A drawing added at the end raises the
 * highest step that `clampStep` lets through.
 */
const emblems = [
  stroke(shield) + stroke(chevron(8.6), 1.9),
  stroke(shield) + stroke(chevron(6.9), 1.9) + stroke(chevron(10.4), 1.9),
  stroke('M10 1.4 3.4 3.4v6.3c0 4.2 2.6 7.2 6.6 8.9 4-1.7 6.6-4.7 6.6-8.9V3.4z') +
    stroke(chevron(5.5), 1.7) +
    stroke(chevron(8.8), 1.7) +
    stroke(chevron(12.1), 1.7),
  stroke('M10 1.3 3.9 4.6v5.2L10 18.7l6.1-8.9V4.6z') +
    fill('M10 4.9l1.25 3.05L14.3 9.2l-3.05 1.25L10 13.5l-1.25-3.05L5.7 9.2l3.05-1.25z'),
  stroke('M10 2.6 5.9 4v5.7c0 3.2 1.6 5.5 4.1 7 2.5-1.5 4.1-3.8 4.1-7V4z') +
    stroke('M5.7 6.4.9 5.2c.2 2.8 1.9 4.7 4.9 5.1M14.3 6.4l4.8-1.2c-.2 2.8-1.9 4.7-4.9 5.1', 1.5) +
    fill(smallStar),
  fill(
    'M6.3 5.8.6 3.2c0 3 .9 5 2.7 6.1-.8.1-1.3 0-1.9-.2.8 2.3 2.7 3.6 5.4 3.6zM13.7 5.8l5.7-2.6c0 3-.9 5-2.7 6.1.8.1 1.3 0 1.9-.2-.8 2.3-2.7 3.6-5.4 3.6z',
    '#ffe484',
  ) +
    stroke('M10 1.9 6 3.7v6.1c0 3.5 1.5 6 4 7.9 2.5-1.9 4-4.4 4-7.9V3.7z') +
    fill('M10 5l3 4.5-3 4.5-3-4.5z', '#ffe484') +
    fill('M10 7.3l1.5 2.2L10 11.7 8.5 9.5z', '#fff'),
  `<path d="M10 7.6 4.9 9.1v3.1c0 3 1.9 5.1 5.1 6.7 3.2-1.6 5.1-3.7 5.1-6.7V9.1z" fill="currentColor" fill-opacity=".22" stroke="#ffd23d" stroke-width="1.5" stroke-linejoin="round"/>` +
    fill('M4.4 1.4l2.9 2.3L10 .6l2.7 3.1 2.9-2.3-.8 5.3H5.2z', '#ffd23d') +
    fill('M10 9.7l.95 1.95 2.15.3-1.55 1.52.37 2.14L10 14.6l-1.92 1.01.37-2.14-1.55-1.52 2.15-.3z', '#fff'),
];

/**
 * With seven emblems, step 9 becomes 7 and step 0 becomes 1.
 */
const clampStep = (step: number) => clamp(step, 1, emblems.length);

export const leagueEmblemSvg = (step: number): string =>
  `<svg class="es-league-svg" viewBox="0 0 20 20" aria-hidden="true">${emblems[clampStep(step) - 1] ?? emblems[0]}</svg>`;

/**
 * Steps start at 1, so a 0 doesn't count as one and `playerLeagueStep` goes on to the league's id.
 */
const isStep = (value: unknown): value is number => isNumber(value) && value >= 1;

/**
 * The keys must be in lower case, as the id is trimmed and lowered before the lookup.
 */
const namedSteps: Record<string, number> = { second: 1, first: 2, prime: 4, master: 6, top: 7 };

/**
 * A numeric step comes first and is rounded, so 2.6 gives 3. Otherwise the id is parsed, and after
 * that looked up as a name: " Prime " gives 4 if parsing finds no step in it. Null means that no
 * league could be told.
 */
export const playerLeagueStep = (me: Pick<MeRecord, 'league'> | null | undefined): number | null => {
  const league = me?.league;
  if (!league) return null;
  if (isStep(league.step)) return Math.round(league.step);
  return parseLeagueStep(league.id) ?? namedSteps[String(league.id).trim().toLowerCase()] ?? null;
};

export type LeagueEmblemOptions = { label?: string; size?: string; showLabel?: boolean; cls?: string };

export const leagueEmblem = (
  value: unknown,
  { label, size, showLabel = false, cls }: LeagueEmblemOptions = {},
): HTMLElement | null => {
  const step = parseLeagueStep(value);
  // Null lets the caller show something else in place of the emblem, as the nameplate does with
  // its plain word.
  if (step === null) return null;
  const words = label ?? textCatalogue.kit.league(step);
  // With a visible label the words are read from the label itself. Without one the badge takes the
  // role of an image and carries them as its name, so they are not read twice.
  return h(
    'span',
    {
      class: ['es-badge-league es-league-emblem', size && `size-${size}`, showLabel && 'with-label', cls]
        .filter(Boolean)
        .join(' '),
      'data-league': clampStep(step),
      title: words,
      role: !showLabel && 'img',
      'aria-label': !showLabel && words,
    },
    raw(leagueEmblemSvg(step)),
    showLabel && h('span', { class: 'es-league-label' }, words),
  );
};
