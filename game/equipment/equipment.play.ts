/*
 * Scripted plays drive the equipment windows through taps and check the outcome against the
 * managers' state. The helpers at the top read that state or walk to a window, and the default
 * export combines them: samples tell how to open a window, and ways are whole scenarios. A way is
 * either one function or a play with an afterReload check, which proves that the result outlives
 * the client's memory. The expected counts depend on what the account holds at the start, so a
 * changed starting bag changes them too.
 */
import {
    ATTR,
    bagEntries,
    EquipEnhanceSuitMgr,
    EquipMgr,
    EquipPosEnhanceMgr,
    FreeVipMgr,
    ITEM,
    MASTER,
    MsgQOLM,
    MsgVX2,
    NewJewelMgr,
    PKG,
    ui,
    VQComAttrMgr,
    WND,
    Wnd_Equip_Smelt,
    WORKSHOP_TAB,
} from '#game';
import { tapOn, type Play, type Plays } from '#play';

const WEAPON = 1;
const BETTER_SWORD = 90007001;
/** The first slot of the weapon takes the blue jewels. */
const BLUE = 10200;
/**
 * A level is added to this base to get a jewel's item type, so RED + 3 is 10003, of kind 100 and
 * level 3.
 */
const RED = 10000;

const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
/**
 * Looked up anew on every call, because the piece at this position changes during a play.
 */
const weapon = () => EquipMgr.Ins.GetPosInfoByIndex(WEAPON)!;
/**
 * The order is enhancement level, then magic rank; the expected arrays below rely on it.
 */
const growth = () => [EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(WEAPON), EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(WEAPON)];
/**
 * The jewel in the weapon's first slot, 0 when the slot is empty.
 */
const setJewel = () => NewJewelMgr.Ins.getUserJewelInfo(WEAPON).getJewel(1);
/**
 * Counts bag entries alone, so a worn piece is not included.
 */
const spareOfStar = (star: number) => bagEntries(PKG.equipment).filter(it => it.sInfo?.equ_star === star).length;
/**
 * Replaces the method on the shared instance, and nothing here puts it back. The plays that need
 * it call it before they open the workshop.
 */
const reachFreeVip = () => (FreeVipMgr.Ins.GetLevel = () => 5);

async function openFromWeapon(p: Play, button: string): Promise<void> {
    await p.tap(WND.bottomBar, 'btRole');
    await p.tap(WND.roleHero, `equip${WEAPON}`);
    await p.tap(WND.wornEquipmentTip, button);
}

/**
 * Returns only once the compose button is shown, so a caller can tap the creation page at once.
 */
async function openWorkshop(p: Play): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btForge');
    await p.shown(WND.equipmentCreation, 'compose_bt');
}

async function openBag(p: Play): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btCity');
    await p.tap(WND.mainCity, 'btBag');
}

/**
 * The window must stay up for three seconds after it appears before it is closed.
 */
async function closeAward(p: Play): Promise<void> {
    await p.shown(WND.drawResult);
    await p.wait(3000);
    await p.close(WND.drawResult);
}

/**
 * Builds a sample for a picker that belongs to a workshop page. The page has to be shown before
 * the picker opens over it, hence the wait between the two calls.
 */
const pickerOf = (tab: number, page: number, picker: number) => async (p: Play) => {
    ui.openFor(WND.equipmentWorkshop, tab);
    await p.shown(page);
    ui.openFor(picker);
};

