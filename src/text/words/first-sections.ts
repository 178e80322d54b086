// Which file has a section of `textCatalogue`; its Persian has the same name in src/persian/words/.
// The words of the title, the settings and practice. `tools/first-words.test.ts` checks that they use no others.
export { brand } from './brand.ts';
export { errors } from './errors.ts';
export { fun } from './fun.ts';
export { lobby, lobbyHome, stadiumList } from './lobby.ts';
export {
  difficulty,
  hud,
  matchFeel,
  matchFlow,
  matchHud,
  online,
  pairing,
  pointers,
  reconnect101,
} from './match.ts';
export { pairingVs } from './pairing.ts';
export { result101 } from './result-card.ts';
export { account, connect, connecting, content, loading, platform, settings, title, ui } from './shell.ts';
export { coach101, firstRun101, migrate355, practice, settings101, title101, webUpdate } from './start.ts';
export { spectate, tv } from './watching.ts';
export { base, flags, kit, stage } from './widgets.ts';
