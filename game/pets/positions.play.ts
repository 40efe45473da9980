import {
    BTL_POS_ACT_GIFT_COST,
    CARD_ATTR,
    ITEM,
    PET_POS,
    PlayerMainMgr,
    ROLE_ATTR,
    s_pet_pos_buff_new,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
} from '#game';
import type { Play, Plays } from '#play';

/** Of the first pet's element. */
const FIRST = 3000054,
    FOX = 3000058,
    DANCER = 3000061;
const placed = () =>
    [VQCardInfoMgr.Ins.GetCardByBattlePos(PET_POS), ...[1, 2].map(n => VQCardInfoMgr.Ins.GetCardByWaitPos(n))].map(pet => pet?.TypeID ?? 0);

async function toggleAndSave(p: Play, ...types: number[]): Promise<void> {
    for (const type of types) await p.tap(await p.row(WND.petFormation, 'pet_component.list1', it => it.cardInfo.TypeID === type));
    await p.wait(1000);
    await p.tap(WND.petFormation, 'bt_btl');
}

export default {
    samples: {
        [WND.petFormation]: {},
        [WND.petPositionBuffs]: {},
        [WND.petElementTip]: () => ui.openFor(WND.petElementTip, FIRST),
        [WND.petPositionGift]: async p => {
            ui.openFor(WND.petPositionGift);
            await p.shown(WND.petPositionGift, 'pet_g');
        },
    },
    ways: {
        'pets change places, and three of one element light a buff': {
            role: 'novice',
            commands: ['level 110', `card ${FOX}`, `card ${DANCER}`],
            play: async p => {
                await p.pauseFights();
                await p.gone(WND.positionOpenedNotice);
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === FOX));
                await p.tap(WND.petTraining, 'inbattle');
                const power = (): number => VQCardInfoMgr.Ins.GetCardInfoByTypeId(FIRST)!.GetAttr(CARD_ATTR.power),
                    alone = power();
                await toggleAndSave(p, FIRST, FOX, FIRST, DANCER);
                await p.until(() => String(placed()) === String([FOX, FIRST, DANCER]) && power() > alone);
                await p.until(() => PlayerMainMgr.Ins.heroTeam.pet.AttrMgr.GetAttr(ROLE_ATTR.cardType) === FOX);
                await p.picture('placed');
                await p.tap(WND.petFormation, 'pet_component.bt_pos_skill');
                await p.reads('3名同元素寵物', WND.petPositionBuffs);
                p.equal(s_pet_pos_buff_new.Ins.active_skills, [2201002]);
                await p.close(WND.petPositionBuffs);
                await toggleAndSave(p, FOX, FIRST, DANCER, FIRST, DANCER);
                await p.until(() => String(placed()) === String([FIRST, DANCER, 0]));
            },
            afterReload: async p => p.equal(placed(), [FIRST, DANCER, 0]),
        },

        'the gift of the positions is sold once': async p => {
            const money = () => VQComAttrMgr.Ins.QueryAmount(ITEM.premiumMoney),
                before = money();
            await p.pauseFights();
            ui.openFor(WND.petPositionGift);
            await p.shown(WND.petPositionGift, 'pet_g');
            await p.tap(WND.petPositionGift, 'buy');
            await p.close(WND.drawResult);
            p.equal(before - money(), BTL_POS_ACT_GIFT_COST);
            ui.openFor(WND.petPositionGift);
            await p.shown(WND.petPositionGift, 'sold');
        },
    },
} satisfies Plays;
