import {
    COMPOSE_TAB,
    DATA_SET,
    ITEM,
    ITEM_ATTR,
    s_card,
    s_item_type,
    s_sj_artifact_lev_up,
    SPLIT_PAGE,
    ui,
    VQComAttrMgr,
    WND,
} from '#game';
import { held, hold, type Play, type Plays } from '#play';

const [IRON, REFINED_IRON, TEMPERED_IRON] = [360, 361, 362];
const [GOLD_SWORD, RED_SWORD, ARTIFACT, WINGS, WINGS_PLAN] = [90004001, 90005001, 24000002, 4000002, 84000002];
/** A dress that the look shop sells. */
const DRESS = 9000003;

async function openCompose(p: Play): Promise<void> {
    await p.pauseFights();
    await p.visit('compose');
    await p.tap(WND.mainCity, 'com1');
}

async function select(p: Play, page: number, id: number): Promise<void> {
    const heading = await p.row(page, 'recipes.list', line => line.group.info.some((it: { id: number }) => it.id === id));
    if (!heading.data.group.isOpen) await p.tap(heading.title);
    await p.tap((await p.row(page, 'recipes.list', line => line.recipe?.id === id)).bg);
}

async function seeProduct(p: Play, type: number): Promise<void> {
    await p.reads(s_item_type.Ins.QueryName(type), WND.itemGained);
    await p.wait(300);
    await p.close(WND.itemGained);
}

