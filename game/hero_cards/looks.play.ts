import { UIMgr } from '#core';
import {
    ATTR,
    beadLevel,
    CARD_ATTR,
    CARD_KIND,
    FLAG,
    Flag,
    ITEM,
    lineCard,
    lineName,
    NAV_PAGE,
    ownAttr,
    ROLE_TAB,
    s_card,
    s_rank_cost,
    SPLIT_PAGE,
    TrainCardDrugMgr,
    TRAINING,
    TRAINING_STATE,
    ui,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    WND,
} from '#game';
import { WndTwelveSysBase } from '#late';
import { cardOf, held, type Play, type Plays } from '#play';

const WING = 4000001,
    LOOK = 4000002,
    LOOK_ITEM = 84000002,
    PET = 3000065;
const power = () => ownAttr(ATTR.battlePower);
const pills = () => TrainCardDrugMgr.Ins.getTrainCardInfoEx(TRAINING.pills, cardOf(WING).ID)?.curNum;
const withLook = (open: () => void) => async (p: Play) => {
    await p.command(`card ${LOOK} 5`, `item ${LOOK_ITEM} 9`);
    UIMgr.Ins.CloseWindow(WND.lookRankUpResult);
    open();
};

async function openWings(p: Play): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btRole');
    await p.tap(WND.roleHero, 'bt_weapon');
    await p.tap(WND.growthLine, 'rb4');
}

/** Taps a button of a pop-up, which must raise the power. */
async function raise(p: Play, wnd: number, part: string): Promise<void> {
    const before = power();
    await p.tap(wnd, part);
    await p.until(() => power() > before);
}

