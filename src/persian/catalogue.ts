/*
 * Offers all exports of the Persian sections together as one typed overlay.
 */
import type { textCatalogue } from '../text/catalogue.ts';
import type { TwinOf } from '../text/twin.ts';
import * as sections from './words/sections.ts';

export const persianOverlay: TwinOf<typeof textCatalogue> = sections;
