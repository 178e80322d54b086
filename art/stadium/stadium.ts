// The files of one stadium: its model, its seats and its picture.
import { type Part, writeGlb } from '../tools/gltf.ts';
import { oneFile, type Recipe, type Thing } from '../tools/recipe.ts';
import { atlasPicture, seatMask } from './atlas.ts';
import { stadiumParts } from './building.ts';
import { postcard } from './postcard.ts';
import { seatAreas } from './seats.ts';
import type { Theme } from './theme.ts';

export const stadiumRecipe = (theme: Theme): Recipe => {
  const [model, picture] = [`models/stadium/${theme.id}/stadium.glb`, `icons/stadiums/${theme.id}.webp`];
  const make: Thing['make'] = async write => {
    // Built once for both files, so the picture shows the very parts that the model holds.
    const parts = await stadiumParts(theme);
    write(model, await writeGlb({ parts }));
    write(picture, await postcard(parts));
  };
  // The seats need only the theme, so they are an entry of their own and don't wait for the parts.
  return [
    { name: `stadium ${theme.id}`, files: [model, picture], make },
    oneFile(`models/stadium/${theme.id}/seats.json`, () => JSON.stringify(seatAreas(theme))),
  ];
};

/**
 * For the stadium whose seats take a room's colour: the mask for that, and a picture with empty seats for each room.
 */
export const colouredSeatsRecipe = (theme: Theme, rooms: Record<string, string>): Recipe => {
  const fileOf = (room: string) => `icons/stadiums/${theme.id}-${room}.webp`;
  const make: Thing['make'] = async write => {
    // The costly parts are built once, without the crowd, and shared by all the rooms.
    const empty = (await stadiumParts(theme)).filter(({ name }) => !name.includes('crowd'));
    for (const [room, seat] of Object.entries(rooms)) {
      const picture = await atlasPicture({ ...theme.stands, seat });
      // Only the part with the seats gets the room's atlas, and on a copy. The shared parts stay
      // as they are, so one room's colour can't carry over into the next; parts with other names
      // pass through unchanged.
      const repainted = (part: Part) =>
        part.name === 'stadium_main' ? { ...part, surface: { ...part.surface!, picture } } : part;
      write(fileOf(room), await postcard(empty.map(repainted)));
    }
  };
  return [
    { name: `pictures of ${theme.id}'s rooms`, files: Object.keys(rooms).map(fileOf), make },
    oneFile(`models/stadium/${theme.id}/seat-mask.png`, () => seatMask(theme.stands)),
  ];
};
