// npm run look -- effects: every effect of a costume or ball, on one sheet
import type { Place } from '../studio.ts';
import { saveSheet } from './match-items.ts';

const effects: Place = async studio =>
  saveSheet(
    await studio.workshop('match-items.html', { width: 260, height: 240 }),
    'effects',
    'showEffects()',
  );
export default effects;
