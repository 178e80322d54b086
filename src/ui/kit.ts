import { errorText } from '../text/index.ts';
import { art } from './art.ts';
import { avatar, initial, nameHue } from './avatar.ts';
import { onBack, pressBack } from './back.ts';
import { BADGE_ORDER, badgeRow, itemBadge } from './badges.ts';
import { band, showBand } from './bands.ts';
import { bar, statRow, statTile } from './bars.ts';
import { bottomBar, xpFraction } from './bottom-bar.ts';
import { busy, errorBodyOf } from './busy.ts';
import { backTab, button, iconButton } from './button.ts';
import { buyBar } from './buy-bar.ts';
import { chat, privateChannel, setChatService, stubChatService, unreadTotal } from './chat.ts';
import { chatOpen, closeChat, onChatPanel, setChatFunHooks, setChatPeerWords } from './chat-panel.ts';
import { forgetChatPacks } from './chat-stickers.ts';
import { phraseWords } from './chat-words.ts';
import { closeLayers, closeTop } from './close-layers.ts';
import { slider, toggle } from './controls.ts';
import { clockWords, countdown, countTo } from './counting.ts';
import { h, raw } from './element.ts';
import { COUNTRY_CODES, countryName, flag, flagBackground, hasFlag, searchCountries } from './flags.ts';
import { icon } from './icons.ts';
import { input } from './input.ts';
import { levelRequired } from './level-required.ts';
import { list } from './list.ts';
import { setLocked } from './locks.ts';
import { dialog, sheet } from './modals.ts';
import { moneyChips } from './money-chips.ts';
import { CASH, COIN } from './money-marks.ts';
import { flyDelta, motionOn, pop, swap } from './motion.ts';
import { nameplate } from './nameplate.ts';
import { fitName, nameFitClass } from './names.ts';
import { type KitNeighbours, neighbour } from './neighbours.ts';
import { notEnough } from './not-enough.ts';
import { clearToasts, toast } from './notices.ts';
import { groups, shortNumber } from './numbers.ts';
import { page } from './page.ts';
import { chip, pill, setChip, tag } from './pills.ts';
import { CARD_TABS, nameButton, openCard, playerCard, setCardChallenge } from './player-card.ts';
import {
  closePopover,
  computePopoverPlacement,
  openPopover,
  placePopoverBox,
  readViewportBounds,
} from './popovers.ts';
import { MONEY_SIGN, priceOf, priceTag, priceWords } from './prices.ts';
import { prize, prizeRow, tileGrid } from './prizes.ts';
import { ring } from './ring.ts';
import { select } from './select.ts';
import { stagePage } from './stage-page.ts';
import { rail, tabs } from './tabs.ts';
import { on } from './taps.ts';
import { tile } from './tile.ts';
import { onPageOpen, onTopScreen } from './top-screen.ts';

/** Members that lower floors hand in; until then they are missing, and callers ask before they call. */
const handedIn = [
  'createRouter',
  'openChat',
  'mountChat',
  'chatEdge',
  'chatRouter',
  'chatShowsOver',
  'holdChatAway',
  'focusBoxOpen',
] as const satisfies readonly (keyof KitNeighbours)[];

const own = {
  BADGE_ORDER,
  CARD_TABS,
  CASH,
  COIN,
  COUNTRY_CODES,
  MONEY_SIGN,
  art,
  avatar,
  backTab,
  badgeRow,
  band,
  bar,
  bottomBar,
  busy,
  button,
  buyBar,
  chat,
  chatOpen,
  chip,
  clearToasts,
  clockWords,
  closeChat,
  closeLayers,
  closePopover,
  closeTop,
  computePopoverPlacement,
  countTo,
  countdown,
  countryName,
  dialog,
  errorBodyOf,
  errorText,
  fitName,
  flag,
  flagBackground,
  flyDelta,
  forgetChatPacks,
  groups,
  h,
  hasFlag,
  icon,
  iconButton,
  initial,
  input,
  itemBadge,
  levelRequired,
  list,
  moneyChips,
  motionOn,
  nameButton,
  nameFitClass,
  nameHue,
  nameplate,
  notEnough,
  on,
  onBack,
  onChatPanel,
  onPageOpen,
  onTopScreen,
  openCard,
  openPopover,
  page,
  phraseWords,
  pill,
  placePopoverBox,
  playerCard,
  pop,
  pressBack,
  priceOf,
  priceTag,
  priceWords,
  privateChannel,
  prize,
  prizeRow,
  rail,
  raw,
  readViewportBounds,
  ring,
  searchCountries,
  select,
  setCardChallenge,
  setChatFunHooks,
  setChatPeerWords,
  setChatService,
  setChip,
  setLocked,
  sheet,
  shortNumber,
  showBand,
  slider,
  stagePage,
  statRow,
  statTile,
  stubChatService,
  swap,
  tabs,
  tag,
  tile,
  tileGrid,
  toast,
  toggle,
  unreadTotal,
  xpFraction,
};

type HandedIn = { readonly [Name in (typeof handedIn)[number]]: KitNeighbours[Name] | undefined };

/** The whole kit in one record, for whoever looks a member up by its name. */
export const uiKit: Readonly<typeof own> & HandedIn = Object.freeze(
  Object.defineProperties(
    { ...own },
    Object.fromEntries(handedIn.map(name => [name, { enumerable: true, get: () => neighbour(name) }])),
  ),
) as Readonly<typeof own> & HandedIn;
