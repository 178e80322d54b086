import { createCleanups } from '../../../base/cleanups.ts';
import { wait, within } from '../../../base/wait.ts';
import { cupIconPic, roomCupIcon } from '../../../items/cups/pictures.ts';
import { ensurePacks } from '../../../net/content/assets.ts';
import { picture } from '../../../panels/picture.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { bar, type Child, groups, h, icon, priceTag, raw } from '../../../ui/index.ts';
import { switchStadium } from '../../../world/stadium/choice/current.ts';
import { holdStadium } from '../../../world/stadium/choice/gate.ts';
import { cachedStadiums } from '../../../world/stadium/choice/list.ts';
import { stadiumLoadBar } from '../../../world/stadium/load-bar.ts';
import { classicStadiumModel, stadiumForHome } from '../../../world/stadium/looks.ts';
import { leagueTickets, stadiumPicture, stadiumsBar } from './parts.ts';

/** Only the id is certain: the player may go into the cup before the list of stadiums has it. */
export type Destination = Pick<StadiumEntry, 'id'> & Partial<StadiumEntry>;

const downloadMs = 6500;
const longestMs = 8000;
/** Long enough for the player to read where they are going, and to see the bar full. */
const shortestMs = 1100;
const fullBarMs = 250;

const chip = (...content: Child[]) => h('span', { class: 'sd-chip' }, content);

const band = (stadium: Destination) => {
  const words = textCatalogue.stadiums101;
  const { id, name = id, feeNow, prize, ticketCost, online } = stadium;
  return h(
    'div',
    { class: 'sd-band' },
    stadiumPicture(stadium),
    h(
      'div',
      { class: 'sd-band-title' },
      picture(id === 'cup' ? cupIconPic(null) : roomCupIcon(id), '', 'sd-cup'),
      h('div', null, h('small', null, words.goingInto), h('b', null, translateName(name))),
    ),
    typeof feeNow === 'number' &&
      h(
        'div',
        { class: 'sd-chips' },
        chip(words.chipFee, priceTag({ gold: feeNow })),
        prize !== undefined && chip(words.chipPrize, priceTag({ gold: prize })),
        chip(leagueTickets(ticketCost)),
        online !== undefined && chip(raw(icon('friends')), words.chipOnline(groups(online))),
      ),
  );
};

/** The screen between the list and the lobby, shown while the chosen stadium loads. */
export const stadiumEnterScreen = ({
  router,
  row,
}: Pick<AppContext, 'router' | 'row'>): Screen<{ stadium: Destination }> => {
  const isOnTop = () => router.current === 'stadium-enter';
  let arrived = false;
  /** Whoever goes into a stadium wants to play there, and may have come from an entrance far from Play. */
  const goToLobby = () => {
    row.goToPlay();
    router.home();
  };
  return {
    id: 'stadium-enter',
    backdrop: 'blur',
    chat: false,
    mount(host, { stadium }) {
      const words = textCatalogue.stadiums101;
      const cleanups = createCleanups();
      const meter = bar(0, { color: 'yellow', tall: true });
      const foot = h(
        'div',
        { class: 'sd-enter-foot', role: 'status' },
        meter.el,
        h('b', null, words.bringing),
        h('small', { class: 'soft' }, words.lobbyNote),
      );
      host.append(
        h(
          'div',
          { class: 'live-page sd-page', 'data-notices': 'page' },
          h('div', { class: 'ui-panel sd-enter' }, band(stadium), foot),
          stadiumsBar().el,
        ),
      );

      const { model, pack } = stadiumForHome(stadium.id, cachedStadiums());
      const progress = stadiumLoadBar({ from: 0.05, pack, packShare: 0.75, draw: meter.set });
      const release = holdStadium();
      cleanups.add(release, progress.stop);

      const bringIn = async () => {
        if (model !== classicStadiumModel)
          await ensurePacks([pack], { priority: 'screen', timeoutMs: downloadMs });
        if (isOnTop()) await switchStadium(stadium.id);
      };
      const enter = async () => {
        const readable = wait(shortestMs);
        // If this fails or takes too long, the lobby goes on trying.
        await within(
          longestMs,
          bringIn().catch(() => {}),
        );
        progress.set(1);
        await Promise.all([readable, wait(fullBarMs)]);
        release();
        arrived = true;
        if (!cleanups.done && isOnTop()) goToLobby();
      };
      void enter();
      return cleanups.run;
    },
    shown() {
      if (arrived) goToLobby(); // A challenge has covered this screen meanwhile, and is over.
    },
  };
};
