// Who and what stands on a card's stage.
import { createCleanups } from '../../../base/cleanups.ts';
import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import type { ShelfTrophy } from '../../../panels/trophies.ts';
import { encodeLook, lookOfPlayer } from '../../../rules/items/look.ts';
import type { AppContext } from '../../../shell/context.ts';
import { holdChatAway } from '../../../stores/chat/placement.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, pill, spinner, type stagePage } from '../../../ui/index.ts';
import { onBack } from '../../../ui/layers/back.ts';
import { fill } from '../parts.ts';
import type { CardData } from './data.ts';
import { cardStage } from './stage.ts';
import { cupWords } from './trophies.ts';

const outfitOf = ({ profile, known, subject }: CardData) => {
  if (subject.self) return myOutfit();
  const ids = profile.worn?.map(({ item, skin }) => skin?.art ?? item) ?? known?.outfit;
  return ids && [...ids, ...encodeLook(lookOfPlayer({ look: profile.look ?? known?.look }))];
};

export const cardFigure = (
  game: AppContext,
  card: CardData,
  page: ReturnType<typeof stagePage>,
  given?: LobbyRowItem,
) => {
  const { self, id, name } = card.subject;
  const stage = cardStage(game, self ? textCatalogue.cards.you : name, () => showWaiting());
  const waiting = h('div', { class: 'pc-waiting', hidden: true }, spinner());
  const cupPill = h('div', { class: 'pc-cup-pill' });
  let borrowed = false;
  let wornKey: string | null = null;
  /** The cup that was last asked for. */
  let cup: ShelfTrophy | null = null;
  let whileFull = createCleanups();
  page.stage.prepend(stage.box, waiting);
  page.hints.append(cupPill);

  const showWaiting = () => {
    waiting.hidden = !stage.dressing && (borrowed || wornKey !== null);
  };

  // Whether a figure in the lobby's row is the card's player. People come and go there, so the figure that opened
  // the card may be somebody else by now.
  const isHis = (item: LobbyRowItem) => {
    if (self) return item.kind === 'you';
    return item.person?.id === id && (id !== null || item.person.name === name);
  };

  const askForCup = async () => {
    const asked = cup;
    const shown = (await stage.setCup(asked?.model ?? null)) && asked;
    if (asked !== cup) return;
    page.el.classList.toggle('pc-with-cup', Boolean(shown));
    fill(
      cupPill,
      shown && pill(textCatalogue.cards.trophies.turnCup(cupWords(shown.id).long), { icon: 'cup' }),
    );
  };

  const dress = () => {
    if (borrowed) return;
    const outfit = outfitOf(card) ?? (card.loading ? null : []);
    if (!outfit || outfit.join() === wornKey) return;
    const isFirst = wornKey === null;
    wornKey = outfit.join();
    stage.showOutfit(outfit);
    showWaiting();
    if (isFirst && cup) void askForCup();
  };

  const markFull = (full: boolean) => {
    page.el.classList.toggle('pc-full', full);
    whileFull.run();
    whileFull = createCleanups();
    if (full)
      whileFull.add(
        holdChatAway(),
        onBack(() => void showFull(null)),
      );
  };

  /** Shows the cup alone over the whole page; null brings the card back. */
  const showFull = async (entry: ShelfTrophy | null) => {
    if (!entry) markFull(false);
    if ((await stage.fullCup(entry?.model ?? null)) && entry) markFull(true);
  };

  return {
    /** Shows that the figure is being dressed. Called whenever that may have changed. */
    showWaiting,
    get full() {
      return stage.full;
    },
    /** Called when the card opens, and when it shows again after another screen has used the stage. */
    takeStage() {
      if (stage.showing) return;
      const item = given && isHis(given) ? given : game.row.items.find(isHis);
      markFull(false);
      borrowed = item !== undefined;
      wornKey = null;
      showWaiting();
      if (!item) return dress();
      stage.showFigure(item);
      if (cup) void askForCup();
    },
    dress,
    setCup(next: ShelfTrophy | null) {
      if (next?.id === cup?.id) return;
      cup = next;
      void askForCup();
    },
    showFull,
    close() {
      whileFull.run();
      stage.close();
    },
  };
};
