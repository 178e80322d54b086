import { gold, type SkinTone } from '../../src/rules/money/shop.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { read, whole } from '../frame/fields.ts';
import { happened } from '../frame/happenings.ts';
import { walletOf } from '../players/ledger.ts';
import { payAtTill } from './customer.ts';

const highestTone = 8;
const price = gold(50);

export const skinToneOf = (player: string) =>
  sql.one<{ tone: number }>('SELECT tone FROM skin_tones WHERE player = ? AND worn', player)?.tone ?? 0;

/** Everybody has tone 0. */
export const skinTonesOf = (player: string): SkinTone[] => {
  const bought = sql.all<{ tone: number }>('SELECT tone FROM skin_tones WHERE player = ?', player);
  const worn = skinToneOf(player);
  return Array.from({ length: highestTone + 1 }, (_, id) => ({
    id,
    name: `Skin Tone ${id + 1}`,
    price: id === 0 ? gold(0) : price,
    owned: id === 0 || bought.some(({ tone }) => tone === id),
    worn: id === worn,
  }));
};

export const skinTones: Family = {
  name: 'skinTones',
  tables: [
    `CREATE TABLE skin_tones (
      player TEXT NOT NULL REFERENCES players,
      tone INTEGER NOT NULL,
      worn INTEGER NOT NULL,
      PRIMARY KEY (player, tone)
    ) STRICT, WITHOUT ROWID`,
  ],
  calls: {
    'POST /locker/skin': ({ player: { id }, body }) => {
      const { skin } = read(body, { skin: whole(0, highestTone) });
      const wallet = skinTonesOf(id)[skin].owned ? walletOf(id) : payAtTill(id, price, 'skinTone');
      sql.run('UPDATE skin_tones SET worn = 0 WHERE player = ?', id);
      sql.run('INSERT OR REPLACE INTO skin_tones (player, tone, worn) VALUES (?, ?, 1)', id, skin);
      happened('personChanged', { player: id });
      return { wallet, skins: skinTonesOf(id) };
    },
  },
};
