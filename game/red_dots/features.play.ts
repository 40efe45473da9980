/*
 * Plays through the game's windows to check that red dots appear when something can be done, lead
 * tap by tap to the place where it is done, and go out afterwards. An entry of `ways` is a bare
 * play function, or an object that adds a role, starting commands and sometimes an `afterReload`
 * step. A play first settles the screen, then usually grants a resource with `p.command`, follows
 * the lit parts and waits for them to go dark. The steps depend on their order, because a check
 * reads the state that the steps before it left on the same account.
 */
import {
    ACTIVITY_MAP_DOT,
    CardRankMgr,
    DAILY_CATEGORY,
    dailyTasksOf,
    Flag,
    FLAG,
    ITEM,
    PET_POS,
    s_equip_enhance,
    s_task,
    TASK_TYPE,
    VQCardInfoMgr,
    WND,
} from '#game';
import { held, hold, type Play, type Plays } from '#play';

/**
 * The first way grants three of these to light the forge dot, and takes the id 1000 higher,
 * 90002001, as the better weapon.
 */
const SWORD = 90001001;
const BEST_BLUE_JEWEL = 10203;

const isChallengeLit = () => !!Flag.Get(FLAG.attMap, ACTIVITY_MAP_DOT.petChallenge);

/**
 * Fights are paused before the notice is dealt with, and the last second lets the screen come to
 * rest, so that the first tap of a way meets a stable one.
 */
async function settle(p: Play): Promise<void> {
    await p.pauseFights();
    await p.gone(WND.positionOpenedNotice);
    await p.wait(1000);
}

