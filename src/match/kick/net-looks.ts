/*
 * Turns a stadium name into the net profile and tint to use, by way of a fixed table that any
 * string may be looked up in.
 */
import type { NetProfile } from './net-shape.ts';

export type NetLook = { profile: NetProfile; tint: string };

/** Shape and colour of the net by stadium; all others have the classic one in white. */
const looks: Readonly<Record<string, readonly [NetProfile, string]>> = {
  arena: ['box', '#FFFFFF'],
  toparena: ['box', '#FFFFFF'],
  bigfinal: ['box', '#FFFFFF'],
  night: ['box', '#FFFFFF'],
  knockout: ['box', '#FFFFFF'],
  fireworks: ['box', '#FFFFFF'],
  moon: ['box', '#F4F7FF'],
  laboratory: ['box', '#F2F9FF'],
  classic: ['classic', '#FDFEFE'],
  day: ['classic', '#F4F7FB'],
  autumn: ['classic', '#FFFAF0'],
  spring: ['classic', '#FDFEFB'],
  beach: ['classic', '#F0F4F8'],
  christmas: ['classic', '#EEF3FA'],
  firn: ['classic', '#EAF1FA'],
  enamel: ['classic', '#F4F7FC'],
  fairytale: ['classic', '#F8F6FF'],
  shrine: ['classic', '#FFFBF4'],
  candy: ['classic', '#FFF8FC'],
  pirate: ['themed', '#F4EAD8'],
  jurassic: ['themed', '#F2EEDC'],
  pharaoh: ['themed', '#F6ECD4'],
  halloween: ['themed', '#E8E4F6'],
  magic: ['themed', '#EBE8FF'],
  samurai: ['themed', '#F8F4EA'],
  machinery: ['themed', '#E2E8F0'],
  scrapyard: ['themed', '#EBE4DA'],
  candyland: ['themed', '#FFF2F7'],
};

/**
 * Case and outer spaces don't matter, so ' Beach ' finds the entry for beach. The table's keys
 * must therefore be in lower case, or they are never found.
 */
export const netLookFor = (stadium: string): NetLook => {
  const id = stadium.trim().toLowerCase();
  // Asks for own keys because a plain object also inherits names. With a bare index, 'constructor'
  // would yield a function, which can't be destructured as a pair.
  const [profile, tint] = Object.hasOwn(looks, id) ? looks[id] : (['classic', '#FFFFFF'] as const);
  return { profile, tint };
};
