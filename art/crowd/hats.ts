// What a home crowd wears on its heads, drawn round the middle of a face that is 84 wide and 90 high.
const filled = (outline: string, colour: string) => `<path d="${outline}" fill="${colour}"/>`;
const brim = (half: number, colour: string, y = -30) =>
  `<rect x="${-half}" y="${y}" width="${half * 2}" height="15" rx="7" fill="${colour}"/>`;
const dot = (x: number, y: number, radius: number, colour: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;
const crown = (colour: string) => filled('M-46 -20Q-46 -64 0 -64Q46 -64 46 -20z', colour);
const peak = (colour: string) => filled('M-40 -26Q-14 -70 8 -118Q20 -66 40 -26z', colour);

export const hats = {
  santa:
    filled('M-46 -22Q-30 -96 44 -78Q30 -60 46 -22z', '#C9303C') +
    brim(50, '#F2F2F6') +
    dot(48, -76, 12, '#F2F2F6'),
  bobble: crown('#3F7FC4') + brim(49, '#E6F0FA') + dot(0, -70, 15, '#E6F0FA'),
  witch: peak('#2A2040') + filled('M-34 -42h68l6 14h-80z', '#F08A24') + brim(66, '#2A2040'),
  wizard: peak('#5B44B8') + brim(60, '#47339A') + dot(2, -62, 9, '#FFD86B'),
  party:
    filled('M-26 -40L0 -112L26 -40z', '#F27BA8') +
    filled('M-17 -64h34l5 12h-44z', '#FFF1C9') +
    dot(0, -110, 9, '#FFE27A'),
  crown: filled('M-36 -32L-44 -78L-20 -58L0 -88L20 -58L44 -78L36 -32z', '#F2C240'),
  pirate:
    filled('M-68 -18Q-44 -38 -34 -66Q0 -88 34 -66Q44 -38 68 -18Q0 -36 -68 -18z', '#26222E') +
    dot(0, -55, 10, '#F2ECDC'),
  space: `<circle r="56" fill="#BFE4FF" fill-opacity=".25" stroke="#E6ECF6" stroke-width="15"/>`,
  headband: brim(47, '#F4F0E6', -36) + dot(0, -28, 8, '#D1343A') + dot(0, -60, 13, '#221815'),
  reed: filled('M-68 -18L0 -72L68 -18Q0 -30 -68 -18z', '#DDBB70'),
  straw: crown('#E8C878') + brim(46, '#D0503C', -42) + brim(68, '#DDBB68'),
  explorer: crown('#D5C391') + brim(62, '#B9A571') + dot(0, -64, 6, '#B9A571'),
  headcloth:
    filled('M-64 46L-48 -36Q0 -78 48 -36L64 46H42V-20H-42V46z', '#E8BC48') +
    filled(
      'M-60 24h18v11h-20zM-55 -2h13v11h-15zM42 24h18l2 11h-20zM42 -2h13l2 11h-15zM-42 -42h84l7 10h-98z',
      '#27539E',
    ),
  hard: crown('#F2B52A') + brim(54, '#D99718') + filled('M-7 -68h14v38h-14z', '#FFD566'),
  goggles:
    brim(47, '#2C3350', -42) +
    [-19, 19].map(x => dot(x, -35, 18, '#E6ECF6') + dot(x, -35, 12, '#4FE0D0')).join(''),
  flowers: [-40, -21, 0, 21, 40]
    .map((x, k) => dot(x, -46 + Math.abs(x) * 0.4, 13, k % 2 ? '#FFF4F6' : '#F592B4'))
    .join(''),
  plume:
    crown('#C9A04A') +
    brim(48, '#A9802F') +
    filled('M-30 -58Q-34 -100 0 -102Q34 -100 30 -58Q0 -70 -30 -58z', '#B8323A'),
};
export type Hat = keyof typeof hats;
