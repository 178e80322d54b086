// One screen for all about teams: one's own, the list of all, the cabinet and the settings.
import './teams.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { closePlayerMenu } from '../../../panels/player-menu.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { teamStore } from '../../../stores/team.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import {
  betweenPresses,
  h,
  page,
  RequestIds,
  rail,
  retryNote,
  scrollMemory,
  snapshotScroll,
} from '../../../ui/index.ts';
import { fill, loadingNote } from '../parts.ts';
import { teamCabinetView } from './cabinet.ts';
import { createTeamView } from './create.ts';
import { editTeamView } from './edit.ts';
import {
  currentRules,
  type TeamFrame,
  type TeamPlace,
  type TeamView,
  titleBlock,
  viewBody,
} from './frame.ts';
import { teamListView } from './list.ts';
import { myTeamView } from './my-team.ts';
import { noTeamView } from './no-team.ts';
import { otherTeamPage } from './other-team.ts';
import { canEditTeamSettings, isTeamStaff } from './rules.ts';

const rails = ['mine', 'list', 'cabinet', 'edit'] as const;
const railIcons = { mine: 'shield', list: 'podium', cabinet: 'cup', edit: 'gear' } as const;

/** The tab that a place belongs to. The form for a new team and another team's page belong to the list. */
const railOf = (place: TeamPlace) => rails.find(name => name === place) ?? 'list';

/**
 * Settings need a role that may edit them, and the cabinet needs a team. The other two tabs are
 * open to everybody.
 */
const isOffered = (name: (typeof rails)[number]) => {
  const { team } = teamStore;
  if (name === 'edit') return canEditTeamSettings(team?.myRole, currentRules());
  return name !== 'cabinet' || team !== null;
};

/**
 * Stands in while the store has no value. During loading it shows a note, and otherwise the reason
 * with a way to try again; if the store holds no error, the text for a timeout is used.
 */
const unloadedView = (): TeamView => {
  const { status, error } = teamStore.state;
  const why = status === 'offline' ? textCatalogue.teams.offline : errorText(error ?? { error: 'timeout' });
  const note = status === 'loading' ? loadingNote() : retryNote(why, teamStore.load);
  return { head: titleBlock(textCatalogue.team101.rail.mine), body: viewBody('', note) };
};

/**
 * Without a team this counts the invitations. In a team it counts requests to join, but only for
 * staff; plain members get 0.
 */
const waitingCount = () => {
  const { team, invites } = teamStore;
  if (!team) return invites.length;
  return isTeamStaff(team.myRole) ? team.requests.length : 0;
};

export const teamScreen = ({ api, router, session }: Shell, start: TeamPlace): Screen => {
  const cleanups = createCleanups();
  const frame: TeamFrame = {
    cleanups,
    requestIds: new RequestIds(api),
    // These are wrapped because go and draw are constants declared further down; naming them
    // directly here would fail when the frame is built.
    go: to => go(to),
    redraw: () => draw(),
  };
  const entries = rail(
    rails.map(name => ({ label: textCatalogue.team101.rail[name], icon: railIcons[name] })),
    index => go(rails[index]),
  );
  const head = h('div', { class: 'tm1-head' });
  const { el, body } = page({ title: '', rail: entries, head, onBack: () => router.back() });
  // The list and the player's own team are set up once per screen, so what they keep survives a
  // change of tab.
  const list = teamListView(frame);
  const myTeam = myTeamView(frame);
  const scrolled = scrollMemory();
  let createView: (() => TeamView) | undefined;
  let place = start;
  let view: () => TeamView = unloadedView;
  let shown: TeamView | undefined;

  const mine = () => {
    const { value } = teamStore.state;
    if (!value) return unloadedView();
    return value.team ? myTeam(value.team) : noTeamView(frame, value);
  };

  // Turns a place into a function that draws it. This runs once per visit, while the function runs
  // at every redraw, so whatever is made here lasts until the player goes elsewhere.
  const viewOf = (to: TeamPlace) => {
    const { team } = teamStore;
    if (typeof to === 'object') return otherTeamPage(frame, to, list.find(to.id));
    if (to === 'list') return list.view;
    // The form is made at the first visit and kept, so coming back to it gives the same one.
    if (to === 'create') return (createView ??= createTeamView(frame));
    // The cabinet and the settings need a team; without one they lead to the player's own page.
    if (to === 'mine' || !team) return mine;
    // Asks the store at each draw for the newest team, and falls back to the one from the start of
    // the visit if the store has none.
    if (to === 'cabinet') return () => teamCabinetView(teamStore.team ?? team);
    // Made once per visit and returned unchanged, so a redraw when the store changes doesn't
    // replace the fields that someone is filling in.
    const editing = editTeamView(team);
    return () => editing;
  };

  const show = () => {
    const next = view();
    // Compares by identity: a view that returns the same elements as before is left alone in the
    // page, and only new ones are filled in.
    if (next.head !== shown?.head) fill(head, next.head);
    if (next.body !== shown?.body) fill(body, next.body);
    shown = next;
    for (const [index, name] of rails.entries())
      entries.el.children[index].toggleAttribute('hidden', !isOffered(name));
    entries.badge(0, waitingCount());
  };

  const go = (to: TeamPlace) => {
    if (cleanups.done) return;
    // Must come before place changes and show fills the body, because afterwards the list's scroll
    // position would be gone.
    if (place === 'list') scrolled.leave(list, body);
    place = to;
    view = viewOf(to);
    entries.set(rails.indexOf(railOf(to)), true);
    show();
    if (to === 'list') scrolled.back(list, body, () => place === 'list' && !cleanups.done);
  };

  const draw = () => {
    if (cleanups.done) return;
    // The player may have lost the team or the role that the open tab needs, for example when
    // removed while in the settings.
    if (!isOffered(railOf(place))) return go('mine');
    const restore = snapshotScroll(body);
    show();
    restore();
  };

  return {
    id: 'team',
    backdrop: 'blur',
    mount(host) {
      el.classList.add('tm1-page');
      host.append(el);
      go(start);
      // Store changes draw through this rather than directly, so that elements aren't replaced in
      // the middle of a press.
      const follow = betweenPresses(draw, cleanups);
      cleanups.add(
        closePlayerMenu,
        // While the team loads again, the page goes on showing it as it was.
        teamStore.onChange(({ status, value }) => (status !== 'loading' || !value) && follow()),
        session.onChange(() => place === 'create' && draw()),
      );
      return cleanups.run;
    },
    shown: () => void teamStore.load(),
  };
};
