// Each Persian text is an isolate of its own. Set side by side as they are, the first would stand on the left.
import { currentLanguage } from './language.ts';
import { dropInnerRtl, isolateRtlLines } from './marks.ts';

type Piece = string | false | 0 | null | undefined;

/** Several texts as one line, which in Persian reads from the right as a whole. Empty pieces are left out. */
export const oneLine = (pieces: readonly Piece[], between = ' · '): string => {
  const line = pieces.filter(Boolean).join(between);
  return currentLanguage() === 'fa' ? isolateRtlLines(dropInnerRtl(line)) : line;
};

export const dotted = (...pieces: Piece[]) => oneLine(pieces);

export const spaced = (...pieces: Piece[]) => oneLine(pieces, ' ');

export const quoted = (text: string) =>
  currentLanguage() === 'fa' ? oneLine(['«', text, '»'], '') : `"${text}"`;
