/*
 * Searches the game's sources as text for names of shader chunks and looks for each in the
 * standard shader's includes.
 */
import { globSync, readFileSync } from 'node:fs';
import { ShaderLib } from 'three';
import { expect, test } from 'vitest';

/** In the text of one shader, or changed for all shaders, in `ShaderChunk`. */
const named = /(?:#include <|ShaderChunk\.)(\w+)/g;

test('three.js still has all places in its shaders where the game writes something: a patch that finds none says nothing', () => {
  // The pattern is relative, so the test has to run from the project's root.
  const places = globSync('src/**/*.ts').flatMap(file =>
    [...readFileSync(file, 'utf8').matchAll(named)].map(([, place]) => ({ file, place })),
  );
  const { vertexShader, fragmentShader } = ShaderLib.standard;
  const isGone = ({ place }: { place: string }) =>
    !`${vertexShader}${fragmentShader}`.includes(`#include <${place}>`);
  // With no places found, the check below would pass without testing anything.
  expect(places.length).toBeGreaterThan(0);
  expect(places.filter(isGone)).toEqual([]);
});
