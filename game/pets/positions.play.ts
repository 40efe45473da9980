import { UIMgr, WND_INFO } from '#core';
import {
    ATTR,
    BTL_POS_ACT_GIFT_COST,
    BtlPosMgr,
    CARD_ATTR,
    FORM_TYPE,
    ITEM,
    MainCommon,
    MsgVX,
    PET_POS,
    PlayerMainMgr,
    ROLE_ATTR,
    RoleMgr,
    s_pet_pos_buff_new,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    VQCardInfoMgr,
    VQComStr,
    VQTrupFormationMgr,
    WND,
    WndComponentBase,
} from '#game';
import { clearCacheFormType2PetArray, WndPetBattlePosBase, WndPetBattlePosBase4Expedition } from '#late';
import { cardOf, held, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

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

/** A free id for a window that holds nothing but a placing component. */
let hostId = 9162;

async function openHost<T extends WndPetBattlePosBase>(p: Play, component: new () => T, formType: number, inTroop: boolean): Promise<T> {
    class Host extends WndComponentBase<unknown> {
        static readonly Ins = new Host();
        override get ComponentClses() {
            return [component];
        }
    }
    const pets = Host.Ins.getComponent(component)!;
    WND_INFO[++hostId] = { cls: Host, skin: 'PetFormationSkin', zVal: WND.petFormation };
    pets.SetCfg(formType, inTroop);
    UIMgr.Ins.OpenWindow(hostId);
    await p.shown(hostId);
    for (const type of VQTrupFormationMgr.Ins.getSharingTypes(formType)) MsgVX.AskGmPvpFormation(type).send();
    // The formations that arrive replace what was tapped before.
    await p.wait(300);
    return pets;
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
        'a pet is activated and placed, and three of one element light a buff': {
            role: 'novice',
            commands: ['level 110', `item ${80000000 + FOX} 30`, `card ${DANCER}`],
            play: async p => {
                await p.pauseFights();
                await p.gone(WND.positionOpenedNotice);
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === FOX));
                await p.tap(WND.petTraining, 'activate');
                await p.until(() => VQCardInfoMgr.Ins.isActivated(FOX));
                await p.wait(1000);
                UIMgr.Ins.CloseAllWindow();
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === FOX));
                await p.tap(WND.petTraining, 'inbattle');
                const power = (): number => VQCardInfoMgr.Ins.GetCardInfoByTypeId(FIRST)!.GetAttr(CARD_ATTR.power),
                    alone = power();
                await toggleAndSave(p, FIRST, FOX, FIRST, DANCER);
                await p.until(() => String(placed()) === String([FOX, FIRST, DANCER]) && power() > alone);
                await p.until(() => PlayerMainMgr.Ins.heroTeam.pet.AttrMgr.GetAttr(ROLE_ATTR.cardType) === FOX);
                const total = () => [FOX, FIRST, DANCER].reduce((sum, type) => sum + cardOf(type).GetAttr(CARD_ATTR.power), 0);
                await p.until(() => p.part(WND.petFormation, 'pet_component.battlePower').text === MainCommon.MoneyFormate(total()));
                await p.picture('placed');
                await p.tap(WND.petFormation, 'pet_component.bt_pos_skill');
                await p.reads('3名同元素寵物', WND.petPositionBuffs);
                p.equal(s_pet_pos_buff_new.Ins.active_skills, [2201002]);
                await p.close(WND.petPositionBuffs);
                await toggleAndSave(p, FOX, FIRST, DANCER, FIRST, DANCER);
                await p.until(() => String(placed()) === String([FIRST, DANCER, 0]));
            },
            async afterReload(p) {
                p.equal(placed(), [FIRST, DANCER, 0]);
                await p.until(() => RoleMgr.Ins.GetRole(1, PET_POS - 1)?.AttrMgr.GetAttr(ROLE_ATTR.cardType) === FIRST, 60);
            },
        },

        'the gift of the positions is sold once': async p => {
            const money = () => held(ITEM.premiumMoney),
                before = money();
            await p.pauseFights();
            // The pet page offers it only while the server keeps the pet's position closed.
            await p.command(`attr ${ATTR.openPositions} ${BtlPosMgr.Ins.getOpenFlag() & ~(1 << PET_POS)}`);
            await p.tap(WND.bottomBar, 'btPets');
            await p.shown(WND.petTraining, 'formation0');
            await p.picture('offered');
            await p.tap(WND.petTraining, 'formation0');
            await p.shown(WND.petPositionGift, 'pet_g');
            await p.tap(WND.petPositionGift, 'buy');
            await p.reads('花費5888元寶購買「寵物豪禮」嗎？');
            await p.picture('question');
            await p.confirm(false);
            p.equal(before - money(), 0, 'What a no costs');
            await p.tap(WND.petPositionGift, 'buy');
            await p.confirm();
            await p.close(WND.drawResult);
            p.equal(before - money(), BTL_POS_ACT_GIFT_COST);
            await p.close(WND.petHub);
            await p.gone(WND.activityPanel, 'cwzw_bt');
            await p.command('level 88');
            await p.tap(WND.activityPanel, 'hbzw_bt');
            await p.confirm();
            await p.shown(WND.positionOpenedNotice);
        },

        'the bonds of another formation are told of its own pets': {
            role: 'novice',
            commands: ['level 110', `card ${FOX}`, `card ${DANCER}`],
            play: async p => {
                await p.pauseFights();
                const pets = await openHost(p, WndPetBattlePosBase, FORM_TYPE.expedition, false);
                pets.quickDeploy();
                await p.tap(hostId, 'pet_component.bt_pos_skill');
                await p.shown(WND.petPositionBuffs, 'buff1');
                p.equal(s_pet_pos_buff_new.Ins.active_skills, [], 'What the main formation has');
                await p.picture('bonds');
            },
        },

        'the teams of a troop share their pets, and an expedition keeps those that it picked': async p => {
            const [first, second] = TRUP_TYPE2FORM_TYPES[TROOP.mine]!,
                tapPet = async (row: number) => p.tap(await p.row(hostId, 'pet_component.list1', row));
            await p.pauseFights();
            const troop = await openHost(p, WndPetBattlePosBase, first, true),
                all = troop.getListData().length;
            await tapPet(0);
            await tapPet(1);
            const chosen = [...troop.getBattlePet(first), ...troop.getWaitPets(first)];
            troop.SetCfg(second, true);
            troop.quickDeploy();
            p.equal(
                [troop.getListData().length, troop.getBattlePet(first), troop.getWaitPets(first)],
                [all - 2, chosen.slice(0, 1), chosen.slice(1)],
            );
            p.equal([troop.lineup.placed.length, troop.lineup.placed.some(pet => chosen.includes(pet.ID))], [3, false]);
            troop.SetCfg(first, true);
            p.equal(troop.lineup.placed.length, 2);
            clearCacheFormType2PetArray();
            p.equal(troop.getBattlePet(second), [0]);
            await p.close(hostId);

            const expedition = await openHost(p, WndPetBattlePosBase4Expedition, FORM_TYPE.expedition, false);
            await tapPet(0);
            expedition.Save();
            await p.until(() => expedition.isSaved);
            expedition.isPicking = false;
            // The saved formation is asked for behind the save.
            await p.until(() => expedition.getListData().length);
            expedition.OnUpdateUI();
            await tapPet(0);
            await p.reads(VQComStr.Ins.Get(TEXT.expeditionTeamFixed));
            await p.picture('expedition');
            p.equal([expedition.getListData().length, expedition.lineup.placed.length], [1, 1]);
        },
    },
} satisfies Plays;
