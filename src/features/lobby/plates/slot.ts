import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import { currentLanguage } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import type { FigurePlate } from './content.ts';
import { plateElement } from './element.ts';
import type { Box } from './fades.ts';

/** Holds the plate of one item of the row, and changes the page only where something is new. */
export class PlateSlot {
  readonly item: LobbyRowItem;
  readonly el = h('div', { class: 'lb-slot', hidden: true });
  readonly box: Box = { left: 0, top: 0, right: 0, bottom: 0 };
  opacity = 0;
  /** null until the plate has been measured. */
  size: { width: number; height: number } | null = null;
  /** Everything that the plate shows but its line, which may be a running clock. */
  private signature = '';
  private line = '';
  private written = { transform: '', opacity: 0 };

  constructor(item: LobbyRowItem) {
    this.item = item;
  }

  get empty() {
    return this.signature === '';
  }

  /** Fills the plate. Returns true when it has to be laid out again. */
  fill(plate: FigurePlate | null): boolean {
    const line = plate?.kind === 'line' ? plate.line : '';
    const signature = plate ? currentLanguage() + JSON.stringify(line ? { ...plate, line: '' } : plate) : '';
    const isSame = signature === this.signature;
    const keepsSize = isSame && line.length === this.line.length;
    if (!isSame) this.el.replaceChildren(...(plate ? [this.draw(plate)] : []));
    else if (line !== this.line) this.el.querySelector('.lb-line')!.textContent = line;
    this.signature = signature;
    this.line = line;
    if (!keepsSize) this.size = null;
    return !keepsSize;
  }

  /** The plate's size; null while the page gives it no room. */
  measure() {
    if (this.size) return this.size;
    const { el } = this;
    const { hidden } = el;
    el.hidden = false;
    if (el.offsetWidth > 0) this.size = { width: el.offsetWidth, height: el.offsetHeight };
    el.hidden = hidden;
    return this.size;
  }

  /** Puts the plate's place and opacity on the page. Returns whether it can be seen. */
  write() {
    const { el, box, written } = this;
    const opacity = Math.round(this.opacity * 20) / 20;
    if (opacity !== written.opacity) {
      el.hidden = opacity === 0;
      el.style.opacity = opacity === 1 ? '' : String(opacity);
      written.opacity = opacity;
    }
    if (opacity === 0) return false;
    const transform = `translate3d(${box.left.toFixed(1)}px, ${box.top.toFixed(1)}px, 0)`;
    if (transform !== written.transform) el.style.transform = transform;
    written.transform = transform;
    return true;
  }

  private draw(plate: FigurePlate) {
    const element = plateElement(plate);
    const { kind, id } = this.item;
    if (kind === 'entrance' || kind === 'market') element.dataset.entrance = id;
    return element;
  }
}
