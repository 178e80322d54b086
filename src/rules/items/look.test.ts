/*
 * Checks how a loose look is cleaned, packed into one entry of an outfit list and read back, and
 * how a player's or a robot's record becomes a look.
 */
import { expect, it } from 'vitest';
import {
  encodeLook,
  type LooseLook,
  lookOfPlayer,
  normaliseLook,
  type ShirtLook,
  splitLook,
} from './look.ts';

// Invalid fields fall away one by one, and null means that none was left. The holo style needs a
// valid number, so 7.5 loses both. Text is cut by code points, so the emoji counts as one of the
// 12 characters.
it.each<[LooseLook, ShirtLook | null]>([
  [{ number: 100 }, null],
  [{ number: 7.5, numberStyle: 'holo' }, null],
  [{ number: 0, tier: 'plain' }, { number: 0 }],
  [{ text: '  ', colour: 3 }, null],
  [{ text: ' STAR ', colour: 10 }, { text: 'STAR', colour: 0 }],
  [{ text: '⚽😀34567890abcd', colour: 9 }, { text: '⚽😀34567890ab', colour: 9 }],
  [{ shirtSkin: true, number: 9, girl: true, skin: 9 }, { shirtSkin: true, girl: true }],
  [{ girl: false, skin: 0 }, null],
])('of %j only %j is a look', (loose, look) => expect(normaliseLook(loose)).toEqual(look)); // biome-ignore format: a table

it('travels as one entry of an outfit, whatever its text', () => {
  const look = {
    number: 10,
    tier: 'legend',
    numberStyle: 'holo',
    text: 'STAR',
    colour: 4,
    girl: true,
    skin: 3,
  };
  expect(encodeLook(look)).toEqual(['look:n=10&t=legend&h=1&x=STAR&c=4&g=1&s=3']);
  // The text holds `&` and `=`, which would split the query if they weren't escaped. Of the two
  // look entries, the last one wins.
  const odd = { ...look, text: 'a &b=ستاره' };
  expect(splitLook(['kit-001', 'look:s=2', ...encodeLook(odd), 'boot-001'])).toEqual({
    ids: ['kit-001', 'boot-001'],
    look: odd,
  });
  expect(encodeLook({})).toEqual([]);
});

it("reads a player's look, and a robot's", () => {
  const shirt = { mark: { number: 9, tier: 'captain' }, text: 'ACE', colour: 2 };
  expect(encodeLook(lookOfPlayer({ look: { shirt, body: 'girl' } }))).toEqual([
    'look:n=9&t=captain&x=ACE&c=2&g=1',
  ]);
  // A skin on the shirt drops number, tier and text; the outer `skin` is the skin tone.
  expect(lookOfPlayer({ look: { shirt: { ...shirt, skin: 'kit-188' }, skin: 2 } })).toEqual({
    shirtSkin: true,
    skin: 2,
  });
  expect(lookOfPlayer({ shirt: { number: 4 }, body: { skin: 5 } })).toEqual({ number: 4, skin: 5 });
});
