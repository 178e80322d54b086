import { funVariants, kicksEachChoices } from '../../../src/rules/items/fun-variants.ts';
import { matchItemIds } from '../../../src/rules/items/match-items.ts';
import {
  FUN_ROOM_DEFAULTS,
  type FunConfig,
  type FunPublicConfig,
  funFormats,
} from '../../../src/rules/match/fun.ts';
import { oneOf } from '../../frame/fields.ts';
import type { Mode } from '../../play/mode.ts';

export const funSettings: FunPublicConfig = { ...FUN_ROOM_DEFAULTS, enabled: true, allow2v2: true };

export const yesOrNo = oneOf(true, false);

export const configFields = {
  format: oneOf(...funFormats),
  variant: oneOf(...funVariants),
  kicksEach: oneOf(...kicksEachChoices),
  stadiumModel: oneOf('random', ...funSettings.allowedStadiumModels),
  equalStats: yesOrNo,
  powerups: yesOrNo,
  turbo: yesOrNo,
  swipeSpeed: yesOrNo,
};

/** A match by a room's rules. It costs nothing and brings nothing. */
export const funMode = ({ kicksEach, equalStats, ...fun }: FunConfig): Mode => {
  const { equalStatValue: value, sandboxStockByKicks } = funSettings;
  const equal = { attack: value, curve: value, defence: value };
  const stock = Object.fromEntries(
    fun.powerups ? matchItemIds.map(item => [item, sandboxStockByKicks[kicksEach]]) : [],
  );
  return {
    name: 'fun',
    terms: () => ({ fee: 0, prize: 0, xp: 0, counts: false }),
    admit() {},
    rules: () => ({ kicksEach, fun, ...(!fun.powerups && { itemCaps: null }) }),
    equip: contestant => ({
      ...contestant,
      stock,
      ...(equalStats && { stats: { counted: equal, total: equal } }),
    }),
  };
};
