// An item by itself. What is only paint needs a bare figure to be seen on.

import { ownEntry } from '../../../base/own-entry.ts';
import { figureSubject } from '../../../items/subjects/figure.ts';
import { itemSubject } from '../../../items/subjects/item.ts';
import { encodeLook, splitLook } from '../../../rules/items/look.ts';
import { slotOfItem } from '../../../rules/items/places.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { StageSubject } from '../../../world/stage/view.ts';

/**
 * Slots listed here are shown on a figure, and the value picks the part that the camera looks at.
 * An item of any other slot is shown as its own model.
 */
const bodyViews = { kit: 'body', eyes: 'head', mouth: 'head', makeup: 'head', face: 'head' } as const;

export type Alone = { subject: StageSubject; on: 'body' | 'head' | null };

/** null when it can't be had. */
export const aloneSubject = async (
  { playerModel }: Pick<AppContext, 'playerModel'>,
  id: string,
  outfit: readonly string[],
): Promise<Alone | null> => {
  const on = ownEntry(bodyViews, slotOfItem(id));
  if (!on) {
    const subject = await itemSubject(id);
    return subject && { subject, on: null };
  }
  const { ids, look } = splitLook(outfit);
  // The outfit's whole look goes along only with a kit that the outfit already contains. Any other
  // item is seen on a figure that takes no more than girl and skin from it, and both are undefined
  // when the outfit has no look.
  const shown = on === 'body' && ids.includes(id) ? look : { girl: look?.girl, skin: look?.skin };
  return { subject: figureSubject(playerModel, { outfit: [id, ...encodeLook(shown)] }), on };
};
