import type { PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import type { PlayerModel } from '../items/figure/player-models.ts';
import type { LobbyRow } from '../lobby-row/row.ts';
import type { Pitch } from '../match/pitch/pitch.ts';
import type { PracticeMatch } from '../match/practice/practice-match.ts';
import type { Api } from '../net/api.ts';
import type { Session } from '../net/session.ts';
import type { Nav } from './nav.ts';
import type { Prefs } from './prefs.ts';
import type { Router } from './router.ts';

/** What exists from the start of the game to its end, even before the 3D world has loaded. */
export type Shell = {
  router: Router;
  prefs: Prefs;
  /** Applies the present settings to the renderer, the scene, the frame rate and the language. */
  applyPrefs: () => void;
  api: Api;
  session: Session;
  nav: Nav;
};

export type Place = 'lobby' | 'match';

/** What every feature gets when it opens: the shell and the loaded 3D world. */
export type AppContext = Shell & {
  row: LobbyRow;
  pitch: Pitch;
  /** The match against a robot, which needs no server. */
  practice: PracticeMatch;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: PerspectiveCamera;
  canvas: HTMLCanvasElement;
  /** The model of the players' figures. Weak devices use one with less detail. */
  playerModel: PlayerModel;
  show(place: Place): void;
  /** Calls back on every drawn frame with the seconds since the last one. Returns a function that ends this. */
  onFrame(callback: (dt: number) => void): () => void;
};
