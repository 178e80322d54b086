import { clamp } from '../../base/numbers.ts';

/** The net's mesh: a sheet over roof and back, then the left and the right side. */
export const netLayout = {
  halfWidth: 3.5625,
  top: 2.958,
  depth: 2.157,
  /** Metres of net in one repeat of its picture. */
  tile: 0.287,
  spans: 12,
  roofRows: 3,
  backRows: 6,
};

const { halfWidth, top, depth, tile, spans, roofRows, backRows } = netLayout;
const columns = spans + 1;
const sheetRows = roofRows + backRows + 1;
const panelPoints = (backRows + 1) * (roofRows + 1);
export const netVertexCount = sheetRows * columns + 2 * panelPoints;

export type NetForm = {
  /** The upper edge at the back. */
  ridgeZ: number;
  ridgeY: number;
  roofArch: number;
  backYLift: number;
  backZCurve: number;
  /** How far the middle hangs. */
  ridgeSag: number;
  backSag: number;
};

export type NetProfile = 'box' | 'classic' | 'themed';

export const netProfiles: Readonly<Record<NetProfile, NetForm>> = {
  box: {
    ridgeZ: 2.02,
    ridgeY: 2.915,
    roofArch: 0.25,
    backYLift: 0,
    backZCurve: 0.2,
    ridgeSag: 0.024,
    backSag: 0.025,
  },
  classic: {
    ridgeZ: 1.46,
    ridgeY: 2.66,
    roofArch: 0.15,
    backYLift: 0.06,
    backZCurve: 0.42,
    ridgeSag: 0.038,
    backSag: 0.028,
  },
  themed: {
    ridgeZ: 1.68,
    ridgeY: 2.78,
    roofArch: 0.2,
    backYLift: 0.03,
    backZCurve: 0.3,
    ridgeSag: 0.03,
    backSag: 0.025,
  },
};

/** The outline seen from the side, from the bar over the ridge to the ground. */
const outlineZ = new Float64Array(sheetRows);
const outlineY = new Float64Array(sheetRows);
/** Length of net from the bar to each row. */
const outlineRun = new Float64Array(sheetRows);

const outline = ({ ridgeZ, ridgeY, roofArch, backYLift, backZCurve }: NetForm) => {
  for (let row = 0; row <= roofRows; row++) {
    const t = row / roofRows;
    outlineZ[row] = -ridgeZ * t;
    outlineY[row] = top - (top - ridgeY) * (roofArch * t + (1 - roofArch) * t * t);
  }
  for (let row = 1; row <= backRows; row++) {
    const t = row / backRows;
    outlineZ[roofRows + row] = -ridgeZ - (depth - ridgeZ) * (t + backZCurve * t * (1 - t));
    outlineY[roofRows + row] = Math.max(0, ridgeY * (1 - t) * (1 + backYLift * t));
  }
  outlineZ[sheetRows - 1] = -depth;
  outlineY[sheetRows - 1] = 0;
  for (let row = 1; row < sheetRows; row++) {
    outlineRun[row] =
      outlineRun[row - 1] + Math.hypot(outlineZ[row] - outlineZ[row - 1], outlineY[row] - outlineY[row - 1]);
  }
};

/** Gives the net's mesh a form. Returns false when the mesh isn't laid out as a net. */
export const shapeNet = (
  profile: NetProfile,
  positions: Float32Array,
  uvs: Float32Array | null = null,
): boolean => {
  if (positions.length !== netVertexCount * 3) return false;
  const form = netProfiles[profile];
  const texture = uvs?.length === netVertexCount * 2 ? uvs : null;
  outline(form);
  let vertex = 0;
  const put = (x: number, y: number, z: number, u: number, v: number) => {
    positions[vertex * 3] = x;
    positions[vertex * 3 + 1] = y;
    positions[vertex * 3 + 2] = z;
    if (texture) {
      texture[vertex * 2] = u;
      texture[vertex * 2 + 1] = v;
    }
    vertex += 1;
  };

  for (let row = 0; row < sheetRows; row++) {
    for (let column = 0; column < columns; column++) {
      const x = ((column / spans) * 2 - 1) * halfWidth;
      const hang = Math.max(0, 1 - (x / halfWidth) ** 2);
      let y = outlineY[row];
      let z = outlineZ[row];
      if (row > 0 && row <= roofRows) {
        const t = row / roofRows;
        y -= form.ridgeSag * hang * t * (1.45 - 0.45 * t);
      } else if (row > roofRows && row < sheetRows - 1) {
        const t = (row - roofRows) / backRows;
        y -= form.ridgeSag * hang * (1 - t);
        z += form.backSag * hang * Math.sin(Math.PI * t);
      }
      put(x, Math.max(0, y), clamp(z, -depth, 0), (x + halfWidth) / tile, outlineRun[row] / tile);
    }
  }
  for (const x of [-halfWidth, halfWidth]) sidePanel(x, form, put);
  return true;
};

/** A patch spanned by the roof's edge, the ground, the front post and the back's edge. */
const sidePanel = (
  x: number,
  { ridgeZ, ridgeY }: NetForm,
  put: (x: number, y: number, z: number, u: number, v: number) => void,
) => {
  for (let row = 0; row <= backRows; row++) {
    const s = row / backRows;
    for (let point = 0; point <= roofRows; point++) {
      const b = point / roofRows;
      const back = roofRows + row;
      const patchZ =
        (1 - s) * outlineZ[point] - s * depth * b + b * outlineZ[back] + (1 - s) * b * ridgeZ + s * b * depth;
      const patchY =
        (1 - s) * outlineY[point] +
        (1 - b) * top * (1 - s) +
        b * outlineY[back] -
        (1 - s) * ((1 - b) * top + b * ridgeY);
      const y = row === backRows ? 0 : clamp(patchY, 0, top);
      const z = point === 0 ? 0 : clamp(patchZ, -depth, 0);
      put(x, y, z, -z / tile, (top - y) / tile);
    }
  }
};
