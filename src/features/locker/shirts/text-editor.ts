// The editor for the text on a shirt's back. The figure wears the text while it is being typed.
import './shirts.css';
import { itemIconBox } from '../../../items/pictures/box.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import type { LockerCopy } from '../../../rules/items/locker.ts';
import { shirtTextColours } from '../../../rules/items/look.ts';
import { faultOfShirtText } from '../../../rules/items/shirts.ts';
import type { Price } from '../../../rules/money/money.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { on } from '../../../ui/taps.ts';
import { input } from '../../../ui/typing/input.ts';
import { button } from '../../../ui/widgets/button.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { backButton, setPressed, titledHead } from '../frame/parts.ts';
import type { Locker } from '../model/copies.ts';
import { folderName } from '../model/folders.ts';
import { priceToWallet } from '../model/prices.ts';
import { isFreeNow, shirtPrintSpec, shirtTextAction, shirtTextPrices } from '../model/shirts.ts';

const tryOnAfterMs = 180;

const editedCopy = (locker: Locker, id: string): LockerCopy | undefined => {
  const copies = locker?.copies ?? [];
  const shirts = copies.filter(({ slot, expired }) => slot === 'shirt' && !expired);
  return (
    copies.find(copy => copy.id === id) ??
    shirts.find(({ worn }) => worn) ??
    shirts.find(({ mark }) => mark) ??
    shirts[0]
  );
};

const faultText = (typed: string) => {
  const { locker, errors } = textCatalogue;
  const fault = faultOfShirtText(typed.trim());
  return fault && { signs: locker.textSigns, word: errors.wordFilter }[fault];
};

const withoutShirt = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const [jerseys, onTap] = [folderName('jersey'), () => room.back()];
  const note = h(
    'div',
    { class: 'ui-note' },
    h('p', null, words.textBefore),
    h('span', { class: 'soft' }, words.textRule),
    button(jerseys, { kind: 'main', icon: 'shirt', onTap }),
  );
  return {
    el: h('div', { class: 'lk-fill' }, titledHead(backButton(jerseys, onTap), words.textTitle), note),
  };
};

