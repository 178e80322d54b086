// A ball made of a cube's six faces, and its picture with the faces side by side: even all over, and without poles.
import { emptyMesh, type Mesh, scaled, unit, type Vec3 } from '../tools/mesh.ts';

const faceSize = 256;
/** pixels of the next face kept round each one, so that no seam shows from afar */
const margin = 6;

type Face = { out: Vec3; right: Vec3; down: Vec3 };
const faces: Face[] = [
  { out: [1, 0, 0], right: [0, 0, -1], down: [0, -1, 0] },
  { out: [-1, 0, 0], right: [0, 0, 1], down: [0, -1, 0] },
  { out: [0, 1, 0], right: [1, 0, 0], down: [0, 0, 1] },
  { out: [0, -1, 0], right: [1, 0, 0], down: [0, 0, -1] },
  { out: [0, 0, 1], right: [1, 0, 0], down: [0, -1, 0] },
  { out: [0, 0, -1], right: [-1, 0, 0], down: [0, -1, 0] },
];

/** Direction of a place on a face, -1 to 1 both ways; even steps give even pieces of the ball. */
const direction = ({ out, right, down }: Face, u: number, v: number): Vec3 => {
  const [a, b] = [Math.tan((u * Math.PI) / 4), Math.tan((v * Math.PI) / 4)];
  return unit([0, 1, 2].map(k => out[k] + right[k] * a + down[k] * b) as Vec3);
};

export const cubeSphere = (radius: number, cells: number): Mesh => {
  const mesh = emptyMesh();
  const inner = faceSize - margin * 2;
  faces.forEach((face, index) => {
    const first = mesh.positions.length / 3;
    for (let row = 0; row <= cells; row++) {
      for (let column = 0; column <= cells; column++) {
        const normal = direction(face, (column / cells) * 2 - 1, (row / cells) * 2 - 1);
        mesh.positions.push(...scaled(normal, radius));
        mesh.normals.push(...normal);
        mesh.uvs.push(
          ((index % 3) * faceSize + margin + (column / cells) * inner) / (faceSize * 3),
          (Math.floor(index / 3) * faceSize + margin + (row / cells) * inner) / (faceSize * 2),
        );
        if (row === cells || column === cells) continue;
        const a = first + row * (cells + 1) + column;
        mesh.triangles.push(a, a + cells + 1, a + 1, a + 1, a + cells + 1, a + cells + 2);
      }
    }
  });
  return mesh;
};

export const cubePicture = { width: faceSize * 3, height: faceSize * 2 };

/** Where on the ball each pixel of the picture lies, row by row. */
export const pixelDirections = (): Vec3[] => {
  const { width, height } = cubePicture;
  const place = (value: number) => (((value % faceSize) + 0.5 - margin) / (faceSize - margin * 2)) * 2 - 1;
  return Array.from({ length: width * height }, (_, pixel) => {
    const [x, y] = [pixel % width, Math.floor(pixel / width)];
    return direction(faces[Math.floor(y / faceSize) * 3 + Math.floor(x / faceSize)], place(x), place(y));
  });
};
