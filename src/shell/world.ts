import type { Camera, Object3D, Scene, Vector3, WebGLRenderer } from 'three';
import type { EffectsQuality } from '../device/tier.ts';
import type { BlobShadowEntry } from '../world/air/blob-shadows.ts';
import type { LobbyRow } from './context.ts';

/**
 * What the shell steers in the 3D world, which stands above it: start-up hands these over, each under the name by
 * which its owner exports it. What a build doesn't have yet is left out, and the shell goes on without it.
 */
export type WorldServices = {
  warmUp(renderer: WebGLRenderer, scene: Scene, camera: Camera, objects: Object3D[]): Promise<unknown>;
  setGltfShaderTier(tier: { lambertStadium: boolean; stripPbrMaps: boolean }): void;
  setTextureAnisotropy(level: number): void;
  setShadowsNodeVisible(scene: Scene, on: boolean): void;
  dropPrewarmed(): number;
  releaseIdleDecoders(): number;

  blobShadows: {
    setEnabled(on: boolean): void;
    clear(): void;
    sync(entries: BlobShadowEntry[], count: number): void;
  };
  collectBlobShadowCasters(
    scene: Scene,
    matchGroup: Object3D,
    rowGroup: Object3D | null,
    entries: BlobShadowEntry[],
  ): number;
  ambient: {
    points: Object3D;
    readonly active: boolean;
    setModel(stadium: string): void;
    setQuality(quality: EffectsQuality): void;
    update(dt: number, cameraPosition: Vector3): void;
  };

  writeMarketShadowEntries?(
    rowVisible: boolean,
    items: LobbyRow['items'],
    entries: BlobShadowEntry[],
  ): number;
  menuCameraMode?(): MenuCameraMode;
  /** How much of the start's models is loaded, from 0 to 1. */
  loadProgress?(): number;
  onLoadProgress?(listener: (progress: number) => void): () => void;
  /** Eases the camera from the title's orbit into the lobby. */
  dropIntoStadium?(): Promise<void>;
  /** Holds the title's orbit still until the returned function is called. */
  holdTitleCamera?(): () => void;

  stage?(): Stage | null;
  figureSubject?(model: unknown, options?: { view: unknown }): FigureSubject;
  borrowedSubject?(root: Object3D, size: { height: number; radius: number }): unknown;
  stageOutfitView?: unknown;
  encodeLook?(look: { girl: true }): string[];

  setRimMode?(mode: 'pixel' | 'vertex'): void;
  setModelCacheLimit?(count: number): void;
  paintTexturePool?: { keepIdle(count: number): void; dropIdle(): number };
  refreshOutfitGraphics?(): void;
  sweepItemEffects?(): void;
  releaseIdleModels?(): number;
  dropPowerupModels?(): number;
  clearShirtTextCache?(): number;
  activeSkinKeys?(): Set<string>;
  dropSkinTones?(keep: Set<string>): number;
  dropBlobIconUrls?(): number;
  releaseContentUrls?(): number;

  drawBoxShowFrame?(renderer: WebGLRenderer): void;
  disposeBoxShowRenderer?(): void;
};

/** What the title's camera is doing: circling, held still, or dropping into the stadium. */
export type MenuCameraMode = 'off' | 'loop' | 'held' | 'drop';

/** The display stage: shows figures in 3D over an element of the page. */
export type Stage = {
  coversScene: boolean;
  busy: boolean;
  view: unknown;
  open(view: {
    anchor: HTMLElement;
    actors: unknown[];
    set?: 'room';
    yaw?: number;
    facing?: 'actor';
    onClosed?(): void;
  }): StageView;
};

export type StageView = { close(atOnce: boolean): void };
export type FigureSubject = { wear(items: string[]): void };
