// What a card knows about its person, gathered from whoever opened it and from the server's answers as they come.
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { watchingText } from '../../../panels/friends/words.ts';
import { type CardSubject, cardSubject, presenceState } from '../../../panels/player-facts.ts';
import type { LobbyCard, Profile } from '../../../rules/cards.ts';
import { capOfStep, parseLeagueStep, stadiumOfStep } from '../../../rules/leagues.ts';
import type { LobbyPerson } from '../../../rules/lobby.ts';
import type { TrainingView } from '../../../rules/training.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { textCatalogue } from '../../../text/index.ts';

/** A person as the lobby has him, or as much of him as another screen knows. */
export type Known = Partial<LobbyPerson> & Pick<LobbyPerson, 'id' | 'name'>;

export class CardData {
  readonly subject: CardSubject;
  /** null on the player's own card. */
  readonly known: Known | null;
  profile: Partial<Profile> = {};
  /** With the state that he was in when it came. */
  lobbyCard: (LobbyCard & { seenAs: string | null }) | null = null;
  training: TrainingView | null = null;
  loading: boolean;
  failed = false;

  private stadium: () => string;
  private onChange: () => void;
  /** Moves on with each load, and at the end: older answers are dropped. */
  private generation = 0;

  constructor(about: Known | undefined, stadium: () => string, onChange: () => void) {
    const { me } = session;
    const self = !about || (about.id !== null && about.id === me?.id);
    this.known = self ? null : { ...about };
    const own = {
      id: me?.id ?? null,
      name: me?.name ?? textCatalogue.cards.you,
      nation: me?.nation,
      level: me?.level,
    };
    this.subject = { ...cardSubject({ person: this.known, seed: own }, own.id), self };
    this.loading = !self;
    this.stadium = stadium;
    this.onChange = onChange;
  }

  get isRobot() {
    return !this.subject.self && this.subject.id === null;
  }

  get name() {
    return this.profile.name ?? this.subject.name;
  }

  get nation() {
    return this.profile.nation ?? this.subject.nation ?? null;
  }

  get level() {
    return this.profile.level ?? this.subject.level ?? 1;
  }

  get presence() {
    return friendsStore.presenceOf(this.subject.id ?? '') ?? this.profile.presence;
  }

  get state() {
    return presenceState(this.subject, this.presence);
  }

  get relation() {
    return this.profile.relation ?? friendsStore.relationOf(this.subject.id ?? '') ?? 'none';
  }

  get league() {
    const { self } = this.subject;
    const record = this.profile.league ?? (self ? session.me?.league : undefined);
    const step = record?.step ?? parseLeagueStep(this.lobbyCard?.league ?? this.known?.league);
    const medals =
      record?.medals ??
      this.lobbyCard?.medals ??
      this.known?.medals ??
      (self ? session.me?.trophies : undefined);
    if (!step) return { medals, facts: null };
    const stadium = stadiumOfStep(step, record?.stadium);
    return {
      medals,
      facts: { step, stadium, statCap: capOfStep(step, record?.statCap), minLeague: record?.minLeague },
    };
  }

  /** Differs whenever the plate or a button would. */
  get standing() {
    return JSON.stringify([
      this.state,
      watchingText(this.presence),
      this.relation,
      this.lobbyCard?.challenge,
    ]);
  }

  load() {
    const { id, self } = this.subject;
    const generation = ++this.generation;
    const take = <Answer>(call: Promise<Answer>, merge: (answer: Answer) => void, needed: boolean) =>
      void call.then(
        answer => generation === this.generation && this.settle(() => merge(answer)),
        () => generation === this.generation && needed && this.settle(() => (this.failed = true)),
      );

    const lobbyKey = this.lobbyKey();
    if (session.state !== 'ready' || (id === null && !lobbyKey)) return this.settle(() => {});
    this.failed = false;
    if (id !== null) take(this.askProfile(id), profile => Object.assign(this.profile, profile), true);
    if (lobbyKey) take(this.askLobbyCard(lobbyKey), card => this.mergeLobbyCard(card), this.isRobot);
    if (!self) return;
    const mergeTraining = (training: TrainingView) => {
      this.training = training;
      this.profile.skills = training.stats;
    };
    take(api.call('GET /training'), mergeTraining, false);
  }

  /** Asks only for what may have changed while the card is open: where he is, and what a challenge would meet. */
  async refresh(force: boolean) {
    const {
      generation,
      standing,
      subject: { id },
    } = this;
    if (id === null) return;
    if (force || !friendsStore.presenceOf(id)) {
      const answer = await this.askProfile(id).catch(() => null); // The next ask comes soon.
      if (generation !== this.generation) return;
      if (answer) Object.assign(this.profile, { presence: answer.presence, relation: answer.relation });
    }
    if (this.lobbyCard && (force || this.termsAreStale())) {
      const card = await this.askLobbyCard(id).catch(() => null); // The same.
      if (generation !== this.generation) return;
      if (card) this.lobbyCard = { ...card, seenAs: this.state };
    }
    if (standing !== this.standing) this.onChange();
  }

  close() {
    this.generation++;
  }

  private settle(change: () => unknown) {
    change();
    this.loading = false;
    this.onChange();
  }

  private lobbyKey() {
    const { id, robotId } = this.known ?? {};
    return id ?? (robotId === undefined ? null : `robot-${robotId}`);
  }

  private askProfile(id: string) {
    return api.call('GET /profile/:id', { params: { id } });
  }

  private askLobbyCard(who: string) {
    return api.call('GET /lobby/card/:who', { params: { who }, query: { stadium: this.stadium() } });
  }

  private mergeLobbyCard(card: LobbyCard) {
    const { person, league: _step, medals: _medals, challenge: _terms, ...facts } = card;
    const name = this.isRobot ? person.name : this.name;
    // The profile has the fuller record, whichever of the two comes first.
    const stats = { ...this.profile.stats, ...facts.stats };
    Object.assign(this.profile, facts, { name, nation: person.nation, level: person.level, stats });
    this.lobbyCard = { ...card, seenAs: this.state };
  }

  private termsAreStale() {
    const { state } = this;
    const refused = this.lobbyCard?.challenge.refusal?.error;
    if (state !== this.lobbyCard?.seenAs) return true;
    return refused === 'busy'
      ? state !== 'busy' && state !== 'match'
      : refused === 'offline' && state !== 'offline';
  }
}
