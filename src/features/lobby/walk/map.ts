/*
 * Builds a small top-down map whose marks are placed in percentages, so they scale with the
 * element. The walkable area and the pitch together set the bounds, and one conversion then places
 * both the fixed marks and the dot. The returned show moves the dot and is cheap enough to call on
 * every frame.
 */
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { HALFWAY_Z, type Rectangle } from '../../../world/walk/limits.ts';

const pitchMarks = {
  halfWidth: 19.9,
  length: 2 * HALFWAY_Z,
  circle: 9.15,
  box: { halfWidth: 9.2, depth: 7 },
};

const across = (halfWidth: number, zMin: number, zMax: number) => ({
  xMin: -halfWidth,
  xMax: halfWidth,
  zMin,
  zMax,
});
const percent = (share: number) => `${(share * 100).toFixed(2)}%`;

/**
 * The pitch from above, with the match's goal at the right. It shows how far the player can go, and where they
 * are.
 */
export const walkMap = (area: Rectangle) => {
  const { halfWidth, length, circle, box } = pitchMarks;
  // Whichever reaches further, the area or the pitch, sets each bound, plus 1 of margin. An area
  // inside the pitch gives x from -20.9 to 20.9.
  const [xMin, xMax] = [Math.min(area.xMin, -halfWidth) - 1, Math.max(area.xMax, halfWidth) + 1];
  const [zMin, zMax] = [Math.min(area.zMin, 0) - 1, Math.max(area.zMax, length) + 1];
  const at = (x: number, z: number) => ({
    left: percent((zMax - z) / (zMax - zMin)),
    top: percent((x - xMin) / (xMax - xMin)),
  });
  // The upper left corner is xMin with zMax, because a larger z lies further left.
  const mark = (cls: string, part: Rectangle) => {
    const width = percent((part.zMax - part.zMin) / (zMax - zMin));
    const height = percent((part.xMax - part.xMin) / (xMax - xMin));
    return h('i', { class: cls, style: { ...at(part.xMin, part.zMax), width, height } });
  };

  const dot = h('i', { class: 'wk-dot' });
  const pitch = h(
    'div',
    { class: 'wk-pitch', style: { 'aspect-ratio': (zMax - zMin) / (xMax - xMin) } },
    mark('wk-lines', across(halfWidth, 0, length)),
    mark('wk-half', across(halfWidth, HALFWAY_Z, HALFWAY_Z)),
    mark('wk-circle', across(circle, HALFWAY_Z - circle, HALFWAY_Z + circle)),
    mark('wk-box', across(box.halfWidth, 0, box.depth)),
    mark('wk-box', across(box.halfWidth, length - box.depth, length)),
    mark('wk-area', area),
    dot,
  );
  // The last place as rounded percentages, so a move too small to change them writes no style.
  let written = '';
  return {
    el: h('div', { class: 'wk-map' }, pitch, h('small', null, textCatalogue.walk101.mapNote)),
    show({ x, z }: { x: number; z: number }) {
      const place = at(x, z);
      if (place.left + place.top === written) return;
      written = place.left + place.top;
      Object.assign(dot.style, place);
    },
  };
};
