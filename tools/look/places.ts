import type { Studio } from './studio.ts';

/** Each saves one or more pictures; `about` holds the words that followed its name on the command line. */
export type Place = (studio: Studio, about: string[]) => Promise<void>;

export const places: Record<string, Place> = {
  title: async studio => {
    const game = await studio.game();
    await game.page.waitForTimeout(3000);
    await studio.save(game.page, 'title');
    await game.close();
  },
};
