// Joins texts on one line. Each Persian text is set apart by invisible marks, so in a plain template the first of
// several would stand on the left, and a name in the other script would change places with the numbers behind it.
// Elements that share a line stand in an `es-run`, a paragraph in an `es-prose`.
import { currentLanguage } from './language.ts';
import { dropInnerRtl, isolateRtlLines, isolateUnlessEnglish, isolateUnlessPersian } from './marks.ts';

type Piece = string | false | 0 | null | undefined;

const latinLetter = /\p{Script=Latin}/u;

const insidePersian = (piece: string) => (latinLetter.test(piece) ? isolateUnlessPersian(piece) : piece);

/**
 * Several texts as one line: `oneLine([name, country], ' – ')`. In Persian it reads from the right as a whole.
 * Empty pieces are left out.
 */
export const oneLine = (pieces: readonly Piece[], between = ' · '): string => {
  const texts = pieces.filter(piece => typeof piece === 'string' && piece !== '') as string[];
  if (currentLanguage() !== 'fa') return texts.map(isolateUnlessEnglish).join(between);
  return isolateRtlLines(dropInnerRtl(texts.map(insidePersian).join(between)));
};

/** Texts with a dot between them: `dotted(stadium, fee)` gives "Park · 20 gold". */
export const dotted = (...pieces: Piece[]) => oneLine(pieces);

/** Texts with only a space between them: `spaced(title, number)`. */
export const spaced = (...pieces: Piece[]) => oneLine(pieces, ' ');

/** Texts with commas between them, as the language writes them. */
export const listed = (texts: readonly Piece[]) => oneLine(texts, currentLanguage() === 'fa' ? '، ' : ', ');

export const quoted = (text: string) =>
  currentLanguage() === 'fa' ? oneLine(['«', text, '»'], '') : `"${isolateUnlessEnglish(text)}"`;
