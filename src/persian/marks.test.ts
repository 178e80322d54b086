import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const word = /[\u0621-\u065F\u0670-\u06D3\u200C]+/g;
const joiningLetter = '[بپتثجچحخسشصضطظعغفقکگلمنهیئ]';

/** Where U+200C must hold parts apart: verb prefixes, plurals, endings after a silent "ه", comparatives. */
const forgottenMark = [
  /^(بر|در|باز)?ن?می[^\u200C]{2,}/,
  new RegExp(`${joiningLetter}ها(ی|یی|یت|یش|یم)?$`),
  /ه(ات|اش|ام|اند|اید)$/,
  new RegExp(`${joiningLetter}تر(ین)?$`),
];
const fine =
  /^(میز.*|میپل|میهمان.*|میان.*|مینا(کاری)?|منهای|(نیمه\u200C)?نهایی|تنها|الهام|(بیش|کم|به)تر(ین)?|دفتر|دختر|پنتر|دکتر|فیلتر|بوستر|ویترین|.*\u200Cمتر)$/;

/**
 * Characters that must never be written: Arabic yeh and kaf, the isolate that only the language switch adds, and a
 * blank after the verb prefix.
 */
const neverWritten = /[\u064A\u0643\u2067\u2068]|(?<![\u0621-\u06D3\u200C])ن?می /;

test('no Persian text has lost a joining mark or holds a wrong letter', () => {
  const suspects = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .flatMap(file =>
      readFileSync(`${import.meta.dirname}/${file}`, 'utf8')
        .split('\n')
        .flatMap((line, index) => {
          const words = (line.match(word) ?? []).filter(
            w => !fine.test(w) && forgottenMark.some(pattern => pattern.test(w)),
          );
          return [...words, ...(line.match(neverWritten) ?? [])].map(w => `${file}:${index + 1} ${w}`);
        }),
    );
  expect(suspects).toEqual([]);
});
