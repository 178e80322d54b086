import { funStadiumName, variantIcon, variantName } from '../../../panels/fun-words.ts';
import { kicksEachChoices } from '../../../rules/items/fun-variants.ts';
import { type FunConfig, normalizeFunConfig } from '../../../rules/match/fun.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  appendChildren,
  button,
  h,
  type IconName,
  icon,
  on,
  raw,
  type SelectOption,
  select,
} from '../../../ui/index.ts';
import { asAction, funChip, modifierChips, variantChip } from './chips.ts';

type FormOptions = {
  initial?: FunConfig;
  submitLabel: string;
  onSubmit(rules: FunConfig, button: HTMLButtonElement): unknown;
  /** Given by the waiting room, whose form is smaller and can be closed. */
  onCancel?(): void;
};

type Choice = 'variant' | 'stadiumModel' | 'format' | 'kicksEach';
type Switch = 'equalStats' | 'powerups' | 'turbo' | 'swipeSpeed';

const variantOption = (value: FunConfig['variant']) => ({
  value,
  label: variantName(value),
  mark: () =>
    h(
      'i',
      { class: 'fun-mark', 'data-fun-variant': value },
      h('i', { class: 'fun-dot' }),
      raw(icon(variantIcon(value))),
    ),
});

const options = <Value>(values: readonly Value[], label: (value: Value) => string) =>
  values.map(value => ({ value, label: label(value) }));

/** The form for a room's rules, with the choices that the server offers. The caller places its `foot`. */
export const funConfigForm = ({ initial, submitLabel, onSubmit, onCancel }: FormOptions) => {
  const words = textCatalogue.fun;
  const { builder } = words;
  const settings = funRooms.publicConfig();
  const variants = funRooms.enabledVariants();
  const rules = normalizeFunConfig(settings, funRooms.allow2v2(), variants, initial);
  rules.turbo &&= funRooms.allowTurbo();
  rules.swipeSpeed &&= funRooms.allowSwipeSpeed();
  const description = h('p', { class: 'fun-about es-prose' });
  const stockHint = h('small');
  const summary = h('div', { class: 'fun-chips grow' });

  const refresh = () => {
    const { variant, format, kicksEach } = rules;
    el.dataset.funVariant = variant;
    description.textContent = variants.length > 0 ? words.variants[variant].desc : builder.noVariants;
    stockHint.textContent = builder.powerupsHint(settings.sandboxStockByKicks[kicksEach]);
    summary.replaceChildren();
    if (!onCancel)
      appendChildren(summary, [
        funChip(format),
        variantChip(variant),
        funChip(words.kicksChip(kicksEach)),
        modifierChips(rules),
      ]);
  };

  const selector = <Key extends Choice>(key: Key, title: string, choices: SelectOption<FunConfig[Key]>[]) => {
    const pick = (value: FunConfig[Key]) => {
      rules[key] = value;
      announce();
      refresh();
    };
    const announce = () => control.setAttribute('aria-label', `${title}: ${control.textContent}`);
    const narrow = key === 'format' || key === 'kicksEach';
    const listCls = key === 'variant' && choices.length > 3 ? 'fun-two-columns' : undefined;
    const { el: control } = select(choices, pick, rules[key], {
      ariaLabel: title,
      align: narrow ? 'end' : 'start',
      listCls,
    });
    control.disabled = choices.length === 0 || (key === 'format' && choices.length === 1);
    if (choices.length === 0) control.querySelector('span')!.textContent = builder.noVariants;
    announce();
    return h(
      'div',
      { class: 'fun-field', 'data-fun-field': key },
      h('small', { class: 'caps' }, title),
      control,
    );
  };

  const ruleSwitch = (key: Switch, mark: IconName, title: string, hint: HTMLElement | string) => {
    const control = h(
      'button',
      { class: 'fun-switch', type: 'button', role: 'switch', 'data-fun-field': key },
      raw(icon(mark)),
      h(
        'span',
        { class: 'grow' },
        h('b', null, title),
        typeof hint === 'string' ? h('small', null, hint) : hint,
      ),
      h('i', { class: 'fun-tick' }, raw(icon('check'))),
    );
    const paint = () => control.setAttribute('aria-checked', String(rules[key]));
    on(control, 'tap', () => {
      rules[key] = !rules[key];
      paint();
      refresh();
    });
    paint();
    return control;
  };

  const { equalStatValue, allowedStadiumModels } = settings;
  const formats: FunConfig['format'][] = funRooms.allow2v2() ? ['1v1', '2v2'] : ['1v1'];
  const el = h(
    'div',
    { class: 'fun-form' },
    h(
      'div',
      { class: 'fun-fields' },
      selector('variant', builder.variant, variants.map(variantOption)),
      selector('stadiumModel', builder.stadium, options(['random', ...allowedStadiumModels], funStadiumName)),
      selector('format', builder.format, options(formats, String)),
      selector('kicksEach', builder.length, options(kicksEachChoices, words.kicksChip)),
    ),
    description,
    h(
      'div',
      { class: 'fun-switches' },
      ruleSwitch(
        'equalStats',
        'shield',
        words.equalChip(equalStatValue),
        builder.equalStatsHint(equalStatValue),
      ),
      ruleSwitch('powerups', 'gift', builder.powerups, stockHint),
      funRooms.allowTurbo() && ruleSwitch('turbo', 'bolt', words.turboChip, builder.turboHint),
      funRooms.allowSwipeSpeed() &&
        ruleSwitch('swipeSpeed', 'swipe', words.swipeSpeedChip, builder.swipeSpeedHint),
    ),
  );
  const submit = button(submitLabel, {
    kind: 'main',
    icon: onCancel ? 'check' : 'send',
    onTap: tapped => onSubmit({ ...rules }, tapped),
  });
  const foot = h(
    'div',
    { class: 'fun-foot' },
    summary,
    onCancel && button(words.room.doneEdit, { onTap: onCancel }),
    asAction('submit', submit, variants.length === 0),
  );
  refresh();
  return { el, foot };
};
