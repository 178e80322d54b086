/*
 * Lets people into the game as guests or with a first run, and lets them change name and country
 * later. Each new name passes goodName before anything is charged or written, while the two name
 * checks only report what nameFault finds. Changes go through players.ts, and replies read the
 * player again afterwards, because a Player object is a snapshot.
 */
import { bodies } from '../../src/rules/people/people.ts';
import {
  coachPrize,
  type NameCheck,
  nameChange,
  nameChangeGapMs,
  nationChange,
  type TokenReply,
} from '../../src/rules/people/players.ts';
import { keepAnswer, keptAnswer } from '../frame/answers.ts';
import { type Ask, byState, duringBreak } from '../frame/calls.ts';
import { now } from '../frame/clock.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, optional, read, text } from '../frame/fields.ts';
import { noneAhead } from '../frame/jobs.ts';
import { countGuest } from '../frame/limits.ts';
import { refuseDuringMaintenance } from '../frame/maintenance.ts';
import { refuse } from '../frame/refusals.ts';
import { meOf } from '../frame/shares.ts';
import { addDevice, deviceWithSecret, issueToken } from './devices.ts';
import { charge } from './ledger.ts';
import { goodName, nameFault } from './names.ts';
import { online } from './online.ts';
import {
  createPlayer,
  type Player,
  playerOf,
  playerTables,
  renamePlayer,
  setBody,
  setNation,
} from './players.ts';

const nationCode = text({ pattern: /^[a-z]{2}$/ });

/**
 * Answers with the fault instead of refusing, as half-typed names are normal here. A missing name
 * is judged like an empty one.
 */
const judged = (name: unknown, me?: string): NameCheck => {
  const error = nameFault(String(name ?? '').trim(), me);
  return error ? { ok: false, error } : { ok: true };
};

const rename = (player: Player, typed: unknown) => {
  // An unchanged name must neither cost anything nor start a new wait, so a page may send the
  // whole profile back.
  if (typeof typed === 'string' && typed.trim() === player.name) return;
  const name = goodName(typed, player.id);
  // A free name skips both the wait and the price. Otherwise the wait is checked first, so that
  // nobody pays for a change that comes too soon.
  if (!player.nameFree) {
    if (player.nameChangeAt !== null && player.nameChangeAt > now())
      refuse('tooSoon', { until: player.nameChangeAt });
    charge(player.id, { [nameChange.currency]: nameChange.cost }, 'name');
  }
  // The free change starts the wait too.
  renamePlayer(player.id, name, now() + nameChangeGapMs);
};

const changeNation = (player: Player, nation: string) => {
  if (nation === player.nation) return;
  // The first country is free, as a guest begins with none.
  if (player.nation !== null) charge(player.id, { [nationChange.currency]: nationChange.cost }, 'nation');
  setNation(player.id, nation);
};

/** When its answer got lost it comes again with the same request id, maybe edited: it is the same player still. */
const firstRun = ({ body, address }: Ask<'POST /account/start'>) => {
  const request = `first run ${body.requestId}`;
  const earlier: { id: string; reply: TokenReply } | null = JSON.parse(keptAnswer(request) ?? 'null');
  // On a repeat the earlier player's id goes along, or their own name would be refused as taken.
  const name = goodName(body.name, earlier?.id);
  const { nation, body: figure } = read(body, { nation: nationCode, body: oneOf(...bodies) });
  if (!earlier) {
    countGuest(address);
    const { id } = createPlayer({ name, nation, body: figure, coachLocked: true });
    const reply = addDevice(id, null);
    // The player's id is kept beside the reply, so that a repeat can find whom to edit.
    keepAnswer(request, JSON.stringify({ id, reply }), address);
    return { ...reply, name };
  }
  // Players who have played since did get their answer, and pay for a change like everybody.
  if (playerOf(earlier.id).coachLocked) {
    // Null means no wait: correcting a first run doesn't hold up the next change of name.
    renamePlayer(earlier.id, name, null);
    setNation(earlier.id, nation);
    setBody(earlier.id, figure);
  }
  // The stored name, not the one just sent: if the player has beaten the Coach, the edit was not
  // applied.
  return { ...earlier.reply, name: playerOf(earlier.id).name };
};

export const players: Family = {
  name: 'players',
  tables: playerTables,
  // The limit is the latest date that a rename at this moment could store.
  starts: () => noneAhead('players', 'name_change_at', now() + nameChangeGapMs),
  status: () => ({ config: { nameChange, nationChange } }),
  me: ({ nameFree, nameChangeAt, coachLocked }) => ({
    nameFree,
    nameChangeAt: nameChangeAt ?? undefined,
    tutorial: { locked: coachLocked, reward: coachPrize },
  }),
  calls: {
    'POST /guest': duringBreak(({ body, address }) => {
      const { secret } = read(body, { secret: optional(text()) });
      const device = secret ? deviceWithSecret(secret) : undefined;
      // During maintenance only a device whose player is in a match gets past this, so that a page
      // can return to its running match.
      if (!device || !online.isPlaying(device.player)) refuseDuringMaintenance();
      if (secret) return device ? issueToken(device.id) : refuse('badSecret');
      // It names the installation, which may log out and come back: each time as a new guest.
      read(body, { device: text({ min: 4 }) });
      // Known devices have returned above, so only new guests count towards the limit.
      countGuest(address);
      return addDevice(createPlayer({}).id, null);
    }),

    'POST /account/start': byState(firstRun),

    'GET /account/name-check': ({ query }) => judged(query.name),
    'GET /name/check': ({ query, player }) => judged(query.name, player.id),

    'POST /me/profile': ({ player, body }) => {
      if (body.name !== undefined && body.name !== null) rename(player, body.name);
      const { nation } = read(body, { nation: optional(nationCode) });
      if (nation) changeNation(player, nation);
      return { me: meOf(playerOf(player.id)) };
    },
  },
};
