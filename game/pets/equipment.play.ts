import {
    ATTR,
    ITEM,
    ITEM_ATTR,
    MsgVX2,
    MsgVX4,
    PET_POS,
    PetEquipBoxMgr,
    PetEquipMgr,
    PKG,
    s_item_type,
    sparePetPieces,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
} from '#game';
import { held, type Play, type Plays } from '#play';

const BOX = ITEM.firstPetEquipBox;
const claws = (quality: number) => 100200001 + 100 * quality;
const pet = () => VQCardInfoMgr.Ins.GetCardByBattlePos(PET_POS)!;
const piece = (quality: number) => sparePetPieces().find(it => it.TypeID === claws(quality))!;
const pieces = () => VQComAttrMgr.Ins.itemsIn(PKG.petEquipment).length;
const worn = () => PetEquipMgr.Ins.getEquipInfo(pet().ID, 1);
const page = (id: number) => () => ui.openFor(id);
const novice = (...commands: string[]) => ({ role: 'novice' as const, commands: ['level 40', ...commands] });

async function begin(p: Play): Promise<void> {
    await p.pauseFights();
    await p.gone(WND.positionOpenedNotice);
}

async function openHouse(p: Play, tab: number): Promise<void> {
    await begin(p);
    await p.visit('lqw');
    await p.tap(WND.petEquipmentHouse, `rb${tab}`);
}

async function pick(p: Play, type: number): Promise<void> {
    await p.tap((await p.row(WND.petEquipmentBag, 'award_list', it => it.TypeID === type)).through);
}

