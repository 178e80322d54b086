// Small pictures of hair, gloves and boots: another shape than the body picture, so that no kit is painted onto them.
import type { Picture } from '../../tools/gltf.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import type { BodyKind } from '../body/shape.ts';
import { skinTone } from './body-picture.ts';

const picture = async (
  name: string,
  size: { width: number; height: number },
  ...content: string[]
): Promise<Picture> => ({
  name,
  bytes: await webpOfSvg(svg(size, ...content), 92),
});

const ramp = (...colours: string[]) =>
  `<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1">${colours
    .map((colour, n) => `<stop offset="${n / (colours.length - 1)}" stop-color="${colour}"/>`)
    .join('')}</linearGradient></defs>`;

const hairColours: Record<BodyKind, string[]> = {
  boy: ['#b5662f', '#8f4d22', '#6b3717', '#4d2611'],
  girl: ['#f5a246', '#dc822b', '#b35d1f', '#85401a'],
  market: ['#6b615b', '#544b46', '#403834', '#2f2926'],
};

export const hairPicture = (kind: BodyKind) =>
  picture(
    'hair',
    { width: 64, height: 128 },
    ramp(...hairColours[kind]),
    '<rect width="64" height="128" fill="url(#g)"/>',
  );

/** Hands out of white cuffs. */
export const bareHandPicture = () =>
  picture(
    'hand',
    { width: 128, height: 64 },
    `<rect width="128" height="64" fill="${skinTone(0)}"/>`,
    '<rect width="19" height="64" fill="#fff"/><rect x="64" width="19" height="64" fill="#fff"/>',
  );

export const shoePicture = () =>
  picture(
    'shoe',
    { width: 128, height: 64 },
    '<rect width="128" height="64" fill="#7a4523"/><rect y="50" width="64" height="14" fill="#2c1a10"/>',
    '<rect width="64" height="10" fill="#3d4a63"/>',
  );

export const glovePicture = () => {
  const half = (x: number, inside: string) => `
    <g transform="translate(${x} 0)">
      <rect width="256" height="256" fill="#ffffff"/>${inside}
      <rect width="72" height="256" fill="#20304f"/><rect x="64" width="12" height="256" fill="#ffcf33"/>
    </g>`;
  return picture(
    'glove',
    { width: 512, height: 256 },
    half(
      0,
      `<path d="M86 60 H150 Q172 60 172 82 V196 Q172 216 150 216 H86z" fill="#20a7f0"/>
       <rect x="186" y="28" width="46" height="26" rx="12" fill="#20a7f0"/><rect x="196" y="124" width="46" height="26" rx="12" fill="#20a7f0"/><rect x="186" y="212" width="46" height="22" rx="11" fill="#20a7f0"/>`,
    ),
    half(256, '<rect width="256" height="256" fill="#ffe58a"/>'),
  );
};

export const bootPicture = () =>
  picture(
    'boot',
    { width: 512, height: 256 },
    `<rect width="512" height="256" fill="#ffb81c"/>
     <rect y="198" width="256" height="58" fill="#ffffff"/><rect y="232" width="256" height="24" fill="#d5dbe6"/>
     <path d="M92 198 L150 70 H176 L128 198z M142 198 L190 92 H214 L176 198z" fill="#ffffff"/>
     <rect width="256" height="40" fill="#20304f"/>
     <g transform="translate(256 0)"><path d="M92 92 Q128 80 164 92 L158 256 H98z" fill="#20304f"/>
     ${[108, 132, 156].map(y => `<rect x="82" y="${y}" width="92" height="10" rx="5" fill="#ffffff"/>`).join('')}</g>`,
  );
