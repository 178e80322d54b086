/*
 * Draws a team's emblem, either that of its club or an SVG of its own crest. The crest is an
 * outline filled with the first colour, a band and a star in the second, and a dark edge on top.
 */
import { clubEmblem, crestColour, translateTeamName } from '../../../panels/team-emblem.ts';
import type { ChampionsTeam } from '../../../rules/competitions/champions.ts';
import { emblemBackground, h, raw } from '../../../ui/index.ts';
import { sign, span } from '../frame/parts.ts';

/**
 * All paths are drawn for the 40 by 44 view box used below.
 */
const outlines = {
  shield: 'M20 2 37 8V22C37 32 29 39 20 42 11 39 3 32 3 22V8Z',
  round: 'M20 3a19 19 0 0 1 0 38 19 19 0 0 1 0-38Z',
  diamond: 'M20 2 38 22 20 42 2 22Z',
  hex: 'M20 2 37 12V32L20 42 3 32V12Z',
};
const star = 'M20 9 22 14H27L23 17 24.5 22 20 19 15.5 22 17 17 13 14H18Z';

/**
 * Ids are shared by the whole page, so each crest needs its own, or its clip could point to
 * another crest's outline.
 */
let crestsDrawn = 0;

const teamCrestSvg = ({ shape, colours }: ChampionsTeam['crest']) => {
  // A shape not listed above falls back to the shield.
  const outline = outlines[shape] ?? outlines.shield;
  const clip = `tm-crest-${++crestsDrawn}`;
  return raw(`<svg viewBox="0 0 40 44" aria-hidden="true"><clipPath id="${clip}"><path d="${outline}"/></clipPath>
    <path d="${outline}" fill="${crestColour(colours[0])}"/>
    <g clip-path="url(#${clip})" fill="${crestColour(colours[1])}"><path d="M0 17h40v10H0z"/><path d="${star}"/></g>
    <path d="${outline}" fill="none" stroke="#05102b80" stroke-width="2"/></svg>`);
};

/** The emblem of the team's club, or a drawing of the team's own crest when it has no club. */
export const teamEmblem = ({ club, crest, name }: ChampionsTeam) =>
  club && emblemBackground(club)
    ? clubEmblem(club, 1.9, translateTeamName(name))
    : h('span', { class: 'tr-img', role: 'img', 'aria-label': translateTeamName(name) }, teamCrestSvg(crest));

export const emptyEmblem = () => span('tr-no-emblem', sign('shield'));
