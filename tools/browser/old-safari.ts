// Takes away from a page what an older Safari doesn't have yet.

import compat from '@mdn/browser-compat-data' with { type: 'json' };
import type { Identifier, SupportBlock } from '@mdn/browser-compat-data';
import type { Page } from 'playwright-core';

/** The last that iPhones with iOS 16 get, such as the iPhone 8 and X, is hardly newer. */
const oldest = 16.4;

/** What plays the page needs these itself, so only the game's own scripts miss them. */
const neededToPlay = ['Element.prototype.checkVisibility', 'Response.json'];

const isThere = ({ safari_ios: support }: SupportBlock) =>
  [support ?? []]
    .flat()
    .some(
      ({ version_added: since, version_removed: until, flags, prefix, alternative_name: otherName }) =>
        Number.parseFloat(String(since)) <= oldest && !until && !flags && !prefix && !otherName,
    );

/** The names of all below `node` that is missing, each by its path. What lies in something missing isn't named. */
const missingIn = (node: Identifier, path: string[] = []): string[][] =>
  Object.entries(node).flatMap(([name, inner]) => {
    if (name === '__compat') return [];
    const here = [...path, name];
    const { __compat: facts } = inner as Identifier;
    return facts && !isThere(facts.support) ? [here] : missingIn(inner as Identifier, here);
  });

/** Where a script would look for them: `URLSearchParams.prototype.size`. */
const missingNames = () => {
  const parts = missingIn(compat.api).flatMap(([face, member, detail]) => {
    if (detail) return [];
    if (!member || face === 'Window') return member ?? face;
    return member.endsWith('_static') ? `${face}.${member.slice(0, -7)}` : `${face}.prototype.${member}`;
  });
  const builtIns = missingIn(compat.javascript.builtins).flatMap(path => {
    const name = path.pop();
    return [[...path, name], ...(path.length ? [[...path, 'prototype', name]] : [])].map(way =>
      way.join('.'),
    );
  });
  return [...parts, ...builtIns];
};

/** Runs in the page, before the game. */
const takeAway = ({ names, needed }: { names: string[]; needed: string[] }) => {
  const isGame = () => new Error().stack!.includes('/assets/');
  for (const name of names) {
    const path = name.split('.');
    const last = path.pop()!;
    const owner = path.reduce<object | undefined>((place, part) => place && Reflect.get(place, part), window);
    if (!owner || !Object.hasOwn(owner, last)) continue;
    if (!needed.includes(name)) {
      delete (owner as Record<string, unknown>)[last];
      continue;
    }
    const value = Reflect.get(owner, last);
    Object.defineProperty(owner, last, { get: () => (isGame() ? undefined : value) });
  }
};

export const makeOldSafari = async (page: Page) => {
  await page.addInitScript(takeAway, { names: missingNames(), needed: neededToPlay });
};
