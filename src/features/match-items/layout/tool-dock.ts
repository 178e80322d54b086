import { textCatalogue } from '../../../text/index.ts';
import { button, h, icon, raw, tabs } from '../../../ui/index.ts';
import { slotIndices } from '../slots/geometry.ts';
import { LOADOUT_ROLES } from '../slots/loadout.ts';
import type { SlotBoard } from './board.ts';
import type { LayoutEditor } from './editor.ts';
import { alignPane, iconChip, presetsPane, setChipOn, stylePane, toolChip } from './panes.ts';
import { selectModes } from './selection.ts';

export type ToolDockActions = { test(): void; save(): void; close(): void };

/** The editor's tools, in a panel that can be folded up or moved out of the way. */
export const toolDock = (editor: LayoutEditor, board: SlotBoard, { test, save, close }: ToolDockActions) => {
  const words = textCatalogue.hudLayout;
  const el = h('div', { class: 'hle-dock' });
  const toggling = (element: HTMLElement, name: string) => () => {
    element.classList.toggle(name);
    draw();
  };

  const roles = tabs(
    LOADOUT_ROLES.map(role => words.tabs[role]),
    index => editor.show(LOADOUT_ROLES[index]),
    LOADOUT_ROLES.indexOf(editor.role),
  );
  const undo = iconChip('again', words.undo, () => editor.act(() => editor.history.undo()));
  const redo = iconChip('again', words.redo, () => editor.act(() => editor.history.redo()));
  undo.classList.add('hle-undo');
  const zones = toolChip(words.zones, toggling(board.zones, 'muted'));
  const flip = toolChip('', toggling(el, 'bottom'), words.flipDock);
  const fold = toolChip(words.collapseDock, toggling(el, 'collapsed'));

  const panes = {
    style: stylePane(editor),
    align: alignPane(editor, fault => board.refuse(fault)),
    presets: presetsPane(editor),
  };
  const paneNames = ['style', 'align', 'presets'] as const;
  const paneTabs = tabs(
    paneNames.map(name => words.toolTabs[name]),
    () => draw(),
  );
  const modes = tabs(
    selectModes.map(mode => words.select[mode]),
    index => editor.act(() => editor.selection.setMode(selectModes[index])),
  );
  const selectedCount = h('b');
  const selecting = h('div', { class: 'hle-select' }, modes.el, selectedCount);

  el.append(
    h(
      'div',
      { class: 'hle-bar' },
      iconChip('cross', textCatalogue.ui.back, close),
      roles.el,
      undo,
      redo,
      zones,
      toolChip(words.testMode, test),
      flip,
      fold,
      button(words.save, { kind: 'main', size: 'small', icon: 'check', onTap: save }),
    ),
    h(
      'div',
      { class: 'hle-tools' },
      h('div', { class: 'hle-bar' }, paneTabs.el, selecting),
      Object.values(panes).map(pane => pane.el),
    ),
  );

  const draw = () => {
    const collapsed = el.classList.contains('collapsed');
    const shown = paneNames[paneTabs.value];
    undo.disabled = !editor.history.canUndo;
    redo.disabled = !editor.history.canRedo;
    setChipOn(zones, !board.zones.classList.contains('muted'));
    flip.replaceChildren(raw(icon(el.classList.contains('bottom') ? 'up' : 'down')));
    fold.textContent = collapsed ? words.expandDock : words.collapseDock;
    selecting.hidden = shown === 'presets';
    selectedCount.textContent = words.selectedCount(editor.selection.indices.length, slotIndices.length);
    for (const name of paneNames) panes[name].el.hidden = name !== shown;
    panes[shown].draw();
  };
  return { el, draw };
};
