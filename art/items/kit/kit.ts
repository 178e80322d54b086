// A kit from its row: the painted cloth, and the pieces in 3D on it.
import { layer, materials, partsOf } from '../materials.ts';
import { itemBudget, modelFile } from '../model-file.ts';
import type { ItemModel } from '../recipe.ts';
import type { Palette, Row } from '../row.ts';
import type { MannequinPart } from '../studio/sittings.ts';
import { characters } from './characters.ts';
import type { KitLook } from './look.ts';
import { paddingOf } from './padding.ts';
import { clothPicture, cutPicture, paintZones } from './paint/cloth.ts';
import { cutsOf, pieceOf } from './pieces/pieces.ts';

export type CharacterLook = { colours: Palette; character: keyof typeof characters };

export type KitRow = Row<KitLook | CharacterLook>;

/** The picture shows a toy's limbs under what sits on bare skin, which would float else. */
const shownWith = ({ wear = '' }: KitLook): MannequinPart[] => [
  'clothes',
  ...(/bracers|cuffs/.test(wear) && !/sleeves/i.test(wear) ? (['toyArms'] as const) : []),
  ...(/legCuffs|kneePads/.test(wear) && !/trousers/i.test(wear) ? (['toyLegs', 'socks'] as const) : []),
];

/**
 * The order matters: the pieces and the padding must be known before the cloth is saved, because
 * the cloth picture gets only the bytes they leave.
 */
export const kitModel = async (look: KitLook | CharacterLook): Promise<ItemModel> => {
  // A character look has no paint or wear, so it must leave here, before paintZones reads them.
  if ('character' in look) {
    const pieces = characters[look.character](...look.colours).map(one => pieceOf(one));
    return { parts: partsOf('character', pieces), sitting: { on: [] } };
  }
  const zones = paintZones(look);
  const cuts = cutsOf(look);
  // The print picture is made only if some piece asks for the colour print, and then every cut is
  // given the same material.
  const printed = cuts.some(({ colour }) => colour === 'print')
    ? { ...materials.sheet, name: 'printed', picture: { name: 'print', bytes: await cutPicture(zones) } }
    : undefined;
  const pieces = partsOf(
    'kit',
    cuts.map(one => pieceOf(one, printed)),
  );
  const padding = paddingOf(cuts);
  // The extras key is left out altogether when no badge needs to come forward.
  const cloth = (picture: Uint8Array) => ({
    ...layer('cloth', picture),
    ...(padding && { extras: { padding } }),
  });
  // Weighs the whole file with a four-byte picture in the cloth's place; the budget less that and
  // 64 more bytes is what the picture may take. clothPicture throws if even its coarsest save is
  // larger.
  const room =
    itemBudget.bytes - 64 - (await modelFile({ parts: [cloth(new Uint8Array(4)), ...pieces] })).length;
  return {
    parts: [cloth(await clothPicture(zones, room)), ...pieces],
    sitting: { ...(look.cut && { body: look.cut }), on: shownWith(look) },
  };
};
