// Runs in the workshop's page of the display stage.
import { brightSkins } from '../../../src/items/body/bright-skins.ts';
import { FigureDresser } from '../../../src/items/figure/dresser.ts';
import { AnimatedFigure } from '../../../src/items/figure/figure.ts';
import { fetchItemModel, releaseIdleModels } from '../../../src/items/models/cache.ts';
import { loadItemModelCatalogue } from '../../../src/items/models/catalogue.ts';
import { encodeLook } from '../../../src/rules/items/look.ts';
import { meshesOf } from '../../../src/world/models/parts.ts';
import { demoOutfit } from './random-outfit.ts';

const { renderer, scene, stage, anchor, playerModel, step, dressed } = stageRig;
const perSlot = 7;

// About twice as many models as the cache holds, from every slot. Asking for them once makes sure that their files
// exist.
const bySlot = Map.groupBy((await loadItemModelCatalogue()).values(), ({ slot }) => slot);
const sample = [...bySlot.values()].flatMap(all =>
  all.filter((_, place) => place % Math.ceil(all.length / perSlot) === 0),
);
const loads = await Promise.allSettled(sample.map(({ id }) => fetchItemModel(id)));
const entries = sample.filter((_, place) => loads[place].status === 'fulfilled');
releaseIdleModels();

export const models = entries.length;

const randomOutfit = (seed: number) => [
  ...demoOutfit(entries, seed),
  ...encodeLook({
    girl: seed % 3 === 0,
    skin: seed % 9,
    number: seed % 12,
    text: `No ${seed}`,
    tier: seed % 5 === 0 && 'legend',
  }),
];

/** A row as in the lobby: the player, and seven people seen from afar. */
const row = Array.from({ length: 8 }, (_, place) => {
  const detail =
    place === 0
      ? { paint: 1024 }
      : { paint: 512, lod: true, oneShadow: true, ownMaterials: true, priority: 'background' as const };
  return new FigureDresser(new AnimatedFigure(playerModel).root, { ...detail, view: () => stageRig });
});

/** Dresses all of them at the same moment. With each shift, every outfit goes to the next figure. */
export const dressEight = async (shift: number) => {
  await Promise.all(row.map((dresser, place) => dresser.set(randomOutfit((place + shift) % row.length))));
};

export const dismissEight = () => {
  for (const dresser of row) dresser.dispose();
};

const wearer = new FigureDresser(new AnimatedFigure(playerModel).root, { view: () => stageRig });
// The stadium would hide growing memory behind its own, and take most of the time.
scene.remove(...scene.children.filter(child => meshesOf(child).length > 0)).add(wearer.root);
wearer.root.position.set(3.4, 0, 19);
// For each of these skins the hands get a picture, which is made once and stays.
for (const tone of Object.keys(brightSkins)) {
  await wearer.set(encodeLook({ skin: Number(tone) }));
  step(0);
}

/** Ends as a return to the lobby does. Returns what the GPU holds then. */
export const wearAndShow = async (outfits: number, openings: number) => {
  for (let seed = 0; seed < outfits; seed++) {
    await wearer.set(randomOutfit(seed));
    step(0);
  }
  for (let seed = 0; seed < openings; seed++) {
    const view = stage.open({
      anchor,
      actors: [await dressed(randomOutfit(seed))],
      set: seed % 2 ? 'room' : 'scene',
    });
    step(0.3);
    view.close();
    step(1);
  }
  await wearer.set([]);
  releaseIdleModels();
  await new Promise(requestAnimationFrame);
  step(0);
  return { ...renderer.info.memory };
};
