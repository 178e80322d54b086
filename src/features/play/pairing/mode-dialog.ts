/*
 * Asks the player, before a search, to confirm it or to choose between a league and an open match.
 * Both dialogs share the fee line and the two buttons. In the one with the choice, tapping a card
 * only changes `chosen`; the search button is what makes it count. Backing out gives false from
 * the first dialog and null from the second.
 */
import './search.css';
import { picture } from '../../../panels/picture.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { Shell } from '../../../shell/context.ts';
import { dotted, spaced, textCatalogue, timeUntilWords } from '../../../text/index.ts';
import { type Child, COIN, dialog, h, icon, on, raw, tag } from '../../../ui/index.ts';
import { leagueChoice } from './terms.ts';

export type SearchMode = 'league' | 'open';

const leagueTicket = { pack: 'icons.goods', path: 'icons/goods/league-ticket.webp' };

/**
 * A fee of 0, no fee and an entry that is not known all read as free.
 */
const feeLine = (entry: StadiumEntry | undefined) =>
  entry?.feeNow ? textCatalogue.pairingVs.searchFee(entry.feeNow) : textCatalogue.pairingVs.searchFree;

const searchActions = () =>
  [
    { label: textCatalogue.pairingVs.searchNo, value: false },
    { label: textCatalogue.pairingVs.searchGo, value: true, kind: 'main', icon: 'search' },
  ] as const;

export const confirmCupSearch = async (stadium: string, entry: StadiumEntry | undefined) => {
  const { noTickets } = textCatalogue.online.result.noCupPoints;
  const goes = await dialog<boolean>({
    title: textCatalogue.pairingVs.searchAsk(stadium),
    icon: 'play',
    // Only players without a cup ticket pay a fee here.
    text: spaced(feeLine(entry), entry?.feeNow && noTickets),
    actions: searchActions(),
  });
  // Whatever else the dialog returns counts as a no.
  return goes === true;
};

/** Asks whether it should be a league or an open match. null when the player backs out. */
export const pickSearchMode = async (
  { session }: Pick<Shell, 'session'>,
  stadium: string,
  entry: StadiumEntry | undefined,
): Promise<SearchMode | null> => {
  const { pairingVs: words, stadiums101 } = textCatalogue;
  const { ticketsLeft, nextTicketsAt } = session.me?.league ?? {};
  const { home, allowed } = leagueChoice(entry, session.me?.homeStadium, ticketsLeft);
  let chosen: SearchMode = allowed ? 'league' : 'open';

  // The first obstacle found is the only line: the wrong stadium, then no tickets. The time of the
  // next tickets is given when it is known, otherwise a count of 0.
  const leagueLines = () => {
    if (!home) return [words.notHomeStadium];
    if (!allowed) {
      const time = nextTicketsAt && timeUntilWords(nextTicketsAt, session.serverNow());
      return [time ? words.noTickets(time) : words.ticketLeft(0)];
    }
    // An entry without a cost is shown as 1 ticket.
    const cost = dotted(stadiums101.leagueTicket, stadiums101.ticketsChip(entry?.ticketCost ?? 1));
    // An unknown number of tickets gets no line.
    return [cost, ...(ticketsLeft === undefined ? [] : [words.ticketLeft(ticketsLeft)])];
  };

  const choice = (mode: SearchMode, mark: Child, title: string, lines: string[], more?: Child) => {
    const locked = mode === 'league' && !allowed;
    const el = h(
      'button',
      { class: `pv-mode ${mode}${locked ? ' locked' : ''}`, type: 'button', disabled: locked },
      h('i', { class: 'pv-mode-mark' }, locked ? raw(icon('lock')) : mark),
      h('b', null, title),
      lines.map(line => h('small', { class: 'es-prose' }, line)),
      more,
    );
    // `choose` is declared further down, which works because the handler first runs after it
    // exists.
    on(el, 'tap', () => {
      if (!locked) choose(mode);
    });
    return el;
  };
  const choices = {
    open: choice(
      'open',
      raw(COIN),
      words.openMatch,
      [feeLine(entry)],
      entry?.lower && tag(stadiums101.balancedStats, 'good'),
    ),
    league: choice('league', picture(leagueTicket, ''), words.leagueMatch, leagueLines()),
  };
  // The keys of `choices` are the modes themselves, so comparing the name is enough to switch one
  // card on and the other off. It needs both cards, so its first call comes after they are built.
  const choose = (mode: SearchMode) => {
    chosen = mode;
    for (const [name, el] of Object.entries(choices)) {
      el.classList.toggle('on', name === mode);
      el.setAttribute('aria-pressed', String(name === mode));
    }
  };
  choose(chosen);

  const group = { class: 'pv-modes', role: 'radiogroup', 'aria-label': words.modeLabel, 'data-tap-free': '' };
  const goes = await dialog<boolean>({
    title: words.searchAsk(stadium),
    extra: h('div', group, choices.open, choices.league),
    actions: searchActions(),
  });
  return goes ? chosen : null;
};
