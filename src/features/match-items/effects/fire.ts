import { Color, Vector3 } from 'three';
import type { Vec3 } from '../../../sim/index.ts';
import { lightSprites } from './lights.ts';
import { ParticleEmitter } from './particle-emitter.ts';
import { scatter } from './pitch.ts';
import { matchItemTuning } from './tuning.ts';

const { fire, spark, hit } = matchItemTuning;
const place = new Vector3();

const someOf = (life: number) => life * (0.7 + 0.6 * Math.random());

/** The fire ball's flames: a glow while it lies on its spot, a trail in the air, and a burst where it ends. */
export class Fire {
  private readonly flames = new ParticleEmitter({
    ...fire,
    picture: 'fire-big',
    capacity: 64,
    lift: 1.6,
    drag: 0.2,
  });
  private readonly core = new ParticleEmitter({ ...fire.core, picture: 'fire', capacity: 40, drag: 0.1 });
  private readonly sparks = new ParticleEmitter({
    picture: 'spark',
    size: spark.size,
    capacity: 24,
    drag: 0.05,
  });
  private readonly hits = new ParticleEmitter({ picture: 'hitball', size: hit.size, capacity: 6 });
  private readonly emitters = [this.flames, this.core, this.sparks, this.hits];
  private readonly glow = lightSprites('fire', 1);
  readonly sprites = [this.glow, ...this.emitters.map(({ sprites }) => sprites)];
  /** Where the ball was in the last frame of this flight. */
  private readonly before = new Vector3();
  private flew = false;
  private fade = 1;
  private flamesOwed = 0;
  private coreOwed = 0;

  constructor() {
    new Color(fire.tint).toArray(this.glow.colours);
    this.glow.sizes[0] = fire.glow;
  }

  /** Starts the fire of a new flight, also when a kick is shown again. */
  launch(ball: Vec3) {
    const speed = spark.reach / spark.life;
    this.fade = 1;
    this.flew = false;
    place.copy(ball).y += 0.1;
    for (let count = 0; count < spark.count; count++) {
      const angle = (2 * Math.PI * count) / spark.count;
      const [across, up] = [speed * Math.cos(angle), speed * Math.sin(angle)];
      this.sparks.emit(place, spark.life, across, 0.8 * Math.abs(up) + 0.4, 0.5 * up);
    }
  }

  burst(ball: Vec3) {
    this.hits.emit(ball, hit.life);
  }

  /** To be called on every frame in which the ball burns. */
  burn(dt: number, ball: Vector3, flying: boolean, decided: boolean) {
    if (decided) this.fade = Math.max(0, this.fade - dt);
    if (!this.flew) this.before.copy(ball);
    const strength = (flying ? 1 : fire.idle) * this.fade;
    this.flamesOwed += fire.perSecond * strength * dt;
    this.coreOwed += fire.core.perSecond * strength * dt;
    for (; this.flamesOwed >= 1; this.flamesOwed--) {
      place.set(ball.x + scatter(0.12), ball.y + scatter(0.12), ball.z + scatter(0.12));
      this.flames.emit(place, someOf(fire.life), scatter(0.5), 0.3 + 0.5 * Math.random(), scatter(0.5));
    }
    // The flames are spread along the way since the last frame. Otherwise a slow phone would show them as separate
    // dots.
    for (const count = Math.floor(this.coreOwed); this.coreOwed >= 1; this.coreOwed--) {
      place.lerpVectors(ball, this.before, (Math.floor(this.coreOwed) - 1) / count);
      this.core.emit(place, someOf(fire.core.life));
    }
    this.before.copy(ball);
    this.flew = flying;
  }

  /** `glowAt` is null while no burning ball is seen. */
  update(dt: number, glowAt: Vector3 | null) {
    for (const emitter of this.emitters) emitter.update(dt);
    glowAt?.toArray(this.glow.positions);
    this.glow.colours[3] = glowAt ? Math.max(0.15, this.fade) : 0;
  }

  clear() {
    for (const emitter of this.emitters) emitter.clear();
    this.glow.colours[3] = 0;
    this.fade = 1;
    this.flew = false;
    this.flamesOwed = 0;
    this.coreOwed = 0;
  }
}
