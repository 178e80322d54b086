// The page while a bracket fills up, and while its players check in before the draw.
import { clockText } from '../../../panels/knockout-words.ts';
import type { KnockoutBracket, KnockoutEntry } from '../../../rules/competitions/knockout.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, flag, setLocked, spacer } from '../../../ui/index.ts';
import {
  bold,
  classes,
  div,
  fittedName,
  head,
  prose,
  scroller,
  sign,
  small,
  span,
  toneChip,
} from '../frame/parts.ts';
import { type TickingView, tierChip } from './views.ts';

type Actions = { checkIn(button: HTMLElement): void; cancel(button: HTMLElement): void; leave(): void };

const words = textCatalogue.knockout.waiting;
const urgentMs = 60_000;

const slots = ({ entries, mySeatId, size, state }: KnockoutBracket) => {
  const isMine = ({ seatId }: KnockoutEntry) => seatId === mySeatId;
  const seated = entries.toSorted((one, other) => Number(isMine(other)) - Number(isMine(one)));
  return Array.from({ length: size }, (_, index) => {
    const entry = seated.at(index);
    const number = small(`#${index + 1}`);
    if (!entry) return div('ko-slot free', number, span('ko-dot'), span('live-ellipsis', words.openSlot));
    const readiness =
      state === 'checkin' && (entry.ready ? span('green', words.readyTag) : span('yellow', words.waitingTag));
    if (isMine(entry) && !entry.anonymous)
      return div(
        'ko-slot me',
        number,
        flag(entry.nation),
        fittedName(entry.name),
        readiness || toneChip('gold', words.youTag),
      );
    return div(
      'ko-slot',
      number,
      span('ko-dot on'),
      sign('user'),
      readiness || span('live-ellipsis', words.anonJoined),
    );
  });
};

export const searchView = (bracket: KnockoutBracket, actions: Actions): TickingView => {
  const { state, size, entries, startsAt, lockAt, myReady, rules } = bracket;
  const checkin = state === 'checkin';
  const clock = span('tr-figure');
  const lastMinutes = div('tr-card', prose(words.externalLocked, 'yellow small'));
  const cancel = button(words.cancelSearch(rules.entryCash), { icon: 'cross', onTap: actions.cancel });
  const readyCard = () =>
    myReady
      ? div('tr-card green', bold(words.checkinReady))
      : div(
          'tr-card alert across',
          prose(words.checkinPrompt, 'grow'),
          button(words.checkinBtn, { kind: 'main', size: 'small', icon: 'check', onTap: actions.checkIn }),
        );
  return {
    content: [
      head(words.title, spacer(), tierChip(bracket)),
      scroller(
        'tr-fill',
        div(
          classes('tr-card accent across', checkin && 'checkin'),
          span('ko-radar', sign('cup')),
          div(
            'col grow',
            bold(checkin ? words.checkinTitle : words.findingTitle(size)),
            div('row', small(checkin ? words.checkinIn : words.startsIn), clock),
          ),
          toneChip('cyan', words.slotsTitle(entries.length || bracket.humanCount, size)),
        ),
        checkin ? readyCard() : lastMinutes,
        div('ko-slots', slots(bracket)),
      ),
      div('tr-foot', button(words.keepBrowsing, { icon: 'home', onTap: actions.leave }), cancel),
    ],
    tick(now) {
      const leftMs = startsAt - now;
      clock.textContent = clockText(leftMs);
      clock.classList.toggle('magenta', checkin || leftMs <= urgentMs);
      lastMinutes.hidden = leftMs > rules.blockExternalBeforeSeconds * 1000;
      setLocked(cancel, checkin || now >= lockAt ? words.cancelLocked : null);
    },
  };
};
