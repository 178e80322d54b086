import { createRouter } from '../shell/router.ts';
import { chat, privateChannel, setChatService, stubChatService, unreadTotal } from '../stores/chat/chat.ts';
import { chatOpen, closeChat, onChatPanel, setChatFunHooks, setChatPeerWords } from '../stores/chat/panel.ts';
import { chatEdge, chatShowsOver, focusBoxOpen, holdChatAway } from '../stores/chat/placement.ts';
import { forgetChatPacks } from '../stores/chat/stickers.ts';
import { errorText } from '../text/index.ts';
import { art } from '../ui/art.ts';
import { avatar, initial, nameHue } from '../ui/avatar.ts';
import { onBack, pressBack } from '../ui/back.ts';
import { BADGE_ORDER, badgeRow, itemBadge } from '../ui/badges.ts';
import { band, showBand } from '../ui/bands.ts';
import { bar, statRow, statTile } from '../ui/bars.ts';
import { busy, errorBodyOf } from '../ui/busy.ts';
import { backTab, button, iconButton } from '../ui/button.ts';
import { closeLayers, closeTop } from '../ui/close-layers.ts';
import { slider, toggle } from '../ui/controls.ts';
import { clockWords, countdown, countTo } from '../ui/counting.ts';
import { COUNTRY_CODES } from '../ui/countries.ts';
import { h, raw } from '../ui/element.ts';
import { countryName, flag, flagBackground, hasFlag, searchCountries } from '../ui/flags.ts';
import { icon } from '../ui/icons.ts';
import { input } from '../ui/input.ts';
import { list } from '../ui/list.ts';
import { setLocked } from '../ui/locks.ts';
import { dialog, sheet } from '../ui/modals.ts';
import { CASH, COIN } from '../ui/money-marks.ts';
import { flyDelta, motionOn, pop, swap } from '../ui/motion.ts';
import { fitName, nameFitClass } from '../ui/names.ts';
import { clearToasts, toast } from '../ui/notices.ts';
import { groups, shortNumber } from '../ui/numbers.ts';
import { page } from '../ui/page.ts';
import { chip, pill, setChip, tag } from '../ui/pills.ts';
import { closePopover, computePopoverPlacement, openPopover, placePopoverBox } from '../ui/popovers.ts';
import { MONEY_SIGN, priceOf, priceTag, priceWords } from '../ui/prices.ts';
import { ring } from '../ui/ring.ts';
import { select } from '../ui/select.ts';
import { stagePage } from '../ui/stage-page.ts';
import { rail, tabs } from '../ui/tabs.ts';
import { on } from '../ui/taps.ts';
import { tile } from '../ui/tile.ts';
import { onPageOpen, onTopScreen } from '../ui/top-screen.ts';
import { readViewportBounds } from '../ui/viewport.ts';
import { bottomBar, xpFraction } from './bottom-bar.ts';
import { buyBar } from './buy-bar.ts';
import { phraseWords } from './chat/words.ts';
import { levelRequired } from './level-required.ts';
import { moneyChips } from './money-chips.ts';
import { nameplate } from './nameplate.ts';
import { notEnough } from './not-enough.ts';
import { CARD_TABS, nameButton, openCard, playerCard, setCardChallenge } from './player-card.ts';
import { prize, prizeRow, tileGrid } from './prizes.ts';

/** The whole kit in one record. Screens import only the members they use, so that no script carries the rest. */
export const uiKit = Object.freeze({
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
  chatEdge,
  chatOpen,
  chatShowsOver,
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
  createRouter,
  dialog,
  errorBodyOf,
  errorText,
  fitName,
  flag,
  flagBackground,
  flyDelta,
  focusBoxOpen,
  forgetChatPacks,
  groups,
  h,
  hasFlag,
  holdChatAway,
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
});
