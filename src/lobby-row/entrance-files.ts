/** The entrances as they stand in the row, from Play to the market. */
export const LOBBY_MENU_TABS = [
  { model: 'history_match_icon', id: 'legend' },
  { model: 'knockout_icon', id: 'knockout' },
  { model: 'worldcup_icon', id: 'champions' },
  { model: 'cup_icon', id: 'cup' },
  { model: 'slotmachine', id: 'wheel' },
  { model: 'betting', id: 'betting' },
] as const;

export type EntranceId = (typeof LOBBY_MENU_TABS)[number]['id'];
