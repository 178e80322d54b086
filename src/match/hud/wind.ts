/*
 * Turns the wind of a match room into an angle, a level and words for them, then draws that into a
 * chip. `windInfo` accepts the loose shapes and answers null when there is no wind to show;
 * `describe` derives the rest from a clean angle and level. `renderWindChip` takes that result,
 * null included, and adds the viewer's own turn.
 */
import { numberOr } from '../../base/loose-numbers.ts';
import { clamp } from '../../base/numbers.ts';
import { funShareConstant, funTuning } from '../../rules/items/fun-variants.ts';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/index.ts';

const directions = ['up', 'up-right', 'right', 'down-right', 'down', 'down-left', 'left', 'up-left'] as const;

export type WindInfo = {
  /** Where it blows to: 0 from the shooter toward the goal, 90 to the shooter's right. */
  angleDeg: number;
  /** 1 to 10. */
  level: number;
  intensity: 'low' | 'mid' | 'high';
  dir: (typeof directions)[number];
};

/** The wind as a match room sends it. A number alone is the sideways part. */
export type Wind =
  | number
  | {
      windAccel?: number | null;
      windAccelZ?: number | null;
      windLevel?: number | null;
      windAngleDeg?: number | null;
    }
  | null
  | undefined;

const faintest = 0.05;
/** The accelerations that level 1 and level 10 stand for. */
const { windMin: weakest, windMax: strongest } = funTuning;

const clampLevel = (level: number) => clamp(Math.round(level), 1, 10);
/**
 * Linear between the two tuning values: a strength halfway between them gives 1 + 4.5, which
 * rounds to level 6. Strengths outside them end at 1 or 10.
 */
const levelOf = (strength: number) => clampLevel(1 + ((strength - weakest) / (strongest - weakest)) * 9);
/**
 * The second remainder brings negatives into 0 to 359: -45 becomes 315, and 359.6 rounds to 360
 * and so to 0.
 */
const wholeTurn = (degrees: number) => ((Math.round(degrees) % 360) + 360) % 360;

export const windInfo = (wind: Wind): WindInfo | null => {
  if (wind === null || wind === undefined) return null;
  if (typeof wind === 'number') {
    if (!Number.isFinite(wind) || Math.abs(wind) < faintest) return null;
    return describe(wind < 0 ? 270 : 90, levelOf(Math.abs(wind)));
  }
  const across = numberOr(wind.windAccel, 0);
  const along = numberOr(wind.windAccelZ, 0);
  const given = numberOr(wind.windLevel, 0);
  // A given level of 1 or more counts as wind even when both accelerations are missing or tiny.
  if (given < 1 && Math.hypot(across, along) < faintest) return null;
  // Negative `along` blows toward the goal, hence the minus: across 0 and along -2.2 give 0
  // degrees, across 3 and along 0 give 90.
  const angle = numberOr(wind.windAngleDeg, (Math.atan2(across, -along) * 180) / Math.PI);
  return describe(
    angle,
    given >= 1 ? clampLevel(given) : levelOf(Math.hypot(across, along / funShareConstant)),
  );
};

const describe = (angle: number, level: number): WindInfo => {
  // Must be whole and within 0 to 359, or the lookup in `directions` could miss. Each direction
  // spans 45 degrees around its centre: 350 + 22.5 wraps to 12.5, which is still 'up'.
  const angleDeg = wholeTurn(angle);
  return {
    angleDeg,
    level,
    intensity: level >= 8 ? 'high' : level >= 4 ? 'mid' : 'low',
    dir: directions[Math.floor(((angleDeg + 22.5) % 360) / 45)]!,
  };
};

/** Draws the wind into its chip, for a viewer who is turned `turnDeg` away from the shooter's direction. */
export const renderWindChip = (element: HTMLElement, info: WindInfo | null, turnDeg = 0) => {
  element.hidden = info === null;
  const viewAngle = info && wholeTurn(info.angleDeg + turnDeg);
  const facts = {
    dir: info?.dir,
    angle: info?.angleDeg,
    viewAngle,
    level: info?.level,
    intensity: info?.intensity,
  };
  // `??` keeps an angle of 0 as "0"; without wind each attribute is emptied.
  for (const [name, value] of Object.entries(facts)) element.dataset[name] = String(value ?? '');
  if (!info) {
    element.replaceChildren();
    return;
  }
  const label = textCatalogue.fun.hud.windLevel(info.level);
  element.setAttribute('aria-label', `${label} (${viewAngle}°)`);
  element.replaceChildren(
    h(
      'span',
      { class: 'fh-wind-dial', 'aria-hidden': 'true' },
      h('i', { class: 'fh-wind-ticks' }),
      h('i', { class: 'fh-wind-arrow', style: { transform: `rotate(${viewAngle}deg)` } }),
    ),
    h('span', { class: 'fh-wind-label' }, label),
  );
};