export default {
    samples: {
        [WND.petEquipment]: async p => {
            MsgVX4.operatePetEquipReq(pet().ID, [piece(8).ID]).send();
            await p.until(worn);
            ui.openFor(WND.petEquipment, pet().TypeID);
        },
        [WND.petEquipmentHouse]: page(WND.petEquipmentHouse),
        [WND.petEquipmentBoxes]: async p => {
            MsgVX4.SetPetEquipBoxReq(0, BOX).send();
            MsgVX4.SetPetEquipBoxReq(1, BOX + 2).send();
            await p.until(() => PetEquipBoxMgr.Ins.getItemByPos(1));
            ui.openFor(WND.petEquipmentBoxes);
        },
        [WND.petEquipmentBoxTip]: () => ui.openFor(WND.petEquipmentBoxTip, s_item_type.Ins.Query(BOX + 1)!),
        [WND.petEquipmentCompose]: page(WND.petEquipmentCompose),
        [WND.petEquipmentDecompose]: page(WND.petEquipmentDecompose),
        [WND.petEquipmentDismantle]: page(WND.petEquipmentDismantle),
        [WND.petEquipmentDismantleChosen]: {},
        [WND.petEquipmentBag]: page(WND.petEquipmentBag),
        [WND.petEquipmentTip]: () => ui.openFor(WND.petEquipmentTip, piece(8).ID, pet().ID, true),
        [WND.petEquipmentRecast]: () => ui.openFor(WND.petEquipmentRecast, piece(8).ID),
        [WND.petSuitTip]: () => ui.openFor(WND.petSuitTip, 3),
        [WND.petSuitSkillsTip]: () => ui.openFor(WND.petSuitSkillsTip, 1),
        [WND.petEquipmentHandbook]: {},
        [WND.skillEquipmentTip]: () => ui.openFor(WND.skillEquipmentTip, 2004001, 151, pet().ID),
    },
    ways: {
        'pet boxes are placed, collected, hurried and unlocked': {
            ...novice(`item ${BOX} 1`, `item ${BOX + 1} 3`, `item ${ITEM.petBoxKey} 1`, 'item 100 1000'),
            play: async p => {
                const boxes = PetEquipBoxMgr.Ins;
                await openHouse(p, 1);
                p.equal(boxes.getPosNum(), 1);
                await p.command('freevip 2500');
                await p.until(() => boxes.getPosNum() === 2);
                await p.tap(WND.petEquipmentBoxes, 'YJFZ');
                await p.until(() => !boxes.getCanSetPos().length);
                p.equal(
                    [0, 1, 2].map(slot => boxes.getItemByPos(slot)?.id),
                    [BOX, BOX + 1, undefined],
                );
                await p.tap(WND.petEquipmentBoxes, 'egg1.egg');
                await p.reads('寶匣還在開啟中');
                await p.wait(601_000, 5000);
                await p.reads('可領取', WND.petEquipmentBoxes);
                await p.picture('ready');
                await p.tap(WND.petEquipmentBoxes, 'YJLQ');
                await p.close(WND.drawResult);
                p.equal([pieces(), boxes.getCanSetPos()], [1, [0]]);

                const money = held(ITEM.premiumMoney);
                await p.tap(WND.petEquipmentBoxes, 'egg2.speed');
                await p.confirm();
                await p.close(WND.drawResult);
                p.equal([pieces(), money - held(ITEM.premiumMoney)], [2, 250]);

                await p.tap(await p.row(WND.petEquipmentBoxes, 'list'));
                await p.tap(WND.petEquipmentBoxTip, 'kq1');
                await p.until(() => pieces() === 3 && !held(ITEM.petBoxKey));
            },
        },

        'a pet wears a piece, which is recast': {
            ...novice(`item ${claws(8)} 1`, `item ${claws(7)} 1`, `item ${ITEM.petEquipRecastItem} 5`),
            play: async p => {
                await begin(p);
                const power = held(ATTR.battlePower),
                    skill = piece(7).GetAttr(ITEM_ATTR.petSkill);
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.idCard === pet().ID));
                await p.lit(WND.petTraining, 'py2.flag');
                await p.tap(WND.petTraining, 'py2');
                await p.tap(WND.petTraining, 'lingqi_g.equip1');
                await pick(p, claws(8));
                await p.until(() => worn() && held(ATTR.battlePower) > power);
                await p.picture('worn');
                await p.tap(WND.petTraining, 'lingqi_g.equip1');
                await p.tap(WND.petEquipmentTip, 'xq');
                await p.reads('1/6', WND.petSuitTip);
                await p.close(WND.petSuitTip);
                await p.tap(WND.petEquipmentTip, 'btn1');
                await p.tap(WND.petEquipmentRecast, 'material.item');
                await pick(p, claws(7));
                await p.tap(WND.petEquipmentRecast, 'btn');
                await p.until(() => pieces() === 1);
                p.equal([worn()!.GetAttr(ITEM_ATTR.petSkill), held(ITEM.petEquipRecastItem)], [skill, 0]);
            },
            afterReload: async p => void (await p.until(() => worn()?.TypeID === claws(8))),
        },

        'a rebirth gives back what the pet wore in positions that it closes': {
            ...novice(`item ${claws(5)} 1`, `item ${claws(5) + 1} 1`, `item ${ITEM.rebirthItem} 20`, `item ${ITEM.eightDayBossItem} 20`),
            play: async p => {
                await begin(p);
                await p.command(`card ${pet().TypeID} 10`);
                // The second goes out before the answer to the first.
                for (const spare of sparePetPieces()) PetEquipMgr.Ins.upEqp(pet().ID, spare.ID);
                await p.until(() => !sparePetPieces().length);
                MsgVX2.CardRebirthReq(pet().ID).send();
                await p.until(() => pet().rank === 1);
                await p.wait(500);
                p.equal([worn()?.TypeID, sparePetPieces().map(it => it.TypeID)], [claws(5), [claws(5) + 1]]);
            },
        },

        'a worn piece is built on, with a crafted core and bought iron, and a top piece is taken apart': {
            ...novice(
                `item ${claws(5)} 1`,
                `item ${claws(8)} 1`,
                `item ${ITEM.petEquipEssence} 40`,
                `item ${ITEM.petEquipRecastItem} 1`,
                `item ${ITEM.petGearIron} 5`,
                'item 100 1000',
            ),
            play: async p => {
                PetEquipMgr.Ins.upEqp(pet().ID, piece(5).ID);
                await openHouse(p, 2);
                const money = held(ITEM.premiumMoney);
                await p.tap(WND.petEquipmentCompose, 'btn');
                await pick(p, claws(5));
                await p.confirm();
                await p.shown(WND.petEquipmentCompose, 'sub');
                await p.wait(1000);
                await p.tap(WND.petEquipmentCompose, 'btn');
                await p.confirm();
                await p.tap(WND.petEquipmentCompose, 'btn0');
                await p.close(WND.drawResult);
                await p.tap(WND.petEquipmentCompose, 'rad1');
                await p.tap(WND.petEquipmentCompose, 'btn');
                await p.confirm();
                await p.close(WND.petEquipmentTip);
                p.equal([claws(5), claws(6), ITEM.petGearCore, ITEM.petGearIron, ITEM.premiumMoney].map(held), [0, 1, 0, 0, money - 75]);

                await p.tap(WND.petEquipmentHouse, 'rb3');
                await p.tap(WND.petEquipmentDecompose, 'target_item');
                await pick(p, claws(8));
                const isPerfect = PetEquipMgr.Ins.isPerfectEqp(piece(8).ID);
                await p.tap(WND.petEquipmentDecompose, 'bt_chaijie');
                if (isPerfect) await p.confirm();
                await p.shown(WND.petEquipmentTip);
                p.equal([claws(8), claws(7), ITEM.petGearCore, ITEM.petGearIron].map(held), [0, 1, 2, 30]);
            },
        },

        'pet pieces are dismantled in batches or by hand, but never a worn one': {
            ...novice(`item ${claws(6)} 121`, `item ${claws(7)} 6`),
            play: async p => {
                PetEquipMgr.Ins.upEqp(pet().ID, piece(6).ID);
                await openHouse(p, 4);
                await p.tap(WND.petEquipmentDismantle, 'btn');
                await p.until(() => held(ITEM.petEquipEssence) === 120 * 60);
                await p.tap(WND.petEquipmentDismantle, 'bt3');
                await p.tap((await p.row(WND.petEquipmentDismantleChosen, 'award_list', 1)).get);
                await p.tap(WND.petEquipmentDismantleChosen, 'button_right');
                await p.tap((await p.row(WND.petEquipmentDismantleChosen, 'award_list')).get);
                await p.reads('320', WND.petEquipmentDismantleChosen);
                await p.tap(WND.petEquipmentDismantleChosen, 'onsel');
                await p.until(() => pieces() === 5);
            },
        },
    },
} satisfies Plays;
