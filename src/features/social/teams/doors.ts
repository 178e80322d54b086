// Getting into a team: joining, asking, and taking a request back.
import { api } from '../../../net/api.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { session } from '../../../net/session.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { TeamListItem } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { blockTapsUntilPause, button, callWithRequestId, h, toast } from '../../../ui/index.ts';
import { currentRules, type TeamFrame } from './frame.ts';
import { teamDoorState } from './rules.ts';

type Named = { id: string; name: string };

const waitingFor = (id: string) => teamStore.state.value?.requests.find(({ team }) => team.id === id);

const joinTeam = async (frame: TeamFrame, { id, name }: Named, pressed: Element) => {
  const { teams, teamsRules } = textCatalogue;
  const joined = await callWithRequestId(pressed, frame.requestIds, `join:${id}`, async requestId => {
    const answer = await api.call('POST /team/join', { body: { team: id, requestId } });
    // The button stays busy until the store has loaded, because the store decides which button comes next.
    await teamStore.load();
    return answer;
  });
  if (!joined.ok) return;
  // If an earlier withdrawal lost its answer, the next one would only get that, and withdraw nothing.
  frame.requestIds.done(`withdraw:${id}`);
  blockTapsUntilPause(); // "Withdraw" now lies where the button was, and would take the request back.
  session.patchMe({ wallet: joined.value.wallet });
  invalidateCaches(api, 'teams:');
  if (joined.value.state === 'member') {
    toast(teams.find.joined(translateTeamName(name)), 'good');
    return frame.go('mine');
  }
  const { joinCost } = currentRules();
  toast(
    spaced(teams.find.sent(translateTeamName(name)), joinCost > 0 && teamsRules.feeHeld(joinCost)),
    'good',
  );
};

export const withdrawButton = (frame: TeamFrame, { id, name }: Named) => {
  // The request has arrived, even if its answer was lost. Once it is refused or withdrawn, the next one is another.
  frame.requestIds.done(`join:${id}`);
  return button(textCatalogue.team101.withdraw, {
    size: 'small',
    async onTap(pressed) {
      const fee = waitingFor(id)?.fee ?? currentRules().joinCost;
      const withdrawn = await callWithRequestId(pressed, frame.requestIds, `withdraw:${id}`, requestId =>
        api.call('POST /team/requests/withdraw', { body: { team: id, requestId } }),
      );
      if (!withdrawn.ok) return;
      teamStore.put(withdrawn.value);
      session.refreshMe().catch(() => {}); // If this fails, the gold shows with the next record.
      toast(textCatalogue.teamsRules.withdrawn(translateTeamName(name), fee), 'good');
    },
  });
};

const explainLevel = ({ name: itsName, locked, minLevel }: TeamListItem) => {
  const [name, need] = [translateTeamName(itsName), locked?.level ?? minLevel];
  const about = textCatalogue.kit.levelRequired.teamJoin.about(name, need);
  void levelRequired({ feature: name, need, have: session.me?.level ?? 1, about });
};

export const doorControl = (frame: TeamFrame, team: TeamListItem) => {
  const words = textCatalogue.team101;
  const myTeam = teamStore.team?.id;
  const { kind, why = '' } = teamDoorState(team, { asked: waitingFor(team.id) !== undefined, myTeam });
  if (kind === 'mine') return h('span');
  if (kind === 'withdraw') return withdrawButton(frame, team);
  if (kind === 'join' || kind === 'ask') {
    const { joinCost } = currentRules();
    return button(words[kind], {
      size: 'small',
      kind: kind === 'join' ? 'good' : undefined,
      icon: kind === 'join' ? 'plus' : 'mail',
      price: joinCost > 0 ? { gold: joinCost } : null,
      locked: myTeam ? words.inTeamLock : null,
      onTap: pressed => joinTeam(frame, team, pressed),
    });
  }
  if (team.locked?.error === 'level')
    return button(words.notYet, {
      size: 'small',
      icon: 'lock',
      locked: why,
      onLocked: () => explainLevel(team),
    });
  return button(kind === 'full' ? words.full : words.notYet, {
    size: 'small',
    kind: 'plain',
    onTap: () => toast(why),
  });
};
