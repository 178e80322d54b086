/**
 * The page always runs from left to right. Persian lines and the Latin names inside them keep their order
 * through invisible Unicode marks: a left-to-right or right-to-left isolate, and the mark that closes it.
 */
const leftToRight = '\u2066';
const rightToLeft = '\u2067';
const close = '\u2069';

const arabicScript = /[\u0600-\u06ff\u0750-\u077f\ufb50-\ufdff\ufe70-\ufeff]/;
const persianLetter = /[\u0600-\u06ff]/;

export const isolateLtr = (text: string | number): string => leftToRight + text + close;

/** Such as +10, -1, ×3 or +6/+6/+6, unless it is isolated already. A hyphen may also join a number to its word. */
const signedNumber = /(?:(?<![\u2066\d/])[+−×]|(?<![^\s(])-)\d(?:[\d.,]*\d)?%?(?:\/[+−-]\d+)*/g;

/** Such as "Abena L.", with all Latin words before it: they would change places with the isolate. */
const shortenedName =
  /(?<![\u2066\p{Script=Latin}])(?:\p{Script=Latin}[\p{Script=Latin}'’-]* )+(?=\p{Script=Latin})\p{Lu}\./gu;

/**
 * Puts every line that holds Persian words into a right-to-left isolate of its own. In there a sign would change over to
 * the other side of its number, and +10 look like 10+; so would the point of a shortened name.
 */
export const isolateRtlLines = (text: string): string =>
  arabicScript.test(text)
    ? text
        .split('\n')
        .map(line =>
          arabicScript.test(line) && !line.startsWith(rightToLeft)
            ? rightToLeft + line.replace(signedNumber, isolateLtr).replace(shortenedName, isolateLtr) + close
            : line,
        )
        .join('\n')
    : text;

export const stripIsolates = (text: string): string => text.replace(/[\u2066\u2067\u2069]/g, '');

/** Any value as text, without marks of its own, so that only the marks of the line around it count. */
export const stripMarksText = (value: unknown): string => stripIsolates(String(value));

export const hasPersianLetter = (text: string): boolean => persianLetter.test(text);

/** A player's or team's name inside a Persian line: Latin names must not be torn apart by the line's direction. */
export const isolateUnlessPersian = (value: unknown): string => {
  const text = String(value ?? '');
  return text === '' || hasPersianLetter(text) || text.startsWith(leftToRight) ? text : isolateLtr(text);
};

/**
 * Takes the right-to-left isolates out of a line and leaves the left-to-right ones. A line that opens with words
 * already isolated would otherwise pass for a finished one, and the rest of it would fall out of order.
 */
export const dropInnerRtl = (text: string): string => {
  const open: string[] = [];
  return text.replace(/[\u2066\u2067\u2069]/g, mark => {
    if (mark !== close) open.push(mark);
    const opened = mark === close ? open.pop() : mark;
    return opened === rightToLeft ? '' : mark;
  });
};
