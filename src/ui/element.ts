import './theme.css';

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

/**
 * Takes a part of the page away for good. One picture still on its way would keep all of it in memory, and would take
 * the line from what comes next.
 */
export const discard = (element: Element): void => {
  element.remove();
  for (const picture of element.querySelectorAll('img')) {
    // With no address at all, Chromium would hold on to it for good.
    if (!picture.complete) picture.src = 'data:,';
  }
};

/** The nodes of ready markup, as icons and money marks are kept. */
export const raw = (markup: string): DocumentFragment => {
  const template = document.createElement('template');
  template.innerHTML = markup.trim();
  return template.content;
};
