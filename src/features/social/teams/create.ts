import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import type { Crest } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { button, buyWithRequestId, h, setLocked, toast } from '../../../ui/index.ts';
import { failureText, isOffline } from '../parts.ts';
import { blankTeam, teamForm } from './form.ts';
import { currentRules, type TeamFrame, type TeamView, titleBlock, viewBody } from './frame.ts';
import { friendPicker } from './invite.ts';

const newCrest: Crest = { shape: 'shield', colours: [0, 5] };

/** Why the player can't found a team now, and what explains it when they tap the locked button. */
const createGate = (): [reason: string | null, onLocked?: () => void] => {
  const { team101: words, teams, kit } = textCatalogue;
  const { minLevel, createCost } = currentRules();
  const { level = 1, wallet } = session.me ?? {};
  const missing = createCost - (wallet?.gold ?? 0);
  if (isOffline()) return [teams.offline];
  if (teamStore.team) return [words.inTeamLock];
  if (level >= minLevel) return [missing > 0 ? words.needGold(missing) : null];
  const explain = () =>
    levelRequired({
      feature: words.createTitle,
      need: minLevel,
      have: level,
      ...kit.levelRequired.teamCreate,
    });
  return [words.needLevel(minLevel), explain];
};

const inviteFounders = async (players: string[]) => {
  try {
    const { team, sent } = await api.call('POST /team/invite-many', { body: { players } });
    teamStore.putTeam(team);
    if (sent.length > 0) toast(textCatalogue.team101.invited(sent.length), 'good');
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
};

export const createTeamView = (frame: TeamFrame) => {
  const words = textCatalogue.team101;
  const { minLevel, createCost, maxMembers, rejoinDays } = currentRules();
  const form = teamForm('create');
  const picker = friendPicker();

  const wanted = () => {
    const { slogan, ...settings } = form.value();
    const body = { ...settings, slogan: slogan || undefined, crest: newCrest, minLevel };
    return { body, key: `create:${JSON.stringify(body)}` };
  };
  const create = async (pressed: Element) => {
    if (!form.checkName()) return;
    const { body, key } = wanted();
    const founded = await buyWithRequestId(
      { ids: frame.requestIds, key, button: pressed, session },
      requestId => api.call('POST /team/create', { body: { ...body, requestId } }),
    );
    if (!founded.ok) return;
    teamStore.putTeam(founded.value.team);
    toast(words.created(founded.value.team.name), 'good');
    const invited = picker.batch();
    picker.picked.clear();
    form.fill(blankTeam);
    frame.go('mine');
    if (invited.length > 0) await inviteFounders(invited);
  };

  const createButton = button(words.createTeam, {
    kind: 'main',
    size: 'small',
    icon: 'plus',
    price: { gold: createCost },
    onTap: create,
  });
  const head = [
    titleBlock(words.createTitle, words.createSub(maxMembers)),
    button(words.cancel, { size: 'small', icon: 'cross', onTap: () => frame.go('list') }),
    createButton,
  ];
  const side = h(
    'div',
    { class: 'so-well tm1-side' },
    h('b', { class: 'small cyan es-prose' }, dotted(words.inviteHead, words.inviteSub)),
    picker.el,
    h('small', { class: 'soft es-prose' }, words.rejoin(rejoinDays)),
  );
  const body = viewBody('halves', form.el, side);
  form.fill(blankTeam);
  void picker.load();

  return (): TeamView => {
    // If the answer was lost, the team may be founded and paid for already. The next tap then leads to it.
    if (frame.requestIds.isUnanswered(wanted().key)) setLocked(createButton, null);
    else setLocked(createButton, ...createGate());
    return { head, body };
  };
};