export default {
    samples: {
        [WND.growthLine]: () => ui.openFor(WND.navigation, NAV_PAGE.treasures, 2),
        [WND.appearanceBook]: withLook(() => ui.openFor(WND.appearanceBook, CARD_KIND.wing)),
        [WND.lookRankUp]: withLook(() => ui.openFor(WND.lookRankUp, LOOK)),
        [WND.lookRankUpResult]: withLook(() => ui.openFor(WND.lookRankUpResult, cardOf(LOOK))),
        [WND.soulBeadTip]: () => ui.openFor(WND.soulBeadTip, WING),
        [WND.trainingDrugTip]: () => ui.openFor(WND.trainingDrugTip, WING),
        [WND.growthAttributes]: () => ui.openFor(WND.growthAttributes, CARD_KIND.mount),
        [WND.growthRankRewards]: () => ui.openFor(WND.growthRankRewards, CARD_KIND.maid),
        [WND.growthSkillTip]: async p => {
            await p.command('item 2106 50');
            ui.openFor(WND.growthSkillTip, 2201000, CARD_KIND.wing, true, 1);
        },
        [WND.cardActivationTraining]: withLook(() => TrainCardDrugMgr.Ins.cfgSkinAvt(s_card.Ins.Query(LOOK), TRAINING.look)),
        [WND.activationItemSplit]: async p => {
            await p.command('item 60001 50', 'item 60002 2');
            ui.openFor(WND.activationItemSplit, 24000001);
        },
        [WND.cardPreview]: () => ui.openFor(WND.cardPreview, 24000002, null, 1, true),
    },
    ways: {
        'wings gain a rank, a pill, a bead and their rewards': {
            role: 'novice',
            commands: ['level 19', `card ${WING} 4`, 'item 32 200', 'item 2201 5', 'item 101 100000'],
            play: async p => {
                await openWings(p);
                await p.tap(WND.growthLine, 'bead');
                await p.tap(WND.soulBeadTip, 'bt_cost');
                await p.wait(600);
                p.equal(beadLevel(CARD_KIND.wing), 0, 'The bead below its rank');
                await p.close(WND.soulBeadTip);
                await p.tap(WND.growthLine, 'one_up');
                await p.until(() => p.part(WND.growthLine, 'blink').numChildren);
                await p.picture('wing gain');
                await p.until(() => !s_card.Ins.GetNextRankNum(cardOf(WING)) && !WndTwelveSysBase.Ins.isTimerRunning);
                await p.picture('wings');
                await p.tap(WND.growthLine, 'class_up');
                await p.until(() => cardOf(WING).rank === 5);
                await p.shown(WND.rankUpTip);
                await p.close(WND.rankUpTip);
                for (const [entry, wnd] of [
                    ['bt_drug', WND.trainingDrugTip],
                    ['bead', WND.soulBeadTip],
                ] as const) {
                    await p.tap(WND.growthLine, entry);
                    await raise(p, wnd, 'bt_cost');
                    await p.close(wnd);
                }
                p.equal(Number(p.part(WND.growthLine, 'stage.battlePower').text), cardOf(WING).GetAttr(CARD_ATTR.power), 'The power');
                await p.tap(WND.growthLine, 'rank_ach');
                for (const rank of [3, 5]) {
                    await p.wait(600);
                    const row = await p.row(WND.growthRankRewards, 'award_list', goal => goal.GoalVal === rank),
                        goal = row.data;
                    await p.tap(row.get);
                    await p.until(() => goal.IsDone());
                }
                await p.row(WND.growthRankRewards, 'award_list', goal => goal.GoalVal === 10);
                await p.close(WND.growthRankRewards);
                await p.tap(WND.growthLine, 'detail');
                await p.shown(WND.growthAttributes);
                const shown = Number(p.part(WND.growthAttributes, 'stage.battlePower').text);
                p.equal(Math.abs(shown - cardOf(WING).GetAttr(CARD_ATTR.power)) < shown / 100, true, `Power ${shown} like the server's`);
                for (const id of [WND.growthAttributes, WND.navigation]) await p.close(id);
                await p.tap(WND.role, 'rule');
                await p.reads('擊敗怪物', WND.rules);
            },
            afterReload: async p => p.equal([pills(), beadLevel(CARD_KIND.wing)], [1, 1]),
        },
        'a look is activated, worn, raised and taken off': {
            role: 'novice',
            commands: ['level 40', `item ${LOOK_ITEM} 3`, 'item 101 100000'],
            play: async p => {
                const worn = () => VQUserCardInfoMgr.Ins.GetCardId(CARD_KIND.wing);
                await openWings(p);
                await p.tap(WND.growthLine, 'tujian');
                await p.shown(WND.appearanceBook, 'bt_unlock');
                await p.picture('book');
                await raise(p, WND.appearanceBook, 'bt_unlock');
                await p.tap(WND.appearanceBook, 'apply');
                await p.until(() => worn() === LOOK);
                await p.tap(WND.appearanceBook, 'rank_up');
                await raise(p, WND.lookRankUp, 'rank_up');
                await p.tap(WND.lookRankUpResult, 'close_ok');
                await p.tap(WND.appearanceBook, 'apply');
                await p.until(() => worn() === WING);
            },
        },
        'every growth line shows under its own name': async p => {
            await p.pauseFights();
            for (const [page, kinds] of [
                [5, [7, 6, 10, 12, 11]],
                [10, [15, 16, 17, 13, 18]],
            ] as const) {
                for (const [i, kind] of kinds.entries()) {
                    ui.openFor(WND.navigation, page, i + 1);
                    await p.reads(s_card.Ins.getHeroTypeName(kind), WND.growthLine);
                    await p.wait(300);
                    if (kind === CARD_KIND.maid) await p.picture(`line ${kind}`);
                }
            }
        },
        'the line that the player has chosen stays on the page, through its rewards and a new VIP level': {
            role: 'novice',
            commands: ['level 60'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.role, ROLE_TAB.wing);
                await p.tap(WND.growthLine, 'rb7');
                await p.tap(WND.growthLine, 'rank_ach');
                await p.tap(WND.growthRankRewards, 'go');
                await p.gone(WND.growthRankRewards);
                p.equal(p.isShown(WND.navigation), false, 'A second frame');
                await p.command('pay 3');
                await p.until(() => ownAttr(ATTR.vipLevel) > 0);
                await p.wait(600);
                p.equal(p.part(WND.growthLine, 'rank_title').text, lineName(CARD_KIND.talisman));
                ui.openFor(WND.role, ROLE_TAB.wing);
                await p.reads(lineName(CARD_KIND.wing), WND.growthLine);
            },
        },
        'a rank above the player’s level has no dot, and says what it takes; the rules are those of the shown line': {
            role: 'novice',
            commands: ['level 19', `card ${WING} 12`, 'item 32 500', 'item 101 1000000'],
            play: async p => {
                ui.openFor(WND.role, ROLE_TAB.wing);
                await p.tap(WND.growthLine, 'class_up');
                await p.reads('24級');
                p.equal(
                    [!!Flag.Get(FLAG.cardRank, CARD_KIND.wing), p.isShown(WND.growthLine, 'class_up_flag')],
                    [false, false],
                    'The dots',
                );
                await p.command(`item ${ITEM.wingRankItem} -${VQComAttrMgr.Ins.QueryAmount(ITEM.wingRankItem)}`);
                await p.tap(WND.growthLine, 'class_up');
                await p.wait(300);
                p.equal(p.isShown(WND.itemSources), false, 'A way to materials that are of no use yet');
                await p.tap(WND.growthLine, 'rb5');
                await p.tap(WND.role, 'rule');
                await p.reads('坐騎', WND.rules);
            },
        },
        'a full rank is left with nothing in hand, and the top rank has no next': {
            role: 'novice',
            commands: ['level 120', 'item 101 1000000'],
            play: async p => {
                const maid = lineCard(CARD_KIND.maid)!,
                    cost = s_rank_cost.Ins.Query(CARD_KIND.maid, maid.rank)!;
                await p.pauseFights();
                await p.command(`item ${cost.item_type_req} ${(cost.item_num_req * cost.rank_exp) / cost.exp}`);
                await p.tap(WND.bottomBar, 'btRole');
                await p.tap(WND.roleHero, 'bt_xiancao');
                await p.tap(WND.growthLine, 'one_up');
                await p.shown(WND.growthLine, 'filled', 60);
                await p.wait(500);
                p.equal(VQComAttrMgr.Ins.QueryAmount(cost.item_type_req), 0);
                await p.lit(WND.growthLine, 'class_up_flag');
                await p.tap(WND.growthLine, 'class_up');
                await p.shown(WND.lookRankShow);
                p.equal(maid.rank, 2);
                await p.command(`card ${maid.TypeID} ${s_rank_cost.Ins.GetMaxRank(CARD_KIND.maid)}`);
                ui.openFor(WND.navigation, NAV_PAGE.maids, 1);
                await p.shown(WND.growthLine, 'full_page');
            },
        },
        'a skill is studied as far as the rank allows': async p => {
            await openWings(p);
            await p.lit(WND.growthLine, 'skill1.flag');
            await p.tap(WND.growthLine, 'skill1');
            for (const next of ['攻擊+10%', '攻擊+15%', '需要']) {
                await raise(p, WND.growthSkillTip, 'skillbook_study');
                await p.reads(next, WND.growthSkillTip);
                await p.wait(400);
            }
            await p.close(WND.growthSkillTip);
            await p.dark(WND.growthLine, 'skill1.flag');
            p.equal(cardOf(WING).GetAttr(CARD_ATTR.firstSkill), 2201003);
        },
        'a spare card is split': async p => {
            await p.command('item 60001');
            const before = held(60001);
            ui.openFor(WND.splitting, SPLIT_PAGE.godChips);
            await p.tap(WND.splitting, 'cards');
            await p.tap((await p.row(WND.activationItemSplit, 'list', item => item === 60001)).decompose);
            await p.until(() => held(60001) === before - 1);
        },
        'the drawings of a look at its top star are split after a question, until it has eaten all that it may': {
            commands: [`card ${LOOK} 1000`],
            play: async p => {
                const split = async () => {
                    ui.openFor(WND.splitting, SPLIT_PAGE.looks);
                    await p.tap((await p.row(WND.splitting, 'list', good => good.type === LOOK_ITEM)).buy);
                };
                await split();
                await p.picture('drawings of use');
                await p.confirm(false);
                await p.close(WND.splitting);
                ui.openFor(WND.cardActivationTraining, cardOf(LOOK).ID, TRAINING.look);
                await p.tap(WND.cardActivationTraining, 'bt_use');
                await p.reads('50/50', WND.cardActivationTraining);
                await p.close(WND.cardActivationTraining);
                await split();
                await p.until(() => !held(LOOK_ITEM));
            },
        },
        'a pet takes its spare cards, those for its next star after a question, and no more than its stars allow': {
            role: 'novice',
            commands: ['level 40', `card ${PET} 20`, `item ${80000000 + PET} 12`],
            play: async p => {
                ui.openFor(WND.cardActivationTraining, cardOf(PET).ID, TRAINING.pet);
                await p.tap(WND.cardActivationTraining, 'bt_use');
                await p.reads('7/10', WND.cardActivationTraining);
                await p.tap(WND.cardActivationTraining, 'bt_use');
                await p.confirm();
                await p.reads('10/10', WND.cardActivationTraining);
                p.equal(TrainCardDrugMgr.Ins.getDrugState(TRAINING.pet, cardOf(PET).ID), TRAINING_STATE.petLimit);
                await p.command(`card ${PET} 150`);
                p.equal(TrainCardDrugMgr.Ins.CanEatNum(cardOf(PET).ID), 60, 'What a pet of nine stars may still take');
            },
        },
    },
} satisfies Plays;