export default {
    samples: {
        [WND.compose]: () => ui.openFor(WND.compose, COMPOSE_TAB.items),
        [WND.composeRecipes]: () => ui.openFor(WND.compose, COMPOSE_TAB.items),
        [WND.composeSoulItems]: () => ui.openFor(WND.compose, COMPOSE_TAB.soulItems),
        [WND.composeRecipesSingleTab]: async p => {
            ui.openFor(WND.compose, COMPOSE_TAB.items);
            await p.shown(WND.composeRecipes);
            await p.close(WND.composeRecipes);
            ui.openFor(WND.composeRecipesSingleTab, p.part(WND.compose, 'subWndG'));
        },
        [WND.splitting]: () => ui.openFor(WND.splitting, SPLIT_PAGE.godChips),
    },
    ways: {
        'a tier is composed singly, then the whole chain by one key': {
            commands: [`item ${IRON} 10`],
            play: async p => {
                await openCompose(p);
                await select(p, WND.composeRecipes, REFINED_IRON);
                await p.tap(WND.composeRecipes, 'recipes.add');
                await p.tap(WND.composeRecipes, 'recipes.compose');
                await p.wait(450);
                await p.picture('forge');
                // The product is the one that was sent, whatever is selected by then.
                await select(p, WND.composeRecipes, TEMPERED_IRON);
                await seeProduct(p, REFINED_IRON);
                p.equal([held(IRON), held(REFINED_IRON)], [4, 2]);

                const irons = 4 + Math.floor(held(ITEM.enhanceStone) / 20),
                    refined = 2 + Math.floor(irons / 3);
                await p.tap(WND.composeRecipes, 'recipes.bt_one_key');
                await p.reads(`${s_item_type.Ins.QueryName(ITEM.enhanceStone)}x${20 * (irons - 4)}`, WND.confirm);
                await p.picture('what goes');
                await p.confirm();
                await seeProduct(p, TEMPERED_IRON);
                p.equal([held(IRON), held(REFINED_IRON), held(TEMPERED_IRON)], [irons % 3, refined % 3, Math.floor(refined / 3)]);

                // The server refuses the second tier: there is less money than the client knows.
                for (const [item, count] of [
                    [ITEM.enhanceStone, 60],
                    [IRON, 12],
                    [REFINED_IRON, 3],
                    [ITEM.money, 17500],
                ])
                    await hold(p, item, count);
                VQComAttrMgr.Ins.Update(ITEM.money, 30000, DATA_SET.player);
                await p.tap(WND.composeRecipes, 'recipes.bt_one_key');
                await p.confirm();
                await seeProduct(p, TEMPERED_IRON);
                p.equal([held(IRON), held(REFINED_IRON), held(ITEM.money)], [15, 0, 5500]);
            },
        },

        'the question about a missing material leads to its recipe': {
            commands: [`item ${TEMPERED_IRON} 2`],
            play: async p => {
                await hold(p, ITEM.composedRankItem, 1);
                await openCompose(p);
                await select(p, WND.composeRecipes, WINGS_PLAN);
                await p.tap(WND.composeRecipes, 'recipes.compose');
                await p.confirm();
                await p.until(() => p.part(WND.composeRecipes, 'item_name').text === s_item_type.Ins.QueryName(ITEM.composedRankItem));
            },
        },

        'a spare piece becomes the next class': {
            commands: [`item ${GOLD_SWORD}`],
            play: async p => {
                await openCompose(p);
                const had = [held(GOLD_SWORD), held(RED_SWORD)];
                await p.tap(WND.composeRecipes, 'recipes.display');
                await select(p, WND.composeRecipes, RED_SWORD);
                await p.tap(WND.composeRecipes, 'recipes.compose');
                await p.until(() => held(RED_SWORD) === had[1] + 1);
                p.equal(held(GOLD_SWORD), had[0] - 1);
            },
        },

        'the second tab counts material that comes in and makes an artifact, which is split again': {
            play: async p => {
                await openCompose(p);
                const [artifacts, coins] = [held(ARTIFACT), held(ITEM.soulCoin)];
                await p.tap(WND.compose, 'rb1');
                await p.command(`item ${ITEM.artifactMaterial} -${held(ITEM.artifactMaterial)}`);
                await p.tap(WND.composeSoulItems, 'recipes.display');
                await p.reads('沒有可以合成的配方', WND.composeSoulItems);
                await p.command(`item ${ITEM.artifactMaterial} 50`);
                await select(p, WND.composeSoulItems, ARTIFACT);
                await p.tap((await p.row(WND.composeSoulItems, 'recipes.list', line => line.recipe?.id === ARTIFACT)).item_add);
                await p.picture('artifact tip');
                await p.close(WND.artifactPreviewTip);
                await p.tap(WND.composeSoulItems, 'recipes.compose');
                await seeProduct(p, ARTIFACT);
                p.equal(held(ARTIFACT), artifacts + 1);

                // With nothing to list, the last recipe still tells what it lacks.
                await p.close(WND.compose);
                await p.command(`item ${ITEM.artifactMaterial} 7`);
                ui.openFor(WND.compose, COMPOSE_TAB.soulItems);
                await p.reads('7/50', WND.composeSoulItems);
                await p.tap(WND.composeSoulItems, 'recipes.compose');
                await p.close(WND.quickBuy);

                // An artifact at its top level isn't spare because of itself.
                const [made] = VQComAttrMgr.Ins.GetItemTypeArr(ARTIFACT);
                made.SetAttr(ITEM_ATTR.enhance, s_sj_artifact_lev_up.Ins.GetMaxLev(ARTIFACT));
                ui.openFor(WND.splitting, SPLIT_PAGE.artifacts);
                await p.tap(WND.splitting, 'choose_6');
                await p.picture('artifacts');
                await p.tap((await p.row(WND.splitting, 'list', good => good.type === ARTIFACT)).buy);
                await p.confirm();
                await p.until(() => held(ITEM.soulCoin) === coins + 300);
            },
        },

        'spare looks become the dress that the wardrobe leads to': {
            commands: [`card ${WINGS}`, `item ${WINGS_PLAN} 6`, `item ${ITEM.lookSmeltCurrency} -20000`],
            play: async p => {
                await p.tap(WND.bottomBar, 'btRole');
                await p.tap(WND.roleHero, 'dress');
                await p.tap(await p.row(WND.wardrobe, 'list', id => id === DRESS));
                await p.tap(WND.wardrobe, 'detail.go');
                await p.shown(WND.shop, 'head.typeTxt');
                await p.wait(500);
                // The link stands left of the middle of the last line.
                const note = p.part(WND.shop, 'head.typeTxt'),
                    { x, y } = note.localToGlobal(note.width / 2 - 2 * note.size, note.textHeight - note.size / 2);
                await p.tapAt(x, y);
                await p.tap((await p.row(WND.splitting, 'list', good => good.type === WINGS_PLAN)).buy);
                await p.confirm();
                await p.until(() => !held(WINGS_PLAN));
                await p.close(WND.splitting);
                await p.tap(await p.row(WND.shop, 'list', good => good.idItemType === s_card.Ins.QueryActiveItem(DRESS)));
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => held(s_card.Ins.QueryActiveItem(DRESS)));
                await p.close(WND.shop);
                await p.tap(WND.wardrobe, 'detail.bt_unlock');
                await p.tap(WND.wardrobe, 'detail.apply');
                await p.shown(WND.wardrobe, 'detail.applied');
                await p.picture('dress from spare looks');
                // Also once the looks that lead there are owned.
                await p.tap(WND.wardrobe, 'spare_looks');
                await p.reads('分解成幻彩', WND.shop);
            },
        },

        'spare looks, gold equipment and chips give what their rows say': {
            commands: [`card ${WINGS}`, `item ${WINGS_PLAN} 3`, `item ${GOLD_SWORD} 2`],
            play: async p => {
                await p.pauseFights();
                for (const [page, currency] of [
                    [SPLIT_PAGE.looks, ITEM.lookSmeltCurrency],
                    [SPLIT_PAGE.equipment, ITEM.goldEquipCurrency],
                    [SPLIT_PAGE.godChips, ITEM.godMercenaryCurrency],
                ]) {
                    ui.openFor(WND.splitting, page);
                    const row = await p.row(WND.splitting, 'list'),
                        expected = held(currency) + Number(/[1-9]\d*/.exec(row.data.gain));
                    await p.tap(row.buy);
                    if (row.data.isOfUse) await p.confirm();
                    await p.until(() => held(currency) === expected);
                    await p.close(WND.splitting);
                    await p.wait(500);
                }
            },
        },
        'the splitting of equipment leads to the dungeon that drops it': async p => {
            ui.openFor(WND.splitting, SPLIT_PAGE.equipment);
            await p.tap(WND.splitting, 'go1');
            await p.shown(WND.equipmentCopy);
            await p.picture('equipment dungeon');
        },
    },
} satisfies Plays;