const editor = (room: RoomController, copy: LockerCopy): PageView => {
  const words = textCatalogue.locker;
  const { api, session } = room.game;
  const { shirtText: saved, mark } = copy;
  const prices = shirtTextPrices(session.status);
  const name = localItemName(copy.item, copy.name);
  const isFree = () => isFreeNow(saved, session.serverNow());
  const [word, counter, barLine] = [h('b', { dir: 'auto' }), h('small'), h('small', { class: 'soft' })];
  let colour = saved?.colour ?? 0;
  /** The last text that could be saved. The figure shows this one. */
  let printable = saved?.text ?? '';
  let trying: ReturnType<typeof setTimeout> | undefined;
  let freeEnds: ReturnType<typeof setTimeout> | undefined;
  let closed = false;

  const tryOn = () =>
    room.stage.tryOn([copy.item], name, copy.id, shirtPrintSpec(copy, { text: printable, colour }));

  const paint = () => {
    const fault = faultText(field.value);
    field.error(fault);
    if (!fault) printable = field.value;
    const text = printable.trim();
    counter.textContent = words.letters(field.value.length, prices.max);
    barLine.textContent = isFree() ? words.freeNow : counter.textContent;
    word.textContent = text || words.shirtNamePlaceholder;
    word.classList.toggle('empty', !text);
    word.classList.toggle('dark', colour === 0);
    word.style.color = shirtTextColours[colour];
    word.style.setProperty('--letters', String(word.textContent!.length));
    for (const [index, swatch] of swatches.entries()) setPressed(swatch, index === colour);
  };
  const changed = () => {
    paint();
    clearTimeout(trying);
    trying = setTimeout(tryOn, tryOnAfterMs);
  };

  const send = async (tapped: Element, typed: string) => {
    const fault = faultText(typed);
    if (fault) return toast(fault, 'bad');
    const action = shirtTextAction(saved, typed, colour);
    if (action === 'same') return toast(words.sameText);
    const free = isFree();
    if (!free && !(await room.till.canPay(action === 'delete' ? prices.del : prices.save, words.textTitle)))
      return;
    const body = { copy: copy.id, text: typed.trim(), colour, shown: free ? 0 : undefined };
    const answer = await room.till.act(tapped, `text:${copy.id}:${body.text}:${colour}`, requestId =>
      api.call('POST /locker/shirt-text', { body: { ...body, requestId } }),
    );
    if (!answer) return;
    session.patchMe({ wallet: answer.wallet });
    invalidateCaches(api, 'shop:');
    toast(action === 'delete' ? words.textGone : words.textSaved, 'good');
    await room.refresh();
    if (!closed) room.back();
  };

  const field = input({
    label: words.yourText,
    value: saved?.text,
    max: prices.max,
    end: counter,
    onInput: changed,
  });
  const swatches = shirtTextColours.map((background, index) => {
    const swatch = h('button', {
      type: 'button',
      'aria-label': String(index),
      'data-tap-free': true,
      style: { background },
    });
    on(swatch, 'tap', () => {
      colour = index;
      changed();
    });
    return swatch;
  });
  const asked = (price: Price) => (isFree() ? undefined : priceToWallet(price));
  const onSave = oneAtATime(tapped => send(tapped, field.value));
  const onDelete = oneAtATime(tapped => send(tapped, ''));
  const [rules, bar] = [h('p', { class: 'lk-text-rules soft es-prose' }), h('div', { class: 'lk-text-bar' })];

  /** Draws the rules and prices, also when the free minutes end: no button may charge more than it shows. */
  const drawTerms = () => {
    const lines = [words.textRule, mark && words.numberUnder(mark.number), isFree() && words.freeNow];
    rules.replaceChildren(...lines.flatMap(line => (line ? h('span', null, line) : [])));
    const remove = button(words.deleteText, {
      size: 'small',
      icon: 'trash',
      price: asked(prices.del),
      onTap: onDelete,
    });
    bar.replaceChildren(
      h('div', { class: 'grow' }, h('b', { class: 'live-ellipsis' }, name), barLine),
      ...(saved?.text ? [remove] : []),
      button(words.save, { kind: 'buy', size: 'small', price: asked(prices.save), onTap: onSave }),
    );
    paint();
    if (isFree()) freeEnds = setTimeout(drawTerms, saved!.freeUntil! - session.serverNow());
  };

  const el = h(
    'div',
    { class: 'lk-fill', 'data-page': 'text' },
    titledHead(
      backButton(name, () => room.back()),
      words.textTitle,
    ),
    h(
      'div',
      { class: 'lk-text lk-scroll' },
      h(
        'div',
        { class: 'lk-text-preview' },
        h('small', null, name),
        h(
          'div',
          { class: 'lk-text-shirt' },
          itemIconBox(copy.item),
          word,
          mark && h('span', { class: 'lk-text-number' }, mark.number),
        ),
      ),
      h(
        'div',
        { class: 'col' },
        field.el,
        h('span', { class: 'caps' }, words.colourHead),
        h('div', { class: 'lk-text-colours' }, swatches),
        rules,
      ),
    ),
    bar,
  );
  drawTerms();
  tryOn();
  room.stage.view?.setFocus(0.55, 1);
  room.stage.view?.turnTo('back');
  return {
    el,
    destroy() {
      closed = true;
      clearTimeout(trying);
      clearTimeout(freeEnds);
      room.stage.view?.turnTo('front');
      room.stage.tryOff();
    },
  };
};

export const textEditor = (room: RoomController, copyId: string) => {
  const copy = editedCopy(room.locker, copyId);
  return copy ? editor(room, copy) : withoutShirt(room);
};
