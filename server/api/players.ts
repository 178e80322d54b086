import type { TokenReply } from '../../src/net/session.ts';
import { type Api, type Ask, open } from '../calls.ts';
import { choiceField, optionalField, textField } from '../fields.ts';
import { countGuest } from '../limits.ts';
import { goodName, nameFault } from '../names.ts';
import { refuse } from '../refusals.ts';
import { settings } from '../settings.ts';
import { addDevice } from '../state/devices.ts';
import { charge, createPlayer, findPlayer, renamePlayer, setNation } from '../state/players.ts';
import { meOf } from './session.ts';

const nameChangeGapMs = 7 * 24 * 60 * 60_000;

const nationField = (body: Ask['body']) => {
  const nation = textField(body, 'nation', { min: 2, max: 2 });
  return /^[a-z]{2}$/.test(nation) ? nation : refuse('badRequest', { field: 'nation' });
};

const judged = (name = '', me?: string) => {
  const error = nameFault(name.trim(), me);
  return error ? { ok: false, error } : { ok: true };
};

const rename = ({ player, body }: Ask) => {
  const name = goodName(body.name, player.id);
  if (name === player.name) return;
  const { cost, currency } = settings.nameChange;
  if (!player.nameFree) {
    if (player.nameChangeAt !== null && player.nameChangeAt > Date.now()) {
      refuse('tooSoon', { until: player.nameChangeAt });
    }
    charge(player.id, { [currency]: cost });
  }
  renamePlayer(player.id, name, Date.now() + nameChangeGapMs);
};

const changeNation = ({ player, body }: Ask) => {
  const nation = nationField(body);
  if (nation === player.nation) return;
  const { cost, currency } = settings.nationChange;
  if (player.nation !== null) charge(player.id, { [currency]: cost });
  setNation(player.id, nation);
};

export const players: Api = {
  'POST /account/start': open(({ body, address }): TokenReply & { name: string } => {
    const name = goodName(body.name);
    const nation = nationField(body);
    const figure = choiceField(body, 'body', ['boy', 'girl']);
    countGuest(address);
    const player = createPlayer({ name, nation, body: figure, coachLocked: true });
    return { ...addDevice(player.id, null), name };
  }),

  'GET /account/name-check': open(({ query }) => judged(query.name)),
  'GET /name/check': ({ query, player }) => judged(query.name, player.id),

  'POST /me/profile': ask => {
    optionalField(ask.body, 'name', () => rename(ask));
    optionalField(ask.body, 'nation', () => changeNation(ask));
    return { me: meOf(findPlayer(ask.player.id)!) };
  },

  'GET /tutorial': ({ player }) => ({
    locked: player.coachLocked,
    reward: { gold: settings.coach.gold },
    rewardPaid: player.coachPaid,
  }),
};
