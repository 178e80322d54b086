// What a card knows about its person, gathered from whoever opened it and from the server's answers as they come.
import { createLatest } from '../../../base/latest.ts';
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { watchingText } from '../../../panels/friends/words.ts';
import { type CardSubject, cardSubject, presenceState } from '../../../panels/player-facts.ts';
import { capOfStep, parseLeagueStep, stadiumOfStep } from '../../../rules/competitions/leagues.ts';
import type { ChallengeTarget } from '../../../rules/match/seats.ts';
import type { LobbyCard, Profile } from '../../../rules/people/cards.ts';
import type { LobbyPerson } from '../../../rules/people/lobby.ts';
import type { TrainingView } from '../../../rules/progress/training.ts';
import { friendsStore } from '../../../stores/friends.ts';
import { textCatalogue } from '../../../text/index.ts';

/** What the lobby knows of a person, or the part of it that another screen knows. */
export type Known = Partial<LobbyPerson> & Pick<LobbyPerson, 'id' | 'name'>;

export class CardData {
  readonly subject: CardSubject;
  /** null on the player's own card. */
  readonly known: Known | null;
  profile: Partial<Profile> = {};
  /** The lobby's answer, with the state that the person was in when it came. */
  lobbyCard: (LobbyCard & { seenAs: string | null }) | null = null;
  training: TrainingView | null = null;
  loading: boolean;
  failed = false;

  private stadium: () => string;
  private onChange: () => void;
  private readonly loads = createLatest();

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

  /** Whom a challenge from this card asks for; null for figures of a single match, such as the Coach. */
  get rival(): ChallengeTarget | null {
    const { id, robotId, robotSeed } = this.known ?? {};
    if (id) return { id };
    if (robotId) return { robotId };
    return robotSeed === undefined ? null : { robotSeed };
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

  /** A text that changes whenever the name plate or a button has to be drawn anew. */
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
    const mine = this.loads.begin();
    const take = <Answer>(call: Promise<Answer>, merge: (answer: Answer) => void, needed: boolean) =>
      void call.then(
        answer => mine.isLatest && this.settle(() => merge(answer)),
        () => mine.isLatest && needed && this.settle(() => (this.failed = true)),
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

  /** Asks only for what may have changed while the card is open: where the person is, and a challenge's terms. */
  async refresh(force: boolean) {
    const mine = this.loads.current();
    const {
      standing,
      subject: { id },
    } = this;
    if (id === null) return;
    if (force || !friendsStore.presenceOf(id)) {
      const answer = await this.askProfile(id).catch(() => null); // If this fails, the next refresh comes soon.
      if (!mine.isLatest) return;
      if (answer) Object.assign(this.profile, { presence: answer.presence, relation: answer.relation });
    }
    if (this.lobbyCard && (force || this.termsAreStale())) {
      const card = await this.askLobbyCard(id).catch(() => null); // If this fails, the next refresh comes soon.
      if (!mine.isLatest) return;
      if (card) this.lobbyCard = { ...card, seenAs: this.state };
    }
    if (standing !== this.standing) this.onChange();
  }

  close() {
    this.loads.drop();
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
    // The profile has figures that the lobby's card lacks. Either may come first, so both are joined.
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
