/*
 * Shows a sheet with the rules form and creates a fun room in the given channel when it is
 * submitted. The kind of channel changes only the wording.
 */
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, h, iconButton } from '../../../ui/index.ts';
import { funChip } from './chips.ts';
import { funConfigForm } from './rules-form.ts';
import { funSheet } from './sheet.ts';

/** Opens the form for a new fun room. The waiting room opens once this sheet has closed. */
export const openFunBuilder = (channelKind: string, channel: string) => {
  const { builder } = textCatalogue.fun;
  const forTeam = channelKind === 'team';
  const form = funConfigForm({
    submitLabel: forTeam ? builder.postTeam : builder.postPublic,
    async onSubmit(rules, button) {
      // A failed attempt leaves the sheet open with the chosen rules. `opened` is assigned further
      // down, before any submit can happen.
      if ((await busy(button, () => funRooms.createRoom(channel, rules))).ok) opened.close();
    },
  });
  const head = [
    h('div', { class: 'grow' }, funChip(forTeam ? builder.channelTeam : builder.channelPublic)),
    iconButton('cross', textCatalogue.ui.close, () => opened.close()),
  ];
  const opened = funSheet(builder.title, { head, body: form.el, foot: form.foot });
};