export default {
    samples: {
        [WND.equipmentEnhance]: () => ui.openFor(WND.equipmentEnhance, weapon().TypeID, weapon().eqpID),
        [WND.jewelSlots]: () => ui.openFor(WND.jewelSlots, weapon().TypeID),
        [WND.jewelChoice]: () => ui.openFor(WND.jewelChoice, WEAPON, 1),
        [WND.enhanceMaster]: () => ui.openFor(WND.enhanceMaster, MASTER.equipment),
        [WND.equipmentCreationChoice]: pickerOf(5, WND.equipmentCreation, WND.equipmentCreationChoice),
        // The workshop starts on its creation tab, so this sample and the next one open the same
        // thing.
        [WND.equipmentWorkshop]: () => ui.openFor(WND.equipmentWorkshop, WORKSHOP_TAB.creation),
        [WND.equipmentCreation]: () => ui.openFor(WND.equipmentWorkshop, WORKSHOP_TAB.creation),
        [WND.jewelCompose]: () => ui.openFor(WND.equipmentWorkshop, WORKSHOP_TAB.jewels),
        [WND.jewelComposeChoice]: pickerOf(7, WND.jewelCompose, WND.jewelComposeChoice),
        [WND.jewelComposeAll]: {},
        [WND.equipmentSale]: {},
        [WND.smeltChoice]: () => ui.openFor(WND.smeltChoice, Wnd_Equip_Smelt.Ins, bagEntries(PKG.equipment), null, 9),
        [WND.smelting]: {},
        [WND.itemGained]: () => ui.openFor(WND.itemGained, BETTER_SWORD, 1),
        // The type is given, so the window has no need to look up a piece, and uid 0 makes it fall
        // back to the type's row.
        [WND.godEquipmentGained]: () => ui.openFor(WND.godEquipmentGained, ITEM.firstGodEquip + 1001, 0),
    },
    ways: {
        'a position is enhanced to its cap and ranked, and keeps both under another piece': {
            play: async p => {
                // Read before anything is improved, as the last step compares against it.
                const power = held(ATTR.battlePower);
                await openFromWeapon(p, 'Btn_qianghua');
                await p.tap(WND.equipmentEnhance, 'bth_qh');
                await p.reads('強化 +8', WND.equipmentEnhance);
                // The quick button raises the position to its cap; the ranking button appearing is
                // the sign that the cap is reached.
                await p.tap(WND.equipmentEnhance, 'bth_qh_quk');
                await p.shown(WND.equipmentEnhance, 'bth_fm');
                await p.picture('rank');
                await p.tap(WND.equipmentEnhance, 'bth_fm');
                // The enhance button comes back after the ranking, which shows that the new rank
                // has been taken over.
                await p.shown(WND.equipmentEnhance, 'bth_qh');
                await p.tap(WND.equipmentEnhance, 'button_left');
                await p.reads('赤焰護符', WND.equipmentEnhance);
                await p.close(WND.equipmentEnhance);
                await p.tap(WND.roleHero, 'change');
                // Both conditions are awaited together: the other sword is worn, and the battle
                // power exceeds that of the start.
                await p.until(() => weapon().TypeID === BETTER_SWORD && held(ATTR.battlePower) > power);
            },
            // Level 10 and rank 2 belong to the position, so they must still be there under the
            // new sword after a reload.
            afterReload: async p => p.equal([weapon().TypeID, ...growth()], [BETTER_SWORD, 10, 2]),
        },

        'a jewel is set, raised, replaced and taken off': async p => {
            // Picks a type for the first slot and waits until the slot holds the expected jewel.
            // Choosing the type that is already set takes it off, so becomes is 0 in that case.
            const choose = async (type: number, becomes: number) => {
                await p.tap(p.part(WND.jewelSlots, 'bs_g1').item);
                const row = await p.row(WND.jewelChoice, 'list', offer => offer.type === type);
                await p.picture('choice');
                await p.tap(row.bth_hc);
                await p.until(() => setJewel() === becomes);
            };
            await openFromWeapon(p, 'Btn_baoshi');
            await p.shown(WND.jewelSlots);
            await choose(BLUE + 1, BLUE + 1);
            await p.picture('slots');
            // This button raises the set jewel in place, without the choice window.
            await p.tap(p.part(WND.jewelSlots, 'bs_g1').bth_hc);
            await p.until(() => setJewel() === BLUE + 2);
            await choose(BLUE + 3, BLUE + 3);
            await choose(BLUE + 3, 0);
            // From 7, 3 and 1 in the bag, setting a level 1 leaves 6, 3, 1. Raising it uses two
            // more, for 4, 3, 1. Replacing the level 2 by the level 3 gives 4, 4, 0, and taking
            // that off ends at 4, 4, 1.
            p.equal(
                [1, 2, 3].map(level => held(BLUE + level)),
                [4, 4, 1],
            );
        },

        'a master is activated and upgraded': {
            play: async p => {
                const power = held(ATTR.battlePower);
                await p.tap(WND.bottomBar, 'btRole');
                await p.tap(WND.roleHero, 'master');
                for (const level of [1, 2]) {
                    await p.tap(WND.enhanceMaster, 'bt_catch_get');
                    // Reading the new level before the next round keeps the second tap from coming
                    // while the first is still under way.
                    await p.reads(`裝備大師${level}級`, WND.enhanceMaster);
                }
                await p.until(() => held(ATTR.battlePower) > power);
                await p.picture('master');
                await p.close(WND.enhanceMaster);
                await p.tap(WND.roleHero, 'jewel_master');
                await p.reads('寶石大師', WND.enhanceMaster);
                await p.close(WND.enhanceMaster);
                await p.tap(WND.bottomBar, 'btMercenary');
                await p.tap(WND.godMercenaryList, 'master');
                await p.tap(WND.enhanceMaster, 'bt_catch_get');
                await p.until(() => EquipEnhanceSuitMgr.Ins.getInfo(MASTER.godMercenaries));
            },
            afterReload: async p => p.equal(EquipEnhanceSuitMgr.Ins.getInfo(MASTER.equipment)?.lev, 2),
        },

        'what the rules forbid changes nothing': async p => {
            await p.pauseFights();
            // The worn pieces are wrapped in the same dInfo shape as bag entries, so that the
            // composition request accepts both kinds of list.
            const pieces = bagEntries(PKG.equipment),
                [first, second] = pieces.slice(-2),
                worn = [1, 2, 3].map(pos => ({ dInfo: EquipMgr.Ins.GetPosInfoByIndex(pos)!.eqpDInfo! })),
                state = () => [VQComAttrMgr.Ins.TotalOCBagNum, held(ITEM.money), held(RED + 1), held(BLUE + 1), setJewel(), ...growth()],
                before = state();
            // Three worn pieces, one piece named three times, and a mix of the bag's last two with
            // its first.
            for (const three of [worn, [first, first, first], [first, second, pieces[0]]]) MsgVX2.UserEquipComposeReq(3, three).send();
            MsgVX2.EquipPosMagicRankUpReq(WEAPON).send();
            MsgVX2.AskEquipEnhanceSuitUpgrade(MASTER.equipment, 3, 4).send();
            // Key 11 is position 1, slot 1. That slot takes blue jewels, so a red one must be
            // refused.
            MsgQOLM.EquipNewJewel({ jewelPos: 11, jewelType: RED + 1 }).send();
            MsgQOLM.EquipNewJewel({ jewelPos: 15, jewelType: BLUE + 1 }).send();
            MsgQOLM.NewJewelLevUp(11).send();
            // A refusal leaves no change to wait for, so a fixed pause gives the answers time to
            // arrive.
            await p.wait(500);
            // The extra entry checks that the equipment master has not been activated either.
            p.equal([...state(), !!EquipEnhanceSuitMgr.Ins.getInfo(MASTER.equipment)], [...before, false]);
        },

        'three pieces become one of the next class, and the places fill again': async p => {
            await openWorkshop(p);
            const [first, second] = [spareOfStar(1), spareOfStar(2)];
            await p.tap(WND.equipmentCreation, 'com_need_item2');
            await p.tap(WND.equipmentCreation, 'com_need_item2');
            // Two of the three places are still filled here, so exactly one more piece has to be
            // ticked, and it may be neither locked nor chosen already.
            await p.reads('2/3', WND.equipmentCreationChoice);
            await p.tap((await p.row(WND.equipmentCreationChoice, 'list', it => !it.forge.isLocked(it) && !it.forge.isChosen(it))).check);
            await p.tap(WND.equipmentCreationChoice, 'yes');
            await p.tap(WND.equipmentCreation, 'compose_bt');
            await closeAward(p);
            await p.shown(WND.equipmentCreation, 'compose_bt');
            // Three pieces of one star are used up and one of two stars is gained.
            p.equal([spareOfStar(1), spareOfStar(2)], [first - 3, second + 1]);
        },

        'one key composes as far as the money reaches, then all the rest': async p => {
            const stars = () => [1, 2, 3, 4].map(spareOfStar),
                composeAll = async (isAsked: boolean) => {
                    await p.tap(WND.equipmentCreation, 'ony_key');
                    if (isAsked) await p.confirm();
                    await closeAward(p);
                    await p.wait(5000);
                };
            reachFreeVip();
            await openWorkshop(p);
            await p.command(`attr ${ITEM.money} 15000`);
            // The client must know the new amount before composing starts, since the money decides
            // how far it goes.
            await p.until(() => held(ITEM.money) === 15000);
            await composeAll(true);
            p.equal([...stars(), held(ITEM.money)], [1, 7, 6, 0, 1000]);
            await p.command(`attr ${ITEM.money} 100000`);
            await p.until(() => held(ITEM.money) === 100000);
            await composeAll(false);
            // Seven pieces of two stars make two and leave 1. The six of three stars become eight,
            // which make two and leave 2. These four compositions cost 20000.
            p.equal([...stars(), held(ITEM.money)], [1, 1, 2, 2, 80000]);
        },

        'the weak pieces are sold and others smelted, but no worn one': async p => {
            await openBag(p);
            await p.tap(WND.bag, 'one_key');
            await p.tap(WND.equipmentSale, 'one_key');
            await p.shown(WND.equipmentSale, 'nil');
            p.equal([spareOfStar(1), spareOfStar(2)], [0, 10]);
            await p.close(WND.equipmentSale);

            // Taken after the sale, so that the difference below is what smelting alone gave.
            const stones = held(ITEM.enhanceStone);
            await p.tap(WND.bag, 'smelt');
            await p.tap(WND.smelting, 'choose');
            // One tick is changed in the first row, which leaves eight of nine places taken.
            await p.tap((await p.row(WND.smeltChoice, 'list', 0)).equip1.check);
            await p.reads('8/9', WND.smeltChoice);
            await p.tap(WND.smeltChoice, 'yes');
            await p.wait(1000);
            // The places have filled by themselves: a second tap doesn't smelt these nine.
            await tapOn(p, p.part(WND.smelting, 'smelt'), 2, 600);
            // Ten pieces of two stars were left by the sale; eight smelted leave 2.
            await p.until(() => spareOfStar(2) === 2);
            // The eight pieces give 32 stones, 4 for each.
            p.equal([held(ITEM.enhanceStone) - stones, Wnd_Equip_Smelt.Ins.hasEqpToSmelt()], [32, 6]);
            p.equal([spareOfStar(7), EquipMgr.Ins.GetEquipMininumStar()], [2, 6]);
        },

        'three jewels become one, and one key composes the ticked kinds': async p => {
            const levels = (kind: number) => [1, 2, 3].map(level => held(kind + level));
            reachFreeVip();
            await openWorkshop(p);
            await p.tap(WND.equipmentWorkshop, 'rb2');
            await p.tap(WND.jewelCompose, 'compose_bt');
            await closeAward(p);
            // Three of level 1 turned into one of level 2, so the reds went from 7, 3, 1 to 4, 4,
            // 1.
            p.equal(levels(RED), [4, 4, 1]);
            await p.tap(WND.jewelCompose, 'ony_key');
            await p.tap(WND.jewelComposeAll, 'bt_auto_fight3');
            await p.tap(WND.jewelComposeAll, 'bth_hc');
            await closeAward(p);
            // Red goes on from 4, 4, 1: three of level 1 make 1, 5, 1, then three of level 2 make
            // 1, 2, 2. Blue still has seven of level 1, so that kind was left out.
            p.equal([...levels(RED), ...levels(BLUE)], [1, 2, 2, 7, 3, 1]);
            await p.command(`item ${RED + 3} 3`);
            await p.row(WND.jewelCompose, 'List', it => it.dInfo.TypeID === RED + 3 && it.copy === 4);
        },
    },
} satisfies Plays;
