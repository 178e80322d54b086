// Which items glow at their edges, and how.
import type { Mesh } from 'three';
import { boyVariantOf } from '../../rules/items/ids.ts';
import type { ShirtLook } from '../../rules/items/look.ts';
import { slotOfItem } from '../../rules/items/places.ts';
import { isBodyPart, isMainMesh, itemOfMesh } from '../body/meshes.ts';

/** Mythic items and items that exist only once: each has a colour of its own. */
const mythicRims: Record<string, number> = {
  'accessory-027': 0xffe573,
  'ball-065': 0x7395ff, 'ball-124': 0x73f5ff, 'ball-126': 0xffae73, 'ball-128': 0x8673ff,
  'ball-130': 0x63ff86, 'ball-132': 0xffc951, 'ball-134': 0xff5b62, 'ball-135': 0xffb673,
  'ball-136': 0xff6a80, 'ball-137': 0xffba62, 'ball-138': 0xffa773, 'ball-139': 0xffa058,
  'ball-140': 0xbfff73, 'ball-141': 0x73aaff,
  'boot-140': 0xffe773, 'boot-142': 0xff73c0, 'boot-145': 0xffbb4f, 'boot-147': 0xff6879,
  'boot-149': 0xff555c, 'boot-151': 0xbfff73, 'boot-153': 0xffc16b, 'boot-155': 0xff9857,
  'face-058': 0xffb573, 'face-060': 0xffc05a, 'face-062': 0xffb94c,
  'glove-072': 0xff7573, 'glove-161': 0x64b3ff, 'glove-163': 0xffba73, 'glove-165': 0x73a5ff,
  'glove-166': 0x73ff99, 'glove-167': 0x7391ff, 'glove-168': 0x73c2ff,
  'kit-188': 0xff7b5e, 'kit-391': 0xad73ff, 'kit-393': 0xffbe53, 'kit-396': 0xff737c,
  'kit-398': 0x5da1ff, 'kit-400': 0x73a2ff, 'kit-402': 0x49e0ff, 'kit-404': 0xffb955,
  'kit-414': 0xff9a4f, 'kit-422': 0xffe355, 'kit-424': 0xff54fb, 'kit-426': 0x6694ff,
  'kit-427': 0x73fff3, 'kit-428': 0xffe16d, 'kit-429': 0x72ffec, 'kit-430': 0xa373ff,
  'kit-431': 0x73c6ff, 'kit-432': 0xffc258, 'kit-433': 0xffc459, 'kit-434': 0x698eff,
  'kit-435': 0x8873ff, 'kit-436': 0xb273ff, 'kit-437': 0xffbc59, 'kit-438': 0xffdd73,
  'kit-439': 0x73ff79, 'kit-440': 0x6e82ff, 'kit-441': 0x73a6ff, 'kit-442': 0xff9546,
}; // biome-ignore format: a table

const legendaryItems = new Set([
  'accessory-023', 'accessory-024', 'accessory-025', 'accessory-026',
  'ball-123', 'ball-125', 'ball-127', 'ball-129', 'ball-131', 'ball-133',
  'boot-139', 'boot-141', 'boot-143', 'boot-144', 'boot-146', 'boot-148', 'boot-150',
  'boot-152', 'boot-154',
  'face-054', 'face-055', 'face-056', 'face-057', 'face-059', 'face-061',
  'glove-071', 'glove-157', 'glove-158', 'glove-159', 'glove-160', 'glove-162', 'glove-164',
  'hair-171', 'hair-172', 'hair-173', 'hair-174',
  'kit-104', 'kit-187', 'kit-390', 'kit-392', 'kit-394', 'kit-395', 'kit-397',
  'kit-399', 'kit-401', 'kit-403', 'kit-413', 'kit-421', 'kit-423', 'kit-425',
]); // biome-ignore format: a table

/** The recolours of rare items keep a glow like that of the item they come from. */
const glowRims: Record<string, [colour: number, strength: number]> = {
  'glove-074': [0x80ffd0, 0.5],
  'glove-076': [0x80ffd0, 0.5],
  'glove-077': [0xff7030, 1],
  'kit-192': [0xffd27a, 0.5],
  'kit-196': [0xffd27a, 0.5],
  'kit-197': [0xff6a2a, 0.5],
};

const legendaryColour = 0xffc93c;
const strengths = { mythic: 0.85, legendary: 0.6 };
const tierColours = { legend: 0xfad182, captain: 0xff2e2e };

const scaled = (colour: number, strength: number) =>
  [16, 8, 0].reduce((sum, shift) => sum + (Math.round(((colour >> shift) & 0xff) * strength) << shift), 0);

export const mythicColourOf = (id: string): number | undefined =>
  mythicRims[id] ?? mythicRims[boyVariantOf(id)];

export const itemRimColour = (id: string | null | undefined): number | null => {
  if (!id) return null;
  const mythic = mythicColourOf(id);
  if (mythic !== undefined) return scaled(mythic, strengths.mythic);
  if (legendaryItems.has(id)) return scaled(legendaryColour, strengths.legendary);
  return id in glowRims ? scaled(...glowRims[id]) : null;
};

/** The glow of a special shirt: a legend's kit glows, and a captain does all over but for hands, feet and ball. */
export const tierRimColour = (mesh: Mesh, tier: ShirtLook['tier']): number | null => {
  if (!tier || mesh.userData.armband) return null;
  const item = itemOfMesh(mesh);
  const slot = item && slotOfItem(item);
  if (tier === 'legend') return isMainMesh(mesh) || slot === 'kit' ? tierColours.legend : null;
  const spared =
    slot === 'gloves' ||
    slot === 'boots' ||
    slot === 'ball' ||
    isBodyPart(mesh, 'glove') ||
    isBodyPart(mesh, 'boot');
  return spared ? null : tierColours.captain;
};

/** The glow of the item that a mesh belongs to. A kit is painted onto the body, so the body has the kit's. */
export const ownRimColour = (mesh: Mesh, kit: string | undefined): number | null =>
  mesh.userData.itemFx ? null : itemRimColour(isMainMesh(mesh) ? kit : itemOfMesh(mesh));
