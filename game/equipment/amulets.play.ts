import {
    AMULET_MATERIAL,
    amuletAttributeSkills,
    AmuletMgr,
    amuletPendingSkills,
    amuletSkills,
    CARD_ATTR,
    GME_ATT_LEV,
    GodMerMgr,
    hasAmuletSkills,
    isMaterialAmulet,
    ITEM,
    MsgVX,
    MsgVX2,
    PKG,
    POS_GOD_EQUIP,
    s_amulet_attr,
    s_skill,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import { BENCH_TAB, STARSHINE_SUPER_CHOICE, StarShineAmuletMgr, WndGMESTipCompose, WndGMHFRecast, MsgVX3, WndGMSETip } from '#late';
import { slowLine, type Play, type Plays } from '#play';

/** The veteran's best god mercenary: both amulet slots and the artifact's are open. Its artifact has its id. */
const GOD = 24000001;
const WORK = { starUp: 2, dismantle: 3, recast: 4 };

const gods = () => GodMerMgr.Ins;
const card = () => VQCardInfoMgr.Ins.GetCardInfoByTypeId(GOD)!;
const learned = () => [0, 1, 2].map(i => card().GetAttr(CARD_ATTR.firstAmuletSkill + i));
const power = () => card().GetAttr(CARD_ATTR.power);
const all = (type: number) => VQComAttrMgr.Ins.GetItemTypeArr(type);
const best = (type: number) => all(type).toSorted((a, b) => gods().GetAmuletStar(b) - gods().GetAmuletStar(a))[0];
const piece = () => all(100001301)[0];
const workshop = (page?: number, type = 0) => ui.openFor(WND.equipmentWorkshop, ITEM.firstAmulet, page, best(type)?.ID);

async function wear(p: Play, ...amulets: VQItemInfo[]): Promise<void> {
    amulets.forEach((amulet, i) => gods().AskHufuChange(card().ID, i + 1, 0, amulet.ID));
    await p.wait(300);
}

async function openGod(p: Play, tab = 1): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btMercenary');
    await p.tap(await p.row(WND.godMercenaryList, 'yhd_list', ([id]) => id === GOD));
    await p.tap(WND.godMercenaryMain, `rbt${tab}`);
}

/** Taps the main button of the first fitting row of an amulet list. */
async function take(p: Play, id: number, fits: (amulet: VQItemInfo) => unknown = () => true): Promise<VQItemInfo> {
    const line = await p.row(id, 'pages.award_list', it => fits(it.amulet)),
        { amulet } = line.data;
    await p.tap(line.through);
    return amulet;
}

async function pick(p: Play, place: string, fits?: (amulet: VQItemInfo) => unknown): Promise<VQItemInfo> {
    await p.tap(WND.amuletWorkshop, `${place}.hufu`);
    const amulet = await take(p, WND.amuletChoice, fits);
    await p.gone(WND.amuletChoice);
    return amulet;
}

