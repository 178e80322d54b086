// Breaking a copy into key pieces, and the show for it.
import './shows.css';
import type { CollectionCopy } from '../../../rules/items/collection.ts';
import { playSound } from '../../../sound/sounds.ts';
import { holdChatAway } from '../../../stores/chat/placement.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { h, raw } from '../../../ui/element.ts';
import { motionOn } from '../../../ui/motion.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { boxPicture } from '../box-show/pictures.ts';
import { askToGiveUp } from './board.ts';
import { shareOf } from './boxes.ts';
import { breakGain } from './contract.ts';
import { copyName, framedPicture } from './copy-parts.ts';
import type { Desk } from './desk.ts';

type Broken = { before: number; after: number; per: number; gained: number; keysMade: number };

const fadeMs = 260;
const shardFlightEm = 6;

const cracks =
  '<svg class="bk-cracks" viewBox="0 0 100 100" aria-hidden="true"><path d="M50 50 L34 14 L28 0 M50 50 L80 26 L100 20 M50 50 L90 66 M50 50 L56 84 L60 100 M50 50 L18 60 L0 66 M34 14 L44 6"/></svg>';

/**
 * Points along the picture's edge, in percent. Each shard is the triangle between the picture's middle
 * and two neighbouring points.
 */
// biome-ignore format: they read best in a row
const SHARD_POINTS = [[50, 0], [100, 0], [100, 50], [100, 100], [50, 100], [0, 100], [0, 50], [0, 0]];

const shardStyle = (index: number) => {
  const [[x1, y1], [x2, y2]] = [SHARD_POINTS[index], SHARD_POINTS[(index + 1) % SHARD_POINTS.length]];
  const [dx, dy] = [(x1 + x2) / 2 - 50, (y1 + y2) / 2 - 50];
  const reach = shardFlightEm / Math.hypot(dx, dy);
  return {
    'clip-path': `polygon(50% 50%, ${x1}% ${y1}%, ${x2}% ${y2}%)`,
    '--to': `${(dx * reach).toFixed(2)}em ${(dy * reach).toFixed(2)}em`,
    '--turn': `${((index * 47) % 140) - 70}deg`,
  };
};

const gainText = ({ gained, keysMade }: Broken) => {
  const { plus, newKey } = textCatalogue.collection.brk;
  return dotted(plus(gained), keysMade > 0 && newKey(keysMade));
};

/** Shows the copy breaking, and the key pieces being counted. Settles when the show has gone. */
const breakShow = (desk: Desk, copy: CollectionCopy, broken: Broken) => {
  const { before, after, per, keysMade } = broken;
  const picture = () => framedPicture(desk.room, copy);
  const meter = bar(0, { color: 'yellow', tall: true });
  const count = h('b');
  const showPieces = (pieces: number) => {
    meter.set(shareOf(pieces, per));
    count.textContent = `${pieces} / ${per}`;
  };
  const overlay = h(
    'div',
    { class: `bk-show tier-${copy.tier}` },
    h(
      'div',
      { class: 'bk-thing' },
      h('div', { class: 'bk-card' }, picture(), raw(cracks)),
      SHARD_POINTS.map((_, index) => h('div', { class: 'bk-shard', style: shardStyle(index) }, picture())),
      h(
        'div',
        { class: 'bk-key' },
        boxPicture('key'),
        h('b', null, textCatalogue.collection.brk.newKey(keysMade)),
      ),
    ),
    h('b', { class: 'bk-gain' }, gainText(broken)),
    h('div', { class: 'bk-meter' }, boxPicture('key-piece'), meter.el, count),
  );
  showPieces(before);
  desk.host().append(overlay);
  playSound('itemTomato');

  return new Promise<void>(gone => {
    const timers: ReturnType<typeof setTimeout>[] = [];
    const at = (ms: number, cls: string, step = () => {}) => {
      const run = () => {
        overlay.classList.add(cls);
        step();
      };
      timers.push(setTimeout(run, ms));
    };
    const end = () => {
      for (const timer of timers) clearTimeout(timer);
      overlay.classList.add('out');
      setTimeout(() => gone(overlay.remove()), fadeMs);
    };
    at(450, 'broken');
    at(800, 'counted', () => {
      playSound('coin');
      showPieces(keysMade > 0 ? per : after);
    });
    if (keysMade > 0) {
      at(1500, 'keyed', () => playSound('levelUp'));
      at(1950, 'refilled', () => showPieces(after));
    }
    at(keysMade > 0 ? 3100 : 2300, 'out', end);
    overlay.addEventListener('pointerdown', event => {
      event.stopPropagation();
      end();
    });
  }).finally(holdChatAway());
};

export const breakUpCopy = async (desk: Desk, tapped: Element, copy: CollectionCopy) => {
  const words = textCatalogue.collection.brk;
  const { room, record } = desk;
  const { pieces: before, piecesPerKey: per } = record;
  const { gain, keys } = breakGain(copy.tier, record);
  const isOnly = record.copies.filter(({ item }) => item === copy.item).length === 1;
  const lines = [
    words.gives(gain, before, per),
    keys > 0 && h('b', { class: 'green' }, words.makesKey(keys)),
    isOnly ? h('b', { class: 'yellow' }, words.only) : words.gone,
  ];
  if (!(await askToGiveUp({ ...words, title: words.title(copyName(copy)), lines }))) return;
  const answer = await room.till.act(tapped, `collection-break:${copy.id}`, requestId =>
    room.game.api.call('POST /collection/break', { body: { copy: copy.id, requestId } }),
  );
  if (!answer) return;
  const broken = { ...answer, before, after: answer.pieces, per };
  const shown = motionOn() ? breakShow(desk, copy, broken) : toast(gainText(broken), 'good');
  if (room.stage.trying === copy.id) room.stage.tryOff();
  await desk.reload();
  desk.draw();
  await shown;
};
