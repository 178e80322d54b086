// Turning shards into tokens, tokens into higher ones, and those into an armband.
import { TOKEN_RECIPES, type TokenRecipe } from '../../../rules/items/shirts.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { button } from '../../../ui/widgets/button.ts';
import type { Picks } from '../collection/picking.ts';
import type { RoomController } from '../frame/controller.ts';

const tierOfToken = { token_silver: 'plain', token_legend: 'legend', armband: 'captain' };

const recipeCard = (room: RoomController, recipe: TokenRecipe, onTap: (tapped: Element) => void) => {
  const { mastery: words, combine, bunch } = textCatalogue.locker;
  const { takes, count, gives } = TOKEN_RECIPES[recipe];
  const have = room.tokenCount(takes);
  const ready = have >= count;
  const token = (id: string, amount: string) =>
    h('span', { class: 'lk-recipe-token' }, room.pic(id), h('b', null, amount));
  return h(
    'div',
    { class: `lk-recipe tier-${tierOfToken[gives]}${ready ? ' ready' : ''}`, 'data-recipe': recipe },
    h(
      'div',
      { class: 'row' },
      token(takes, `${have}/${count}`),
      h('b', null, '→'),
      token(gives, bunch(room.tokenCount(gives))),
    ),
    h('small', null, words.combineRecipes[recipe]),
    h(
      'div',
      { class: 'row' },
      bar(Math.round((have / count) * 100) / 100).el,
      button(combine.sign, {
        kind: ready ? 'buy' : 'main',
        size: 'small',
        locked: ready ? null : words.combineNeed(count, have, words.tokens[takes]),
        onTap,
      }),
    ),
  );
};

export const tokenCards = (room: RoomController, page: Pick<Picks, 'signing'>, redraw: () => void) => {
  const combine = async (recipe: TokenRecipe, tapped: Element) => {
    const words = textCatalogue.locker.mastery;
    const { takes, count, gives } = TOKEN_RECIPES[recipe];
    if (page.signing || room.tokenCount(takes) < count) return;
    page.signing = true;
    try {
      const answer = await room.till.act(tapped, `combine-tok:${recipe}`, requestId =>
        room.game.api.call('POST /locker/combine-tokens', { body: { recipe, count: 1, requestId } }),
      );
      if (!answer) return;
      room.till.paid({}, 'levelUp');
      toast(words.combineSuccess(answer.produced, words.tokens[gives]), 'good');
      await room.refresh(true);
      redraw();
    } finally {
      page.signing = false;
    }
  };
  const recipes = Object.keys(TOKEN_RECIPES) as TokenRecipe[];
  return h(
    'div',
    { class: 'lk-recipes lk-scroll' },
    recipes.map(recipe => recipeCard(room, recipe, tapped => combine(recipe, tapped))),
  );
};
