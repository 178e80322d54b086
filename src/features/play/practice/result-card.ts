/*
 * Turns a finished shootout into a result card, always seen from the home side, which is the
 * player's. The winner picks tone, title and line together, and the marks and points are read from
 * the same shootout. The two buttons only call the actions they were given.
 */
import { resultFrame } from '../../../match/result/frame.ts';
import { resultScoreRow } from '../../../match/result/panel.ts';
import { type Shootout, sideMarks, sidePoints } from '../../../rules/match/shootout.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';

export type CardActions = { end: () => void; again: () => void };

/** The inside of `practiceResultCard`: how a practice match ended, with the next one a tap away. */
export const resultCard = (shootout: Shootout, robotName: string, actions: CardActions): HTMLElement => {
  const words = textCatalogue.result101;
  // A shootout without a winner has null here and falls to 'draw'; 'away' gives the 'lose' texts.
  const { tone, title, line } = (
    {
      home: { tone: 'win', title: words.win, line: words.practiceWin },
      away: { tone: 'lose', title: words.lose, line: words.practiceLose },
      draw: { tone: 'draw', title: words.draw, line: words.practiceDraw },
    } as const
  )[shootout.winner ?? 'draw'];
  // Only a defeat turns the second button into a revenge of kind 'buy'; a draw is offered the same
  // button as a win.
  const lost = tone === 'lose';

  return resultFrame({
    tone,
    title,
    body: [
      resultScoreRow({
        me: textCatalogue.lobby.you,
        them: robotName,
        mine: sideMarks(shootout, 'home'),
        theirs: sideMarks(shootout, 'away'),
        score: `${sidePoints(shootout, 'home')} : ${sidePoints(shootout, 'away')}`,
      }),
      h('p', { class: 'cr-line es-prose' }, line),
      h('p', { class: 'cr-foot-note es-prose' }, words.noRewards),
      h(
        'div',
        { class: 'cr-actions' },
        button(words.practiceEnd, { icon: 'cross', onTap: actions.end }),
        button(lost ? words.revenge : words.practiceAgain, {
          icon: 'again',
          kind: lost ? 'buy' : 'main',
          onTap: actions.again,
        }),
      ),
    ],
  });
};
