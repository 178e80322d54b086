import { isBuiltInStadium, stadiumModels, stadiumPackId } from '../../rules/match/stadium-looks.ts';
import type { StadiumEntry } from '../../rules/people/lobby.ts';

/** The model that is shown for every stadium that can't be had. */
export const classicStadiumModel = 'classic';
/** The stadium that the game starts in. */
export const firstStadium = 'christmas';

export const stadiumModelOf = (name: string) => (stadiumModels.includes(name) ? name : classicStadiumModel);

export type StadiumLook = {
  model: string;
  /** The colour of the seats, which only the classic stadium can change; null for its own. */
  seats: string | null;
  /** The download that holds the model. */
  pack: string;
};

export const lookOf = (model: string, seats: string | null = null): StadiumLook => ({
  model,
  seats: model === classicStadiumModel ? seats : null,
  pack: stadiumPackId(model),
});

export const sameStadium = (a: StadiumLook | null, b: StadiumLook) =>
  a !== null && a.model === b.model && a.seats === b.seats;

/** What is known of a room's looks, from the server or from the last visit. */
export type KnownStadium = Pick<StadiumEntry, 'id' | 'name' | 'seats' | 'pack'> & { model?: string };

const homeStadiumModels = new Map([
  ['park', firstStadium],
  ['pro', firstStadium],
  ['champion', firstStadium],
  ['top', firstStadium],
  ['knockout', 'knockout'],
]);

/** The look of a room by its id. An id such as `model:night` names a stadium itself. */
export const stadiumForHome = (id: string, known: readonly KnownStadium[] | null): StadiumLook => {
  const entry = known?.find(one => one.id === id);
  const ownName = entry ? classicStadiumModel : id.replace(/^model:/, '');
  const model = stadiumModelOf(entry?.model ?? homeStadiumModels.get(id) ?? ownName);
  const look = lookOf(model, entry?.seats || null);
  return entry?.pack && entry.model === model ? { ...look, pack: entry.pack } : look;
};

/** The look to show. Without a connection that is the last one, if the other would have to be downloaded. */
export const stadiumOrLast = (
  look: StadiumLook,
  { online, has, last }: { online: boolean; has(pack: string): boolean; last: StadiumLook | null },
): StadiumLook => {
  const isHere = ({ model, pack }: StadiumLook) =>
    isBuiltInStadium(model) || (stadiumModels.includes(model) && has(pack));
  return !online && !isHere(look) && last && isHere(last) ? last : look;
};
