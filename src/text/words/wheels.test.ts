/*
 * Checks that every wheel name, placed in the winning line, yields "wheel" exactly once, in any
 * letter case.
 */
import { expect, test } from 'vitest';
import { chance101 } from './wheels.ts';

test.each(Object.values(chance101.wheel))('a prize of "%s" says once that it comes from a wheel', name => {
  expect(chance101.won.from(name).match(/wheel/gi)).toHaveLength(1);
});
