import type { ItemUsed, MatchResume, MatchWelcome, Role } from '../../../../rules/match/messages.ts';
import { type Side, swapSide } from '../../../../rules/match/seats.ts';
import { ItemDock } from '../../../match-items/dock/dock.ts';
import { type ItemFx, itemFxFor } from '../../../match-items/effects/item-fx.ts';
import { type MatchDesk, sendNow } from '../state.ts';

type Parts = Omit<MatchDesk, 'items'>;

/** The match items of a live match: the player's buttons for them, and what they show on the pitch. */
export class LiveItems {
  readonly fx: ItemFx;
  /** null until the welcome, and in a room that plays without items. */
  dock: ItemDock | null = null;
  private readonly live: Parts;

  constructor(live: Parts) {
    const { game, play, host, sounds } = live;
    this.live = live;
    this.fx = itemFxFor(play, game);
    this.fx.plainBall = () => game.prefs.plainBall;
    this.fx.onLaunch = () => sounds.stopItem();
    this.fx.mount(host);
  }

  /** To be called before the figures are undressed. */
  destroy() {
    this.fx.unmount();
    this.dock?.destroy();
  }

  /**
   * Takes what a welcome says of items. It comes again after every reconnection; the stock then comes with the
   * resume.
   */
  greet(welcome: MatchWelcome) {
    const { fx } = this;
    const { state } = this.live;
    const { you, me, opponent, rosters, fun } = welcome;
    fx.matchId = welcome.matchId;
    fx.funVariant = fun?.variant ?? null;
    // In two against two each player has big hands of their own, which are set for each kick.
    fx.setBigHandSkin(you, (!state.rosters && me.look?.bighandSkin) || null);
    fx.setBigHandSkin(swapSide(you), (!state.rosters && opponent.look?.bighandSkin) || null);
    for (const { look } of Object.values(rosters ?? {}).flat()) {
      if (look?.bighandSkin) void fx.prepareBigHands(look.bighandSkin);
    }
    if (fun?.powerups === false) return;
    this.dock ??= this.makeDock(welcome);
    this.dock.setCaps(welcome.itemCaps);
    this.dock.setFunOptions({
      excludedItems: welcome.funExcludedItems ?? [],
      sandbox: welcome.funSandbox === true,
    });
  }

  /**
   * To be called before the pitch lines up: the figures must have their own materials back when they change
   * clothes.
   */
  begin(kick: number, shooter: Side, role: Role) {
    const { state } = this.live;
    this.fx.screenSplats = !state.sitsOut;
    this.fx.bighandSkin = (state.slots && state.rosterEntry(state.slots.keeper)?.look?.bighandSkin) ?? null;
    this.fx.begin(kick, shooter, state.you);
    this.dock?.begin(kick, role);
    this.dock?.setOpen(!state.sitsOut);
  }

  used(use: ItemUsed) {
    const { state } = this.live;
    this.fx.used(use);
    if (use.side === state.you && !state.sitsOut) this.dock?.confirm(use);
  }

  /** To be called after the kick has been opened again. */
  resume({ kick, shooter, you, matchId, kickItems = [], items, armed, itemCaps, capsLeft }: MatchResume) {
    const { fx, dock } = this;
    const { state } = this.live;
    fx.matchId = matchId;
    fx.resume(kick, shooter, you, kickItems);
    if (!dock) return;
    const mine = state.sitsOut ? [] : kickItems.filter(({ side }) => side === you).map(({ item }) => item);
    if (items) dock.setStock(items);
    dock.setCaps(itemCaps ?? state.welcome?.itemCaps);
    dock.sync(kick, mine.length === 0 && armed ? [armed] : mine, capsLeft);
    if (!state.kick) dock.setOpen(false);
  }

  private makeDock({ items }: MatchWelcome) {
    const { live } = this;
    const { game, hud } = live;
    const dock = new ItemDock({
      prefs: game.prefs,
      say: text => hud.refuse(text),
      onUse(item) {
        hud.showAfkWarn(null);
        sendNow(live, 'useItem', { item });
      },
      onArm: name => hud.setItemOn(name),
    });
    dock.setStock(items);
    hud.attachDock(dock);
    return dock;
  }
}
