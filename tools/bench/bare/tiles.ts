import { list, tile } from '../../../src/ui/index.ts';

const names = Array.from({ length: 1000 }, (_, index) => `Tile ${index}`);
const { el } = list({ items: names, render: name => tile({ name }).el, rowEm: 4 });
el.style.height = '100vh';
document.body.append(el);
