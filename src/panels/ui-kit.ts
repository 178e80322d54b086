import { createRouter } from '../shell/router.ts';
import { chat, privateChannel, setChatService, stubChatService, unreadTotal } from '../stores/chat/chat.ts';
import { chatOpen, closeChat, onChatPanel } from '../stores/chat/panel.ts';
import { chatEdge, chatShowsOver, focusBoxOpen, holdChatAway } from '../stores/chat/placement.ts';
import { forgetChatPacks } from '../stores/chat/stickers.ts';
import { errorText } from '../text/index.ts';
import { busy, errorBodyOf } from '../ui/busy.ts';
import { h, raw } from '../ui/element.ts';
import { icon } from '../ui/icons.ts';
import { onBack, pressBack } from '../ui/layers/back.ts';
import { closeLayers, closeTop } from '../ui/layers/close-layers.ts';
import { dialog, sheet } from '../ui/layers/modals.ts';
import { page } from '../ui/layers/page.ts';
import { stagePage } from '../ui/layers/stage-page.ts';
import { flyDelta, motionOn, pop, swap } from '../ui/motion.ts';
import { clearToasts, toast } from '../ui/notices/notices.ts';
import { on } from '../ui/taps.ts';
import { onPageOpen, onTopScreen } from '../ui/top-screen.ts';
import { input } from '../ui/typing/input.ts';
import { readViewportBounds } from '../ui/typing/viewport.ts';
import { COUNTRY_CODES } from '../ui/values/countries.ts';
import { CASH, COIN } from '../ui/values/money-marks.ts';
import { fitName, nameFitClass } from '../ui/values/names.ts';
import { groups, shortNumber } from '../ui/values/numbers.ts';
import { art } from '../ui/widgets/art.ts';
import { avatar, initial, nameHue } from '../ui/widgets/avatar.ts';
import { BADGE_ORDER, badgeRow, itemBadge } from '../ui/widgets/badges.ts';
import { band, showBand } from '../ui/widgets/bands.ts';
import { bar, statRow, statTile } from '../ui/widgets/bars.ts';
import { backTab, button, iconButton } from '../ui/widgets/button.ts';
import { slider, toggle } from '../ui/widgets/controls.ts';
import { clockWords, countdown, countTo } from '../ui/widgets/counting.ts';
import { countryName, flag, flagBackground, hasFlag, searchCountries } from '../ui/widgets/flags.ts';
import { list } from '../ui/widgets/list.ts';
import { setLocked } from '../ui/widgets/locks.ts';
import { chip, pill, setChip, tag } from '../ui/widgets/pills.ts';
import {
  closePopover,
  computePopoverPlacement,
  openPopover,
  placePopoverBox,
} from '../ui/widgets/popovers.ts';
import { MONEY_SIGN, priceOf, priceTag, priceWords } from '../ui/widgets/prices.ts';
import { ring } from '../ui/widgets/ring.ts';
import { select } from '../ui/widgets/select.ts';
import { rail, tabs } from '../ui/widgets/tabs.ts';
import { tile } from '../ui/widgets/tile.ts';
import { bottomBar, xpFraction } from './bottom-bar.ts';
import { buyBar } from './buy-bar.ts';
import { phraseWords } from './chat/words.ts';
import { levelRequired } from './level-required.ts';
import { moneyChips } from './money-chips.ts';
import { nameplate } from './nameplate.ts';
import { notEnough } from './not-enough.ts';
import { CARD_TABS, nameButton, openCard, playerCard, setCardChallenge } from './player-card.ts';
import { prize, prizeRow, tileGrid } from './prizes.ts';

/** Every widget in one record. Screens import single widgets, so that their scripts don't contain the rest. */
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
