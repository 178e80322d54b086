import './theme.css';

/** What an element can hold: nodes, texts, numbers, and lists of these. Null, undefined and false are left out. */
export type Child = Node | string | number | boolean | null | undefined | readonly Child[];

export type StyleMap = Record<string, string | number>;

export type Attributes = Record<string, unknown> & {
  class?: string | null | false;
  html?: string;
  style?: string | StyleMap | null | false;
};

export const appendChildren = (element: ParentNode, children: readonly Child[]): void => {
  for (const child of children) {
    if (child === null || child === undefined || child === false) continue;
    if (Array.isArray(child)) appendChildren(element, child);
    else element.append(child instanceof Node ? child : String(child));
  }
};

const setAttribute = (element: HTMLElement, name: string, value: unknown): void => {
  if (name === 'class') element.className = String(value);
  else if (name === 'html') element.innerHTML = String(value);
  else if (name === 'style' && typeof value === 'object') {
    for (const [property, entry] of Object.entries(value as StyleMap)) {
      element.style.setProperty(property, String(entry));
    }
  } else element.setAttribute(name, value === true ? '' : String(value));
};

/** Makes one element: `h('div', { class: 'row' }, icon, 'text')`. Absent, null and false entries are left out. */
export const h = <Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  attributes?: Attributes | null,
  ...children: Child[]
): HTMLElementTagNameMap[Tag] => {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes ?? {})) {
    if (value !== null && value !== undefined && value !== false) setAttribute(element, name, value);
  }
  appendChildren(element, children);
  return element;
};

const writtenTexts = new WeakMap<Element, string>();

/**
 * Writes a text that is often the same as before, such as `setText(line, words.endsIn(left))` every second. Where the
 * browser translates the page, its translation then stays, and doesn't take turns with the original. Returns whether the
 * text is new.
 *
 * What was written is remembered, as the element may show a translation of it. So an element that is written with this
 * once must always be.
 */
export const setText = (element: Element, text: string): boolean => {
  const before = writtenTexts.get(element) ?? element.textContent;
  writtenTexts.set(element, text);
  if (before === text) return false;
  element.textContent = text;
  return true;
};

/** Takes the room that is left in a row, and so pushes what follows to its end. */
export const spacer = () => h('span', { class: 'grow' });

/**
 * Removes a part of the page for good. A picture in it that is still loading would keep all of it in memory, and
 * would take the line from what comes next, so it is given up.
 */
export const discard = (element: Element): void => {
  element.remove();
  for (const picture of element.querySelectorAll('img')) {
    // Without any address, Chromium would keep the picture in memory.
    if (!picture.complete) picture.src = 'data:,';
  }
};

/** Turns markup into nodes. Icons and money marks are kept as markup: `h('p', null, raw(icon('cup')), 'text')`. */
export const raw = (markup: string): DocumentFragment => {
  const template = document.createElement('template');
  template.innerHTML = markup.trim();
  return template.content;
};
