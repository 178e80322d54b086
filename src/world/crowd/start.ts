import type { Scene } from 'three';
import type { Session } from '../../net/session.ts';
import type { MenuCameraMode } from '../camera/menu-camera.ts';
import { currentStadium, onStadiumChange } from '../stadium/choice/current.ts';
import { onSeatAreas } from '../stadium/seats.ts';
import { Crowd } from './crowd.ts';
import { crowdLevelFrom, crowdShareFor, matchLevels, onMatchLevels } from './shares.ts';

type CrowdParts = {
  scene: Scene;
  session: Pick<Session, 'me' | 'onChange'>;
  onFrame(callback: (dt: number) => void): void;
  /** What the title's camera does; the stands are empty while it circles. */
  menuCameraMode(): MenuCameraMode;
  /** Used in place of the player's own level. */
  level?: number;
};

/** The stadium put into the scene last. */
export const stadiumRootOf = (scene: Scene) =>
  scene.children.filter(({ name }) => name.startsWith('stadium:')).at(-1) ?? null;

/** Brings the people into the stands; they stay for the whole run. */
export const startCrowd = async ({ scene, session, onFrame, menuCameraMode, level }: CrowdParts) => {
  const crowd = new Crowd();
  scene.add(crowd.group);

  const wantedShare = () =>
    crowdShareFor(currentStadium(), level ?? crowdLevelFrom(session.me?.level, matchLevels()));
  const glide = () => {
    crowd.target = wantedShare();
  };
  const jump = () => {
    glide();
    crowd.snap();
  };
  const rebuild = () => {
    crowd.setModel(stadiumRootOf(scene));
    jump();
  };

  rebuild();
  onSeatAreas(rebuild);
  onStadiumChange(jump);
  onMatchLevels(glide);
  session.onChange(glide);
  onFrame(dt => {
    crowd.hidden = menuCameraMode() === 'loop';
    crowd.update(dt);
    if (crowd.hidden) crowd.empty();
  });
  return crowd;
};
