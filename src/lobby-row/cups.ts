import { createLatest } from '../base/latest.ts';
import { CHAMPIONS_CUP_MODEL, type CupModelId, cupIndex, loadCupById } from '../items/cups/models.ts';
import { placeCupOnPedestal, weekCupModelOf } from '../items/cups/pedestal.ts';
import type { AppContext } from '../shell/context.ts';
import type { LobbyRowItem } from './item.ts';

/** Keeps one cup on an entrance's pedestal. If several are asked for in a row, the last one counts. */
const pedestalOf = (entrance: LobbyRowItem | null) => {
  let placed: { model: CupModelId; remove(): void } | null = null;
  const latest = createLatest();
  return async (model: CupModelId | null) => {
    const mine = latest.begin();
    if (!entrance || placed?.model === model) return;
    placed?.remove();
    placed = null;
    if (model === null) return;
    const cup = await loadCupById(model).catch(() => null); // If it fails, the entrance's own trophy stays.
    if (!cup || !mine.isLatest || weekCupModelOf(entrance.root) === model) return;
    placed = { model, remove: placeCupOnPedestal(entrance.root, cup.scene, model) };
  };
};

/** Puts this week's cup and that of the champions on their entrances. */
export const wireLobbyCup = ({ row, session, nav }: Pick<AppContext, 'row' | 'session' | 'nav'>) => {
  const weekly = pedestalOf(row.entrance('cup'));
  const champions = pedestalOf(row.entrance('champions'));
  const sync = () => {
    void weekly(cupIndex(session.me?.cup?.cupModel));
    void champions(CHAMPIONS_CUP_MODEL);
  };
  session.onChange(sync);
  nav.onLobby(sync);
  sync();
};
