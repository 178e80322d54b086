/*
 * Draws the judged ball against the goal line as a string of SVG. The ball's z alone sets its
 * place across the picture, with negative z on the goal's side. While scanning, a laser line
 * sweeps across in a neutral colour; afterwards the accent tells goal from no goal. It keeps no
 * state, so equal input and words give the same string.
 */
import { clamp } from '../../base/numbers.ts';
import type { VarCheck } from '../../sim/index.ts';
import { textCatalogue } from '../../text/index.ts';

const colours = { scan: '#14dcff', goal: '#22ee88', noGoal: '#ff3f70' };
const unitsPerMetre = 150;
const lineX = 110;
const middleY = 46;

const one = (value: number) => value.toFixed(1);

const word = (text: string, x: number, colour: string) =>
  `<text x="${x}" y="15" font-size="9.5" font-weight="800" text-anchor="middle" fill="${colour}">${text}</text>`;

const dashed = (x1: number, y1: number, x2: number, y2: number, style: string) =>
  `<line x1="${one(x1)}" y1="${one(y1)}" x2="${one(x2)}" y2="${one(y2)}" stroke-dasharray="4 3" ${style}/>`;

/** The ball and the goal line from above: the goal's side on the left, the pitch on the right. */
export const varScanPicture = ({ isGoal, atVar }: VarCheck, scanning: boolean, progress: number): string => {
  const { scan, inGoal, onPitch } = textCatalogue.matchHud.var;
  const accent = scanning ? colours.scan : isGoal ? colours.goal : colours.noGoal;
  const goalGround = !scanning && isGoal ? '#0c3322' : '#0b2218';
  // Limits the ball to 78 units either side of the line, between 32 and 188 in a drawing 220 wide.
  const ballX = lineX + clamp(atVar.z, -0.52, 0.52) * unitsPerMetre;
  const circle = (radius: string, style: string) =>
    `<circle cx="${one(ballX)}" cy="${middleY}" r="${radius}" ${style}/>`;
  // The laser runs from 28 to 192; a progress of 0.42 puts it at 96.9.
  const laserX = one(28 + clamp(progress, 0, 1) * 164);

  // SVG paints in this order, so the ball lies over the line and the laser over both. The dashed
  // upright beside the ball marks its pitch-side edge.
  return [
    // A browser that translates the page would put the words into elements that a drawing doesn't show.
    `<svg viewBox="0 0 220 92" direction="ltr" role="img" aria-label="${scan}" translate="no">`,
    `<rect x="0" y="0" width="110" height="92" fill="${goalGround}"/>`,
    '<rect x="110" y="0" width="110" height="92" fill="#0d2a1b"/>',
    word(inGoal, 52, '#90f5c4') + word(onPitch, 166, '#9fb5d9'),
    dashed(16, middleY, 204, middleY, 'stroke="#ffffff" stroke-opacity="0.18"'),
    '<rect x="107" y="0" width="6" height="92" fill="#ffffff" opacity="0.95"/>',
    dashed(lineX, 0, lineX, 92, `stroke="${accent}" stroke-width="1.5"`),
    circle('24.4', `fill="#ffffff" fill-opacity="0.22" stroke="${accent}" stroke-width="2.5"`),
    circle('20.4', 'fill="#ffffff" fill-opacity="0.3" stroke="#ffffff" stroke-opacity="0.5"'),
    circle('3', `fill="${accent}"`),
    dashed(ballX + 24.45, 19, ballX + 24.45, 75, `stroke="${accent}" stroke-width="1.5"`),
    scanning
      ? `<line x1="${laserX}" y1="0" x2="${laserX}" y2="92" stroke="${colours.scan}" stroke-width="2.5"/>`
      : '',
    '</svg>',
  ].join('');
};