export default {
    ways: {
        'dots lead to wearing a better weapon, enhancing it and forging': {
            role: 'novice',
            commands: ['level 65'],
            play: async p => {
                await settle(p);
                // Starting with no stones keeps enhancement from lighting `equip1.red` before its
                // turn, and makes the later grant the whole stock.
                await hold(p, ITEM.enhanceStone, 0);
                await p.command(`item ${SWORD + 1000} 1`);
                await p.lit(WND.bottomBar, 'btRole_red');
                await p.tap(WND.bottomBar, 'btRole');
                await p.lit(WND.roleHero, 'change_g');
                await p.picture('better weapon');
                await p.tap(WND.roleHero, 'change');
                await p.dark(WND.roleHero, 'change_g');

                // The count comes from the enhancement table, so it covers one enhancement; with
                // nothing held before, the stones are then used up and the dots can go dark.
                await p.command(`item ${ITEM.enhanceStone} ${s_equip_enhance.Ins.QueryByEnhLev(1, 1)!.cost_itemnum}`);
                await p.lit(WND.roleHero, 'equip1.red');
                await p.tap(WND.roleHero, 'equip1');
                await p.lit(WND.wornEquipmentTip, 'enhance_red');
                await p.tap(WND.wornEquipmentTip, 'Btn_qianghua');
                await p.lit(WND.equipmentEnhance, 'enhance_red');
                await p.picture('enhance');
                await p.tap(WND.equipmentEnhance, 'bth_qh');
                await p.dark(WND.equipmentEnhance, 'enhance_red');
                await p.close(WND.equipmentEnhance);
                await p.dark(WND.roleHero, 'equip1.red');

                await p.dark(WND.bottomBar, 'btForge_red');
                await p.command(`item ${SWORD} 3`, `item ${ITEM.money} 100000`);
                await p.lit(WND.bottomBar, 'btForge_red');
                await p.tap(WND.bottomBar, 'btForge');
                await p.lit(WND.equipmentWorkshop, 'f0');
                await p.picture('forge');
                // The forge dot is on `equipmentWorkshop` but the button on `equipmentCreation`,
                // so the single tap on `btForge` has to bring up both windows.
                await p.tap(WND.equipmentCreation, 'compose_bt');
                await p.shown(WND.drawResult);
                await p.dark(WND.bottomBar, 'btForge_red');
            },
        },

        'dots lead to setting a jewel and raising it': async p => {
            // No role or commands are given here, so the account must already hold a jewel that
            // betters the first slot.
            await settle(p);
            await p.tap(WND.bottomBar, 'btRole');
            await p.lit(WND.roleHero, 'equip1.red');
            await p.tap(WND.roleHero, 'equip1');
            await p.tap(WND.wornEquipmentTip, 'Btn_baoshi');
            await p.lit(WND.jewelSlots, 'bs_g1.better');
            await p.tap(WND.jewelSlots, 'bs_g1.item');
            await p.tap((await p.row(WND.jewelChoice, 'list', offer => offer.type === BEST_BLUE_JEWEL)).bth_hc);
            await p.dark(WND.jewelSlots, 'bs_g1.better');
            await p.dark(WND.jewelSlots, 'bs_g1.up');
            // Two more of the jewel just set make it able to rise once; a larger grant could leave
            // `bs_g1.up` lit after the raise.
            await p.command(`item ${BEST_BLUE_JEWEL} 2`);
            await p.lit(WND.jewelSlots, 'bs_g1.up');
            await p.picture('jewels');
            await p.tap(WND.jewelSlots, 'bs_g1.bth_hc');
            await p.dark(WND.jewelSlots, 'bs_g1.up');
        },

        'dots lead to raising a placed pet': {
            role: 'novice',
            commands: ['level 36'],
            play: async p => {
                await settle(p);
                const pet = VQCardInfoMgr.Ins.GetCardByBattlePos(PET_POS)!,
                    row = () => p.row(WND.petTraining, 'list', it => it.typeId === pet.TypeID);
                await p.command(`item ${ITEM.petRankItem} -${held(ITEM.petRankItem)}`);
                await p.dark(WND.bottomBar, 'btPets_red');
                await p.command(`item ${ITEM.petRankItem} ${CardRankMgr.Ins.QueryNeedCostItemForRankPet(pet.TypeID)}`);
                await p.lit(WND.bottomBar, 'btPets_red');
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await row());
                await p.lit(WND.petHub, 'mercenary.flag');
                p.equal((await row()).flag.visible, true, 'The pet’s dot');
                await p.picture('pet');
                // The loop ends once the stock is zero, so it counts on the taps to spend all of
                // the grant.
                while (held(ITEM.petRankItem)) await p.tap(WND.petTraining, 'g1');
                await p.dark(WND.bottomBar, 'btPets_red');
                p.equal((await row()).flag.visible, false, 'The pet’s dot');
            },
        },

        'a new box lights the way to its tab until it is seen, but not after a login': {
            role: 'novice',
            commands: ['level 20'],
            play: async p => {
                await settle(p);
                await p.dark(WND.chatBar, 'btBag.flag');
                await p.command(`item ${ITEM.materialBox} 1`);
                await p.lit(WND.bottomBar, 'btCity_red');
                await p.tap(WND.bottomBar, 'btCity');
                await p.lit(WND.mainCity, 'btBag.flag');
                await p.tap(WND.mainCity, 'btBag');
                await p.lit(WND.bag, 'box.flag');
                await p.picture('box');
                // Looking at the tab is enough to put the dots out: the box is never opened and
                // stays in the bag.
                await p.tap(WND.bag, 'box');
                await p.dark(WND.bag, 'box.flag');
                await p.dark(WND.mainCity, 'btBag.flag');
            },
            // The box is still held after the reload, yet its flag must read 0. The two seconds
            // give the flags time to be computed, or a 0 read too early would pass without proof.
            afterReload: async p => {
                await p.wait(2000);
                p.equal(Flag.Get(FLAG.boxItem), 0, 'The dot of the boxes');
            },
        },

        'a finished task lights the biography until it is claimed': {
            role: 'novice',
            commands: ['level 20'],
            play: async p => {
                await settle(p);
                const [task] = s_task.Ins.QueryByChapater(TASK_TYPE.biography, 1);
                await p.command(`achieve ${task.ach_id1} ${task.ach_val1}`);
                await p.lit(WND.chatBar, 'chengjiu1.flag');
                await p.tap(WND.chatBar, 'chengjiu1');
                await p.tap(WND.guidePrompt, 'get_reward');
                p.equal((await p.row(WND.biography, 'list')).flag.visible, true, 'The chapter’s dot');
                await p.picture('task');
                // Claims whatever is lit in chapter 1, as the command may have finished more than
                // one task. With two arguments `Flag.Get` reads the whole chapter, with the task
                // id a single task. The wait lets the flag follow the claim before it is read
                // again.
                while (Flag.Get(FLAG.task, 1)) {
                    await p.tap((await p.row(WND.biography, 'task_list', it => Flag.Get(FLAG.task, 1, it.id))).go);
                    await p.wait(1000);
                }
                p.equal((await p.row(WND.biography, 'list')).flag.visible, false, 'The chapter’s dot');
                await p.close(WND.biography);
                await p.dark(WND.chatBar, 'chengjiu1.flag');
            },
        },

        'a daily task lights the way to its claim': {
            role: 'novice',
            commands: ['level 40'],
            play: async p => {
                await settle(p);
                // The first task still open is taken, so at least one must be unsatisfied; a
                // finished one could already be lit and spoil the check for 0.
                const task = dailyTasksOf(DAILY_CATEGORY.tasks).find(it => it.UnSatisfied())!,
                    isLit = () => Flag.Get(FLAG.achAct, DAILY_CATEGORY.tasks, task.AchieveType);
                p.equal(isLit(), 0, 'The dot of an open task');
                await p.command(`achieve ${task.AchieveType} ${task.GoalVal}`);
                await p.until(isLit, 2);
                await p.lit(WND.chatBar, 'bt_richang.flag');
                await p.tap(WND.chatBar, 'bt_richang');
                await p.lit(WND.dailyActivity, 'rbt53.flag');
                await p.tap((await p.row(WND.dailyActivity, 'list', it => it.id === task.id)).join);
                await p.until(() => !isLit(), 2);
            },
        },

        'the pet challenge lights its tab once a day': {
            role: 'novice',
            commands: ['level 64'],
            play: async p => {
                await settle(p);
                p.equal(isChallengeLit(), false, 'The dot before the level');
                await p.command('level 65');
                await p.until(isChallengeLit);
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'copy');
                await p.lit(WND.activityMapHub, 'bt3.flag');
                await p.picture('challenge');
                await p.tap(WND.activityMapHub, 'bt3');
                await p.shown(WND.petChallenge);
                await p.until(() => !isChallengeLit());
            },
            // The seen state must outlive the reload. The `day` command then starts a new day,
            // which has to light the dot again without any change of level.
            afterReload: async p => {
                await settle(p);
                p.equal(isChallengeLit(), false, 'The dot on the same day');
                await p.command('day');
                await p.until(isChallengeLit);
            },
        },

        'the dots of the shop menu go as each shop is opened': async p => {
            await settle(p);
            await p.tap(WND.bottomBar, 'btCity');
            await p.lit(WND.mainCity, 'shop.flag');
            // Pairs a menu part with the window it opens; three share `WND.shop`. `as const` keeps
            // the names as literal types for the template strings below.
            const shops = [
                ['s_yuan', WND.allShops],
                ['s_rong', WND.shop],
                ['s_pet', WND.shop],
                ['s_fashion', WND.shop],
            ] as const;
            for (const [entry, wnd] of shops) {
                await p.tap(WND.mainCity, 'shop');
                await p.lit(WND.mainCity, `${entry}.flag`);
                await p.picture(entry);
                await p.tap(WND.mainCity, entry);
                await p.shown(wnd);
                await p.close(wnd);
                await p.until(() => !p.part(WND.mainCity, `${entry}.flag`).visible, 2);
            }
            // `shop.flag` stands for the whole menu, so it is expected to go dark after this last
            // shop has been seen too.
            await p.tap(WND.mainCity, 'shop');
            await p.tap(WND.mainCity, 'bj_shop');
            await p.shown(WND.artifactShop);
            await p.close(WND.artifactShop);
            await p.dark(WND.mainCity, 'shop.flag');
        },
    },
} satisfies Plays;
