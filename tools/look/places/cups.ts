// npm run look -- cups: the pictures of all cups, emblems and ranks
import type { Place } from '../studio.ts';
import icons from './icons.ts';

const cups: Place = studio => icons(studio, ['icons/cups/']);
export default cups;
