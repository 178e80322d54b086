// Importing this file completes the catalogue. Before, it has only the words of the title, the settings and
// practice.
import { addSections } from './switch.ts';
import * as sections from './words/later-sections.ts';

addSections(sections);
