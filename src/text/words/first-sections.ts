// The words of the title, the settings and practice. `tools/first-words.test.ts` checks that they use no others.
export * from './brand.ts';
export * from './errors.ts';
export * from './fun.ts';
export * from './lobby.ts';
export * from './match.ts';
export * from './online.ts';
export * from './shell.ts';
export * from './start.ts';
export * from './watching.ts';
export * from './widgets.ts';
