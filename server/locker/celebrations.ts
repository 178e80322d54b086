// Celebrations and sticker packs: bought once, and some of them in use.
import {
  type CelebrationClip,
  type CelebrationMoment,
  celebrationFitsBody,
  defaultCelebrations,
} from '../../src/rules/items/celebrations.ts';
import { type CelebrationState, mostCelebrationsChosen } from '../../src/rules/items/locker.ts';
import { soldStickerPacks, stickersInPack } from '../../src/rules/items/stickers.ts';
import { cash, gold } from '../../src/rules/money/shop.ts';
import { bodies } from '../../src/rules/people/people.ts';
import { byState } from '../frame/calls.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { listOf, read, text } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import type { Player } from '../players/players.ts';
import { payAtTill } from './customer.ts';

const sold: Record<CelebrationMoment, Record<'forGold' | 'forCash', CelebrationClip[]>> = {
  goal: {
    forGold: ['airplane', 'jump_for_joy', 'fist_pump', 'cheer_jump', 'heart_and_kiss', 'muscle_flex', 'flex'],
    forCash: ['rocket_jump', 'robot', 'archer', 'chicken_dance', 'knee_slide_roar', 'ballerina_twirl', 'boxer_bounce', 'come_here', 'catwalk'],
  },
  save: { forGold: ['glove_clap', 'lazy_wave', 'stretch', 'warm_up'], forCash: ['the_wall', 'swimming', 'arabesque'] },
  win: { forGold: ['take_a_bow', 'jumping_jacks', 'arms_high'], forCash: ['trophy_lift', 'twist', 'curtsy_and_kisses'] },
  entrance: { forGold: [], forCash: [] }, // No match shows how players walk out.
}; // biome-ignore format: a table

const moments = Object.keys(sold) as CelebrationMoment[];

const clips = moments.flatMap(kind => {
  const free = new Set(bodies.flatMap(body => defaultCelebrations(kind, body)));
  return [
    ...[...free].map(id => ({ id, kind, price: gold(0) })),
    ...sold[kind].forGold.map(id => ({ id, kind, price: gold(300) })),
    ...sold[kind].forCash.map(id => ({ id, kind, price: cash(40) })),
  ];
});

const packs = soldStickerPacks.map(({ id, name, cash: amount }, place) => ({
  id,
  name,
  price: cash(amount),
  stickers: Array.from({ length: stickersInPack }, (_, sticker) => place * stickersInPack + sticker),
}));

type Choice = { chosen: string | null; pack: string | null };

export const celebrationsOf = ({ id, body }: Pick<Player, 'id' | 'body'>): CelebrationState => {
  const bought = sql.all<{ item: string }>('SELECT item FROM celebrations WHERE player = ?', id);
  const owned = ({ id, price }: (typeof clips | typeof packs)[number]) =>
    price.amount === 0 || bought.some(({ item }) => item === id);
  const choice = sql.one<Choice>('SELECT chosen, pack FROM celebration_choices WHERE player = ?', id);
  const chosen: CelebrationClip[] = choice?.chosen
    ? JSON.parse(choice.chosen)
    : moments.flatMap(moment => defaultCelebrations(moment, body));
  return {
    items: clips.map(clip => {
      const fitting = bodies.filter(one => celebrationFitsBody(clip.id, one));
      return {
        ...clip,
        name: clip.id,
        owned: owned(clip),
        ...(fitting.length === 1 && { body: fitting[0] }),
      };
    }),
    chosen: chosen.filter(clip => celebrationFitsBody(clip, body)),
    body,
    stickers: packs.map(pack => ({ ...pack, owned: owned(pack) })),
    worn: choice?.pack ?? packs[0].id,
  };
};

/** What a match draws from. */
export const chosenByMoment = (player: Pick<Player, 'id' | 'body'>) => {
  const { chosen } = celebrationsOf(player);
  const of = (moment: CelebrationMoment) =>
    clips.filter(({ id, kind }) => kind === moment && chosen.includes(id)).map(({ id }) => id);
  return Object.fromEntries(moments.map(moment => [moment, of(moment)]));
};

const choose = (player: string, what: keyof Choice, value: string) =>
  sql.run(
    `INSERT INTO celebration_choices (player, ${what}) VALUES (?, ?) ON CONFLICT DO UPDATE SET ${what} = excluded.${what}`,
    player,
    value,
  );

const refuseOtherBody = (player: Player, madeFor?: string) => {
  if (madeFor && madeFor !== player.body) refuse('itemLocked', { reason: 'body' });
};

export const celebrations: Family = {
  name: 'celebrations',
  tables: [
    `CREATE TABLE celebrations (
      player TEXT NOT NULL REFERENCES players,
      item TEXT NOT NULL,
      PRIMARY KEY (player, item)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE celebration_choices (player TEXT PRIMARY KEY REFERENCES players, chosen TEXT, pack TEXT) STRICT, WITHOUT ROWID`,
  ],
  calls: {
    'GET /celebrations': ({ player }) => celebrationsOf(player),

    'POST /celebrations/buy': ({ player, body }) => {
      const { item } = read(body, { item: text() });
      const { items, stickers } = celebrationsOf(player);
      const wanted = [...items, ...stickers].find(({ id }) => id === item) ?? refuse('notFound');
      if (wanted.owned) refuse('already');
      if ('body' in wanted) refuseOtherBody(player, wanted.body);
      const wallet = payAtTill(player.id, wanted.price);
      sql.run('INSERT INTO celebrations (player, item) VALUES (?, ?)', player.id, item);
      return { wallet, state: celebrationsOf(player) };
    },

    // Whoever chooses all day long would fill the disk with kept answers.
    'POST /celebrations/choose': byState(({ player, body }) => {
      const chosen = [...new Set(read(body, { chosen: listOf(text(), clips.length) }).chosen)];
      if (chosen.length > mostCelebrationsChosen) refuse('max', { max: mostCelebrationsChosen });
      const { items } = celebrationsOf(player);
      for (const clip of chosen) {
        const wanted = items.find(({ id }) => id === clip) ?? refuse('notFound');
        if (!wanted.owned) refuse('notOwned');
        refuseOtherBody(player, wanted.body);
      }
      choose(player.id, 'chosen', JSON.stringify(chosen));
      return celebrationsOf(player);
    }),

    'POST /celebrations/sticker': byState(({ player, body }) => {
      const { pack } = read(body, { pack: text() });
      const wanted = celebrationsOf(player).stickers.find(({ id }) => id === pack) ?? refuse('notFound');
      if (!wanted.owned) refuse('notOwned');
      choose(player.id, 'pack', pack);
      return celebrationsOf(player);
    }),
  },
};
