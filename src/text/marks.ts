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

/**
 * Finds numbers with a sign, such as +10, -1, ×3, #7 or +6/+6/+6, unless they are isolated already. A hyphen may also
 * join a number to its word.
 */
const signedNumber = /(?:(?<![\u2066\d/])[+−×#]|(?<![^\s(])-)\d(?:[\d.,]*\d)?%?(?:\/[+−-]\d+)*/g;

/** Finds ranges and scores such as 4–10 or 4 – 3, unless they are isolated already. Otherwise they would turn round. */
const numberRange = /(?<![\u2066\d.,])\d(?:[\d,]*\d)? ?– ?\d(?:[\d,]*\d)?/g;

/**
 * Finds shortened names such as "Abena L.", with all Latin words before them. Isolated without these, the name
 * would change places with them.
 */
const shortenedName =
  /(?<![\u2066\p{Script=Latin}])(?:\p{Script=Latin}[\p{Script=Latin}'’-]* )+(?=\p{Script=Latin})\p{Lu}\./gu;

/**
 * Finds Latin words before a number that counts something Persian, as in "Wizard Kit: 7 قطعه" or "S + L + 10 روز".
 * Otherwise the number would join them.
 */
const wordsBeforeCount =
  /(?<![\u2066\p{Script=Latin}])\p{Script=Latin}[\p{Script=Latin}\d '’+-]*(?=(?::| \+) \d+ \p{Script=Arabic})/gu;

const setApart = [signedNumber, numberRange, shortenedName, wordsBeforeCount];

/**
 * Puts every line that holds Persian words into a right-to-left isolate. Inside it, numbers with a sign, ranges,
 * shortened names and words before a count are isolated too: otherwise +10 would look like 10+, and the point of a
 * name would move to its front.
 */
export const isolateRtlLines = (text: string): string =>
  arabicScript.test(text)
    ? text
        .split('\n')
        .map(line =>
          arabicScript.test(line) && !line.startsWith(rightToLeft)
            ? rightToLeft + setApart.reduce((text, part) => text.replace(part, isolateLtr), line) + close
            : line,
        )
        .join('\n')
    : text;

const oneIsolate = /^[\u2066\u2067][^\u2066\u2067\u2069]*\u2069$/;
const isolates = /[\u2066\u2067][^\u2066\u2067\u2069]*\u2069/g;

/**
 * Sets a Persian name, or a text that holds one, apart inside an English line. Otherwise it would change places
 * with a number that follows it. The text runs as its first letter does, names that are set apart already not counted:
 * "سارا won 6–6" is English.
 */
export const isolateUnlessEnglish = (text: string): string => {
  if (!arabicScript.test(text) || oneIsolate.test(text)) return text;
  const [firstLetter = ''] = text.replace(isolates, '').match(/\p{L}/u) ?? [];
  return (arabicScript.test(firstLetter) ? rightToLeft : leftToRight) + text + close;
};

export const stripIsolates = (text: string): string => text.replace(/[\u2066\u2067\u2069]/g, '');

/** Any value as a text without such marks, so that only those of the line around it count. */
export const stripMarksText = (value: unknown): string => stripIsolates(String(value));

export const hasPersianLetter = (text: string): boolean => persianLetter.test(text);

/**
 * Sets a Latin name apart inside a Persian line, where the line's direction would put its words in another order.
 */
export const isolateUnlessPersian = (value: unknown): string => {
  const text = String(value ?? '');
  return text === '' || hasPersianLetter(text) || text.startsWith(leftToRight) ? text : isolateLtr(text);
};

/**
 * Removes the right-to-left isolates from a line and keeps the left-to-right ones. Otherwise a line that begins
 * with isolated words would count as finished, and the rest of it would be out of order.
 */
export const dropInnerRtl = (text: string): string => {
  const open: string[] = [];
  return text.replace(/[\u2066\u2067\u2069]/g, mark => {
    if (mark !== close) open.push(mark);
    const opened = mark === close ? open.pop() : mark;
    return opened === rightToLeft ? '' : mark;
  });
};
