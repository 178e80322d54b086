// Small pictures of hair, gloves and boots: another shape than the body picture, so that no kit is painted onto them.
import type { Picture } from '../../tools/gltf.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import type { BodyKind } from '../body/shape.ts';

const size = { width: 256, height: 128 };
const picture = async (name: string, ...content: string[]): Promise<Picture> => ({
  name,
  bytes: await webpOfSvg(svg(size, ...content), 92),
});

export const hairPicture = (kind: BodyKind) => {
  const [light, middle, dark] =
    kind === 'boy' ? ['#8a4f26', '#6d3a1c', '#472310'] : ['#d8812f', '#b65f1e', '#7c3a12'];
  return picture(
    'hair',
    `<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${light}"/><stop offset=".45" stop-color="${middle}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>`,
    '<rect width="256" height="128" fill="url(#g)"/>',
  );
};

export const glovePicture = () =>
  picture(
    'glove',
    '<rect width="256" height="128" fill="#ffffff"/>',
    '<rect x="0" width="40" height="128" fill="#1f2a44"/><rect x="128" width="40" height="128" fill="#1f2a44"/>',
    '<rect x="36" width="7" height="128" fill="#ff4b3e"/><rect x="164" width="7" height="128" fill="#ff4b3e"/>',
    '<rect x="60" y="34" width="36" height="60" rx="10" fill="#2fb7ff"/>',
    '<rect x="171" width="85" height="128" fill="#e9edf6"/>',
  );

export const bootPicture = () =>
  picture(
    'boot',
    '<rect width="256" height="128" fill="#ffb91d"/>',
    '<rect y="104" width="256" height="24" fill="#ffffff"/>',
    '<path d="M70 104 L110 30 H130 L98 104z M112 104 L148 40 H166 L140 104z" fill="#ffffff"/>',
    '<rect width="256" height="22" fill="#1f2a44"/>',
  );
