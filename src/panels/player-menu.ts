// The menu that opens when another player's row in a list is tapped.
import './player-menu.css';
import { api } from '../net/api.ts';
import { session } from '../net/session.ts';
import { PLAYER_REPORT_REASONS } from '../rules/people/friends.ts';
import { textCatalogue } from '../text/index.ts';
import { busy, button, h, type IconName, openPopover, type Popover, toast } from '../ui/index.ts';
import { personName } from './person-name.ts';

/**
 * `onTap` gets the button that was pressed, so that a choice can show on it that it is at work.
 */
export type MenuChoices = { hint: string; list: { label: string; onTap(button: HTMLElement): void }[] };

export type PlayerMenuAction = {
  label: string;
  icon: IconName;
  kind?: string;
  onTap?(): void;
  /** A second list of choices, shown in place of the actions. */
  choices?: MenuChoices;
};

type Person = { id: string | null; name: string; nation?: string | null };
type Options = { onProfile(): void; actions?: PlayerMenuAction[]; scroller?: Element | null };

/** A person's name with the actions below it. Calls `onResize` when an action has opened its choices. */
export const menuContent = (
  person: Omit<Person, 'id'>,
  actions: PlayerMenuAction[],
  onResize: () => void,
) => {
  // The container stays the same while its buttons change, so the choices can take the place of
  // the actions in an open menu.
  const items = h('div', { class: 'pm-items' });
  const item = (label: string, spec: Parameters<typeof button>[1]) => {
    const made = button(label, { size: 'small', ...spec });
    made.setAttribute('role', 'menuitem');
    return made;
  };
  // Nothing here brings the actions back; for that the menu must be opened again.
  const offer = ({ hint, list }: MenuChoices) => {
    const choices = list.map(({ label, onTap }) => item(label, { onTap }));
    items.replaceChildren(h('p', { class: 'small soft es-prose' }, hint), ...choices);
    // Must come after the new buttons are in place, as the caller positions the menu anew by its
    // changed size.
    onResize();
  };
  items.append(
    ...actions.map(({ label, icon, kind, onTap, choices }) =>
      item(label, { icon, kind, onTap: choices ? () => offer(choices) : onTap }),
    ),
  );
  return [h('div', { class: 'pm-head' }, personName(person)), items];
};

/**
 * The menu that is open now, or null. It lets closePlayerMenu work without a reference to the
 * menu.
 */
let open: Popover | null = null;

export const closePlayerMenu = () => open?.close();

export const openPlayerMenu = (person: Person, anchor: HTMLElement, options: Options) => {
  const { chat101, social } = textCatalogue;
  // Closes the menu before the action runs and passes the anchor, since the pressed button goes
  // away with the menu. `menu` is declared further down, which works because the inner function
  // runs only on a tap.
  const afterClosing = (act?: (button: HTMLElement) => void) => () => {
    menu.close();
    act?.(anchor);
  };
  const report = (player: string): PlayerMenuAction => ({
    label: chat101.menu.report,
    icon: 'block',
    choices: {
      hint: social.card.reportSub,
      list: PLAYER_REPORT_REASONS.map(reason => ({
        label: social.card.reasons[reason],
        async onTap(pressed) {
          const sent = await busy(pressed, () =>
            api.call('POST /players/report', { body: { player, reason } }),
          );
          // After a failed call the menu stays open with its reasons, so the player can try again.
          if (!sent.ok) return;
          toast(social.done.reported, 'good');
          menu.close();
        },
      })),
    },
  });
  const profile: PlayerMenuAction = { label: chat101.menu.profile, icon: 'user', onTap: options.onProfile };
  // Choices win over `onTap` in menuContent, so the wrapped `onTap` of an action with choices
  // never runs and the menu stays open for the second list.
  const actions: PlayerMenuAction[] = [profile, ...(options.actions ?? [])].map(({ choices, ...action }) => ({
    ...action,
    onTap: afterClosing(action.onTap),
    choices: choices && {
      hint: choices.hint,
      list: choices.list.map(({ label, onTap }) => ({ label, onTap: afterClosing(onTap) })),
    },
  }));
  // Added after the wrapping above, as a report needs the pressed button itself and closes the
  // menu only once it was sent. A person without an id can't be reported, nor can the viewer.
  if (person.id !== null && person.id !== session.me?.id) actions.push(report(person.id));

  const menu = openPopover({
    anchor,
    content: menuContent(person, actions, () => menu.place()),
    scroller: options.scroller,
    role: 'menu',
    ariaLabel: person.name,
    cls: 'pm-menu',
    // Undoes what the two lines after openPopover set up: the mark on the tapped row and the
    // reference to the menu.
    onClose() {
      anchor.classList.remove('pm-on');
      open = null; // Otherwise the whole list would stay in memory.
    },
  });
  anchor.classList.add('pm-on');
  open = menu;
};