export default {
    samples: {
        [WND.amuletSlot]: () => ui.openFor(WND.amuletSlot, card().ID, 1),
        // The first slot is chosen already.
        [WND.amuletSlotPaged]: { open: () => ui.openFor(WND.amuletSlotPaged, card().ID, 1), quiet: ['hufu_g1'] },
        [WND.wornAmuletTip]: () => ui.openFor(WND.wornAmuletTip, card().ID, 1, best(ITEM.amulet).ID),
        [WND.amuletChoice]: () => ui.openFor(WND.amuletChoice, 1),
        [WND.amuletGained]: () => ui.openFor(WND.amuletGained, best(ITEM.amulet).ID),
        [WND.amuletTip]: () => ui.openFor(WND.amuletTip, ITEM.amulet, 0, true),
        [WND.amuletSkillTip]: () => ui.openFor(WND.amuletSkillTip, 4700002),
        [WND.amuletStarUpResult]: () => {
            WndGMESTipCompose.Ins.setToComposedItem(best(ITEM.starAmulet).ID);
            ui.openFor(WND.amuletStarUpResult, best(ITEM.starAmulet).ID);
        },
        [WND.amuletWorkshop]: () => workshop(WORK.starUp, ITEM.starAmulet),
        [WND.amuletBench]: () => ui.openFor(WND.amuletBench, 2),
        [WND.amuletBenchPair]: () => ui.openFor(WND.amuletBench, 1),
        [WND.amuletBenchRecast]: () => ui.openFor(WND.amuletBench, 2),
        [WND.amuletSkillRecast]: () => {
            WndGMHFRecast.Ins.ReItemInfo = best(ITEM.amulet);
            ui.openFor(WND.amuletSkillRecast);
        },
        [WND.starshineAmuletTip]: () => ui.openFor(WND.starshineAmuletTip, best(ITEM.starAmulet), card(), 1),
        [WND.starshineInheritance]: () => ui.openFor(WND.starshineInheritance, best(ITEM.starAmulet).ID),
        [WND.starshineSkillRefresh]: () => ui.openFor(WND.starshineSkillRefresh, best(ITEM.starAmulet).ID),
        [WND.starshineElementChange]: () => ui.openFor(WND.starshineElementChange, best(ITEM.starAmulet).ID),
        [WND.starshineMasterTip]: async p => {
            await wear(p, ...all(ITEM.starAmulet));
            ui.openFor(WND.starshineMasterTip, card().ID);
        },
        [WND.artifactTip]: () => ui.openFor(WND.artifactTip, all(GOD)[0].ID, card().ID),
        [WND.artifactLevelUp]: () => ui.openFor(WND.artifactLevelUp, all(GOD)[0].ID, card().ID),
        [WND.godMercenaryEquipmentTip]: async p => {
            await p.command('item 100001301');
            ui.openFor(WND.godMercenaryEquipmentTip, piece(), card().ID);
        },
        [WND.godMercenaryEquipmentBag]: { open: () => ui.openFor(WND.godMercenaryEquipmentBag, card().ID), mayDiffer: ['list'] },
        [WND.godMercenaryEquipmentDismantle]: {
            async open(p) {
                await p.command('item 100001102 3');
                ui.openFor(WND.godMercenaryEquipmentDismantle);
            },
            mayDiffer: ['list'],
        },
        [WND.godMercenaryEquipmentEnhance]: {
            async open(p) {
                await p.command('item 100001301');
                MsgVX.AskGMEquipOn(card().ID, piece().ID).send();
                await p.until(() => gods().IsEquiped(piece().ID));
                ui.openFor(WND.godMercenaryEquipmentEnhance, GOD);
            },
            quiet: ['place1'],
        },
    },
    ways: {
        'amulets are composed, starred, recast and dismantled': async p => {
            await p.pauseFights();
            await p.tap(WND.bottomBar, 'btForge');
            await p.tap(WND.equipmentWorkshop, 'rb1');
            await p.lit(WND.amuletWorkshop, 'com_ony_key_flag');
            await p.tap(WND.amuletWorkshop, 'com_ony_key');
            await p.dark(WND.amuletWorkshop, 'com_ony_key_flag');
            await p.picture('compose');
            await p.tap(WND.amuletWorkshop, 'com_item');
            await p.shown(WND.amuletTip, 'lines.skill3.skill1.sui_ji');
            await p.close(WND.amuletTip);
            await p.tap(WND.amuletWorkshop, 'compose_bt');
            await p.shown(WND.amuletGained);
            await p.picture('composed');
            p.equal(p.isShown(WND.drawResult), false, 'A second window for the same amulet');
            await p.close(WND.amuletGained);
            p.equal([all(ITEM.firstAmulet).length, all(ITEM.firstAmulet + 1).length], [2, 3]);

            // A target that is kept as material is not its own material.
            await p.tap(WND.amuletWorkshop, 'rb2');
            const target = await pick(p, 'need_item5', it => !gods().GetAmuletStar(it));
            for (const amulet of [target, all(ITEM.amulet).at(-1)!]) MsgVX3.AskSetAmuletType(amulet.ID, AMULET_MATERIAL).send();
            await p.wait(200);
            await p.tap(WND.amuletWorkshop, 'compose');
            await p.confirm();
            await p.tap(WND.amuletWorkshop, 'compose');
            await p.shown(WND.amuletStarUpResult, 'suc');
            p.equal([gods().GetAmuletStar(target), isMaterialAmulet(target), all(ITEM.amulet).length], [1, false, 7]);
            await p.picture('starred');
            await p.close(WND.amuletStarUpResult);

            await p.tap(WND.amuletWorkshop, `rb${WORK.recast}`);
            const starred = await pick(p, 'recast_item1', it => it === best(ITEM.amulet)),
                old = amuletSkills(starred)[1];
            await pick(p, 'recast_item2');
            await p.tap(WND.amuletWorkshop, 'skill_xilian2');
            await p.picture('recast');
            await p.tap(WND.amuletWorkshop, 'handbook');
            await p.row(WND.skillHandbook, 'award_list');
            await p.close(WND.skillHandbook);
            await p.tap(WND.amuletWorkshop, 'xilian');
            await p.until(() => amuletSkills(starred)[1] !== old);
            p.equal(amuletSkills(starred)[1] % 1000, old % 1000, 'The level');

            await p.tap(WND.amuletWorkshop, `rb${WORK.dismantle}`);
            await pick(p, 'target_item', it => gods().GetAmuletStar(it) === 2);
            await p.row(WND.amuletWorkshop, 'award_list', 2);
            await p.picture('dismantle');
            await p.tap(await p.row(WND.amuletWorkshop, 'award_list', 0));
            await p.tap(WND.amuletTip, 'lines.skill1.skill1');
            await p.reads('Lv.1', WND.amuletSkillTip);
            for (const id of [WND.amuletSkillTip, WND.amuletTip]) await p.close(id);
            await p.tap(WND.amuletWorkshop, 'bt_chaijie');
            await p.until(() => all(ITEM.amulet).filter(it => !hasAmuletSkills(it)).length === 2);
            await p.shown(WND.amuletWorkshop, 'no_returns');
        },
        'a risky star-up asks about protection and goes ahead either way, and a missing recast stone is bought': async p => {
            await p.pauseFights();
            const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
            for (const protects of [true, false]) {
                const before = held(ITEM.amuletProtect);
                workshop(WORK.starUp, protects ? ITEM.amulet : ITEM.starAmulet);
                for (const n of protects ? [1, 2] : [1, 2, 3]) await pick(p, `need_item${n}`);
                await p.tap(WND.amuletWorkshop, 'compose');
                await p.confirm(protects);
                await p.close(WND.amuletStarUpResult);
                p.equal(before - held(ITEM.amuletProtect), +protects, 'Protection stones used');
            }
            // A player who isn't asked any more has his answer kept.
            await p.command(`item ${ITEM.amulet} 6`);
            for (const asks of [true, false]) {
                const before = held(ITEM.amuletProtect);
                workshop(WORK.starUp, ITEM.starAmulet);
                for (const n of [1, 2, 3]) await pick(p, `need_item${n}`);
                await p.tap(WND.amuletWorkshop, 'compose');
                if (asks) {
                    await p.tap(WND.confirm, 'check');
                    await p.confirm();
                }
                await p.close(WND.amuletStarUpResult);
                p.equal(before - held(ITEM.amuletProtect), 1, 'Protection stones used');
            }
            await p.command(`item ${ITEM.recastStone} -${held(ITEM.recastStone)}`);
            const amulet = best(ITEM.amulet),
                [old] = amuletSkills(amulet);
            workshop(WORK.recast, ITEM.amulet);
            await pick(p, 'recast_item2');
            await p.tap(WND.amuletWorkshop, 'skill_xilian1');
            await p.tap(WND.amuletWorkshop, 'xilian');
            await p.confirm();
            await p.until(() => amuletSkills(amulet)[0] !== old);

            // On a slow line the player chooses another skill while the stone for the first is bought.
            await p.command(`item ${ITEM.amulet} 2`);
            slowLine(1000);
            const skills = amuletSkills(amulet);
            await pick(p, 'recast_item2');
            await p.tap(WND.amuletWorkshop, 'xilian');
            await p.tap(WND.amuletWorkshop, 'skill_xilian2');
            await p.until(() => held(ITEM.recastStone));
            await p.wait(2000);
            p.equal([amuletSkills(amulet), held(ITEM.recastStone)], [skills, 1], 'What was not ordered');

            // What the first amulet returns comes when the second is chosen.
            await p.tap(WND.amuletWorkshop, `rb${WORK.dismantle}`);
            for (const stars of [8, 2]) await pick(p, 'target_item', it => gods().GetAmuletStar(it) === stars);
            const returned = () => ui.GetListData(p.part(WND.amuletWorkshop, 'award_list')).map((it: any) => it.count),
                shown = await p.until(() => returned().length && returned());
            await p.wait(1500);
            p.equal(shown, returned(), 'What the second returns');
            // An amulet that was chosen on another page stays there when the dismantled one goes.
            await p.tap(WND.amuletWorkshop, 'bt_chaijie');
            await p.tap(WND.amuletWorkshop, `rb${WORK.recast}`);
            await pick(p, 'recast_item1', it => gods().GetAmuletStar(it) === 8);
            await p.until(() => all(ITEM.amulet).every(it => gods().GetAmuletStar(it) !== 2));
            await p.wait(200);
            await p.shown(WND.amuletWorkshop, 'recast_item1.sub');
        },
        'a card gains the skills of the amulet that it wears, two amulets are paired and one is traded': {
            play: async p => {
                await openGod(p);
                const before = power();
                await p.tap(WND.godMercenaryInfo, 'skills.hufu_g1');
                const amulet = await take(p, WND.amuletSlotPaged, it => it.TypeID === ITEM.amulet);
                await p.until(() => power() > before);
                p.equal(learned(), amuletSkills(amulet, 3));
                await p.picture('worn');
                await p.tap(WND.amuletSlotPaged, 'hufu1skill3');
                await p.close(WND.amuletSkillTip);
                await p.close(WND.amuletSlotPaged);
                // The forge leads back to the card.
                await p.tap(WND.godMercenaryInfo, 'skills.hufu_g1');
                await p.tap(WND.wornAmuletTip, 'disboard1');
                await p.close(WND.equipmentWorkshop);
                await p.tap(WND.godMercenaryInfo, 'skills.hufu_g1');
                await p.tap(WND.wornAmuletTip, 'com');
                for (const n of [0, 1]) await p.tap(await p.row(WND.amuletBench, 'list', n));
                await p.picture('pair');
                await p.tap(WND.amuletBenchPair, 'compose');
                await p.shown(WND.amuletGained);
                p.equal(all(ITEM.firstAmulet).length, 6);

                await p.close(WND.amuletGained);
                await p.tap(WND.amuletBench, 'rbt2');
                const hasTwoSkills = (it: VQItemInfo) => amuletSkills(it)[1] > 0,
                    line = await p.row(WND.amuletBench, 'list', hasTwoSkills),
                    traded = line.data.ID;
                await p.tap(line);
                await p.tap(WND.amuletBenchRecast, 'compose');
                await p.shown(WND.amuletGained);
                p.equal([all(ITEM.firstAmulet).length, all(ITEM.firstAmulet).some(it => it.ID === traded)], [6, false]);
                p.equal(all(ITEM.firstAmulet).filter(hasTwoSkills).length, 1);
            },
            afterReload: async p => p.equal(gods().GetEAmuletStarByPos(card().ID, 1), 8),
        },
        'a starshine amulet inherits skills, gets new attributes and changes its element': {
            commands: [`item ${ITEM.godKingSpar} 30000`, `item ${ITEM.giftMoney} 5000`],
            play: async p => {
                const amulet = best(ITEM.starAmulet),
                    element = () => StarShineAmuletMgr.Ins.getAmuletEle(amulet),
                    kinds = (skills: number[]) => skills.map(s_skill.getSkillType);
                await wear(p, amulet);
                await openGod(p);
                await p.tap(WND.godMercenaryInfo, 'skills.hufu_g1');
                await p.tap(WND.starshineAmuletTip, 'cc');
                await p.tap(WND.starshineInheritance, 'hufu2');
                const given = kinds(amuletSkills(await take(p, WND.amuletChoice), 3));
                await p.tap(WND.starshineInheritance, 'chuancheng');
                await p.until(() => String(kinds(learned())) === String(given));
                p.equal(p.part(WND.starshineInheritance, 'chuancheng').enabled, false, 'Paying for the old skills');
                await p.close(WND.starshineInheritance);

                await p.tap(WND.starshineAmuletTip, 'cd');
                await p.tap(WND.starshineSkillRefresh, 'kscz');
                await p.until(() => amuletPendingSkills(amulet)[0]);
                const rolled = kinds(amuletPendingSkills(amulet));
                await p.tap(WND.starshineSkillRefresh, 'bcsx');
                await p.until(() => !amuletPendingSkills(amulet)[0]);
                p.equal(kinds(amuletAttributeSkills(amulet)), rolled);
                await p.tap(WND.starshineSkillRefresh, 'sxsm');
                await p.tap(WND.starshineSkillHandbook, 'bt_pos_skill2');
                await p.close(WND.starshineSkillHandbook);
                // Three skills for the same position are rare, and aren't given up unasked.
                const positions = () => amuletPendingSkills(amulet).map(skill => s_amulet_attr.Ins.QueryBySkill(skill)?.gm_pos);
                for (let n = 0; n < 300 && !['1,1,1', '2,2,2', '3,3,3'].includes(String(positions())); n++) {
                    MsgVX3.RefineAmuletAttributeReq(amulet.ID, false).send();
                    await p.wait(100);
                }
                await p.tap(WND.starshineSkillRefresh, 'kscz');
                await p.picture('rare attributes');
                await p.confirm(false);
                await p.close(WND.starshineSkillRefresh);

                await p.tap(WND.starshineAmuletTip, 'hx');
                await p.tap(WND.starshineElementChange, 'xb4');
                await p.tap(WND.starshineElementChange, 'bg');
                await p.confirm();
                await p.until(() => element() === 101);
                await p.wait(100);
                p.equal(p.part(WND.starshineElementChange, 'bg').enabled, false, 'Paying for the same element');
                const unsuited = power();
                await p.tap(WND.starshineElementChange, 'xb1');
                await p.tap(WND.starshineElementChange, 'bg');
                await p.confirm();
                await p.until(() => element() === 1 && power() > unsuited);
            },
        },
        'amulets without a skill are not for pairing, and a recast keeps the element': {
            commands: [`item ${ITEM.godKingSpar} 10000`, `item ${ITEM.starAmulet}`],
            play: async p => {
                const fresh = () => all(ITEM.starAmulet).find(it => !gods().GetAmuletStar(it))!,
                    old = fresh();
                MsgVX3.AskSetAmuletType(old.ID, StarShineAmuletMgr.Ins.ELEBEG + STARSHINE_SUPER_CHOICE).send();
                MsgVX2.AskDismantleAmulet(all(ITEM.amulet).find(it => gods().GetAmuletStar(it) === 2)!.ID).send();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                const bare = all(ITEM.amulet).filter(it => !hasAmuletSkills(it));
                ui.openFor(WND.amuletBench, BENCH_TAB.pair);
                await p.row(WND.amuletBench, 'list');
                p.equal([bare.length, ui.GetListData(p.part(WND.amuletBench, 'list')).includes(bare[0])], [2, false]);
                await p.tap(WND.amuletBench, 'rbt2');
                await p.tap(await p.row(WND.amuletBench, 'list', it => it === old));
                await p.tap(WND.amuletBenchRecast, 'compose');
                await p.shown(WND.amuletGained);
                p.equal([fresh() === old, StarShineAmuletMgr.Ins.getElementChoice(fresh())], [false, STARSHINE_SUPER_CHOICE]);
            },
        },
        'a roll keeps the locked skill, and counts once it is saved': async p => {
            const amulet = best(ITEM.amulet),
                [first, second] = amuletSkills(amulet);
            workshop(WORK.recast, ITEM.amulet);
            await p.picture('recast');
            await p.tap(WND.amuletWorkshop, 'roll');
            await p.tap(WND.amuletSkillRecast, 'lock1');
            await p.tap(WND.amuletSkillRecast, 'recast');
            await p.shown(WND.amuletSkillRecast, 'save');
            p.equal(amuletSkills(amulet, 2), [first, second]);
            const rolled = [...AmuletMgr.Ins.getAmuletRecastInfo(amulet.ID)!.u32SkillArray];
            await p.tap(WND.amuletSkillRecast, 'save');
            await p.gone(WND.amuletSkillRecast, 'save');
            p.equal(amuletSkills(amulet, 2), [first, rolled[1]]);
        },
        'pieces are worn, enhanced and taken apart': {
            play: async p => {
                await openGod(p, 4);
                const before = power();
                await p.tap(WND.godMercenaryEquipment, 'bag');
                await p.tap(WND.godMercenaryEquipmentBag, 'wear_all');
                await p.until(() => gods().CalSuit(card().ID).length === 2 && power() > before);
                await p.tap(WND.godMercenaryEquipmentBag, 'fen_jie');
                await p.tap(WND.godMercenaryEquipmentDismantle, 'all');
                await p.tap(WND.godMercenaryEquipmentDismantle, 'fen_jie');
                await p.picture('pieces of use');
                await p.confirm();
                for (const id of [WND.drawResult, WND.godMercenaryEquipmentDismantle, WND.godMercenaryEquipmentBag]) await p.close(id);
                p.equal(VQComAttrMgr.Ins.GetBagItemIn(PKG.gmEquipment).length, 6);
                await p.tap(WND.godMercenaryEquipment, 'slot1');
                await p.tap(WND.godMercenaryEquipmentTip, 'qiang_hua');
                while (gods().GetEnhanceLev(piece().ID) < GME_ATT_LEV) {
                    await p.tap(WND.godMercenaryEquipmentEnhance, 'qiang_hua');
                    await p.wait(500);
                }
            },
            afterReload: async p => p.equal([gods().CalSuit(card().ID).length, !!gods().GetExAttr(piece().ID, 1)], [2, true]),
        },
        'a full suit gives way only to pieces that are worth more': async p => {
            const add = (first: number, pieces: number, count = 1) =>
                p.command(...Array.from({ length: pieces }, (_, i) => `item ${first + i} ${count}`));
            await add(100001301, 6, -1);
            await add(100002201, 3, -1);
            await add(100001101, 6);
            ui.openFor(WND.godMercenaryEquipmentBag, card().ID);
            await p.tap(WND.godMercenaryEquipmentBag, 'wear_all');
            await p.until(() => gods().CalSuit(card().ID).length === 2);
            await add(100002301, 2);
            p.equal(gods().getUpgrades(card().ID).length, 0, 'Offers that would make him weaker');
            await add(100002303, 1);
            const before = power();
            await p.tap(WND.godMercenaryEquipmentBag, 'wear_all');
            await p.until(() => power() > before);
        },
        'an artifact is worn, and raised in its own window and on the card': async p => {
            await openGod(p, 5);
            const level = () => gods().GetSoulLev(all(GOD)[0].ID);
            await p.tap(WND.godMercenaryGear, 'go');
            await p.tap(await p.row(WND.artifactBag, 'list', 0));
            await p.tap(WND.artifactTip, 'dress');
            await p.until(() => gods().GetPosInfo(card().ID, POS_GOD_EQUIP)?.TypeID === GOD);
            await p.close(WND.artifactBag);
            const before = power();
            await p.tap(WND.godMercenaryGear, 'sheng_jie');
            await p.until(() => level() === 1 && power() > before);
            await p.picture('artifact');
            await p.tap(WND.godMercenaryGear, 'god_equip_g');
            await p.tap(WND.artifactTip, 'qiang_hua');
            await p.tap(WND.artifactLevelUp, 'sheng_jie');
            await p.until(() => level() === 2);
            await p.tap(WND.artifactLevelUp, 'go');
            await p.close(WND.artifactShop);
            await p.tap(WND.artifactLevelUp, 'equip1');
            await p.tap(WND.artifactTip, 'get_off');
            await p.until(() => !gods().GetPosInfo(card().ID, POS_GOD_EQUIP));
            WndGMSETip.Ins.OpenForEx(GOD, 5);
            await p.shown(WND.artifactTip);
            p.equal(p.isShown(WND.artifactTip, 'btn_g'), false, 'Buttons in a preview');
        },
    },
} satisfies Plays;
