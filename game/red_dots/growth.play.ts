/*
 * Checks the dots of growth features both as parts of windows and as raw flags, so that a dot
 * which is set but not drawn, or drawn too long, shows up. The ways read counts and cards from the
 * client's own managers, change them with commands, taps or a direct request, and then wait for
 * the flags to follow. A check that a dot is dark comes before many of the grants, since otherwise
 * the lit check after it would prove nothing. The last way goes further and changes the account to
 * see that no dot or seen mark is carried over.
 */
import { UIMgr } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    DynFlag,
    EXP_BALL_DOT,
    Flag,
    FLAG,
    FlagBase,
    GM_UP_COST_ITEM1,
    GMUpFlag,
    GOD_HALL_DOT,
    GodMerMgr,
    HEAD_DOT,
    ITEM,
    lineCard,
    MerFetterMgr,
    MsgML,
    OpFuncFlagMgr,
    PROMPT_FUNCTION,
    RECRUIT_DOT,
    RECRUIT_ORDER,
    ROLE_DOT,
    s_card,
    s_rank_cost,
    SHOP,
    ShopFlag,
    SOUL_POS_OPEN_COST_ITEM,
    SPIRIT_DOT,
    totemCard,
    totemLevelCost,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQFlagMgr,
    WND,
} from '#game';
import { hold, type Play, type Plays } from '#play';

const GOD = 24000001,
    GOD_ACTIVATION = 60001,
    FETTER = 101,
    WING_LOOK = 4000002,
    HEAD_RING = 22000002;

/**
 * Commands add a signed amount, so the whole stock is read at the time of the call and taken off:
 * with 12 held, the command ends in -12.
 */
const spendAll = (p: Play, item: number) => p.command(`item ${item} -${VQComAttrMgr.Ins.QueryAmount(item)}`);
const godRow = (p: Play) => p.row(WND.godMercenaryList, 'yhd_list', ([type]) => type === GOD);
const allFlags = () => VQFlagMgr.Ins.allFlags().filter(flag => flag instanceof FlagBase);
/**
 * Dark groups yield an empty array, which `flatMap` drops, so just the names of lit ones remain.
 */
const litFlags = () => Object.entries(FLAG).flatMap(([name, id]) => (Flag.Get(id) ? name : []));

export default {
    ways: {
        'the core dots of a new account run before the full tables, and the rest follow them': {
            role: 'new',
            play: async p => {
                await p.passIntro();
                await p.until(() => DynFlag.IsLoginEnd, 60);
                await p.until(() => DynFlag.isAllCfgLoaded, 60);
                await p.wait(2000);
                const prompts = OpFuncFlagMgr.Ins;
                p.equal([prompts.CheckOK(PROMPT_FUNCTION.arena), prompts.CheckOK(99)], [false, true], 'The prompts');
                for (const part of ['btRole_red', 'btMercenary_red', 'btZz_red']) p.equal(p.isShown(WND.bottomBar, part), false, part);
            },
        },

        'a beaten boss lights the next map': {
            role: 'novice',
            commands: ['level 60', 'card 24000001 60', `attr ${ATTR.winsTowardBoss} 3`],
            play: async p => {
                await p.dark(WND.activityPanel, 'map.flag');
                await p.tap(WND.stageBossPanel, 'Auto_fight');
                // Fights are not paused here, as the dot needs a real win; the limit of 300 leaves
                // the automatic fight time to finish.
                await p.shown(WND.stageBossPanel, 'go', 300);
                await p.lit(WND.activityPanel, 'map.flag');
            },
        },

        'dots lead to activating, placing and raising a god mercenary': {
            role: 'novice',
            commands: ['level 7'],
            play: async p => {
                await p.pauseFights();
                await p.dark(WND.bottomBar, 'btMercenary_red');
                await p.command(`item ${GOD_ACTIVATION} 1`);
                await p.lit(WND.bottomBar, 'btMercenary_red');
                await p.tap(WND.bottomBar, 'btMercenary');
                await p.lit(WND.godMercenaryHub, 'bt1.flag');
                p.equal((await godRow(p)).flag.visible, true, "The card's dot");
                await p.picture('list');
                await p.tap(await godRow(p));
                await p.tap(WND.godMercenaryInfo, 'activate');
                await p.lit(WND.godMercenaryMain, 'mer_battle_red');
                await p.tap(WND.godMercenaryMain, 'inbattle');
                // Placing ends in one of two ways: the card goes straight into battle, or a window
                // asks for the position. Waiting for either keeps the tap below from being sent to
                // a window that did not open.
                await p.until(() => GodMerMgr.Ins.IsInBattle(GOD) || p.isShown(WND.formationQuickPlace));
                if (!GodMerMgr.Ins.IsInBattle(GOD)) await p.tap(WND.formationQuickPlace, 'bt_btl1');
                await p.dark(WND.godMercenaryMain, 'mer_battle_red');

                await p.command(`item ${GM_UP_COST_ITEM1} 100`);
                await p.lit(WND.godMercenaryInfo, 'go_up.flag');
                await p.tap(WND.godMercenaryInfo, 'go_up');
                // Unlike the imported `hold`, which sets an item count, `p.hold` presses a part,
                // here for four seconds. The raises have to use up the 100 items far enough that
                // no further one is possible, or the dot would stay.
                await p.hold(WND.godMercenaryInfo, 'g1', 4000);
                p.equal([VQCardInfoMgr.Ins.GetCardInfoByTypeId(GOD)!.rank > 1, GMUpFlag.Ins.GetFlag()], [true, false]);
                await p.dark(WND.godMercenaryInfo, 'go_up.flag');
                await p.dark(WND.bottomBar, 'btMercenary_red');
            },
        },

        'a fetter that can rise lights its way': {
            role: 'novice',
            commands: ['level 43', `card ${GOD}`],
            play: async p => {
                await p.pauseFights();
                await p.gone(WND.positionOpenedNotice);
                await p.tap(WND.bottomBar, 'btMercenary');
                const card = await godRow(p);
                // The first card alone must not light the row; then the second card is the one
                // change that does.
                await p.until(() => !card.flag.visible, 2, "the end of the card's dot");
                await p.command('card 24000002');
                await p.until(() => card.flag.visible, 2, "the card's dot");
                await p.tap(card);
                await p.lit(WND.godMercenaryMain, 'button_fate.flag');
                await p.tap(WND.godMercenaryMain, 'button_fate');
                await p.lit(WND.fetters, 'rbt1.flag');
                await p.tap((await p.row(WND.fetters, 'fate_list', it => it.relative_type === FETTER)).bth_up);
                await p.until(() => MerFetterMgr.Ins.getCardRelativeLev(FETTER));
                await p.dark(WND.fetters, 'rbt1.flag');
            },
        },

        'mount material lights every way to the mount, and all go out with the last piece': {
            role: 'novice',
            commands: ['level 40', `item ${ITEM.money} 100000`],
            play: async p => {
                await p.pauseFights();
                const mount = lineCard(CARD_KIND.mount)!;
                // These three materials can light the same two tabs, so each is emptied; with one
                // left, the dark check could fail or the mount's own effect be hidden.
                for (const item of [ITEM.wingRankItem, ITEM.mountRankItem, ITEM.roleSkillBook]) await spendAll(p, item);
                for (const part of ['btZz_red', 'btRole_red']) await p.dark(WND.bottomBar, part);
                // Just the cost of one step at the present rank, so that a single tap later spends
                // the last piece.
                await p.command(`item ${ITEM.mountRankItem} ${s_rank_cost.Ins.Query(CARD_KIND.mount, mount.rank)!.item_num_req}`);
                for (const part of ['btZz_red', 'btRole_red']) await p.lit(WND.bottomBar, part);
                await p.tap(WND.bottomBar, 'btRole');
                await p.lit(WND.roleHero, 'bt_weapon.flag');
                await p.close(WND.role);
                await p.tap(WND.bottomBar, 'btZz');
                await p.lit(WND.jobHub, 'f2');
                await p.tap(WND.jobHub, 'rb2');
                await p.lit(WND.jobGrowthEntries, 'line2.flag');
                await p.dark(WND.jobGrowthEntries, 'line1.flag');
                await p.picture('lines');
                await p.tap(WND.jobGrowthEntries, 'line2');
                await p.lit(WND.growthLine, 'rb5.flag');
                await p.tap(WND.growthLine, 'one_up');
                // Both must hold: the step has been counted and the material is gone. Either one
                // alone could be seen halfway through the update.
                await p.until(() => mount.GetAttr(CARD_ATTR.rankSteps) && !VQComAttrMgr.Ins.QueryAmount(ITEM.mountRankItem));
                await p.dark(WND.growthLine, 'rb5.flag');
                // Read at once, without waiting, because these flags have to fall together with
                // the one behind `rb5.flag`.
                p.equal([Flag.Get(FLAG.cardRank), Flag.Get(FLAG.role, ROLE_DOT.mount)], [0, 0], 'In the same pass');
                UIMgr.Ins.CloseWindow(WND.navigation);
                for (const part of ['btZz_red', 'btRole_red']) await p.dark(WND.bottomBar, part);
            },
        },

        'a mount that can rise lights only the job tab until the role window has a page for it': {
            role: 'novice',
            commands: ['level 18', `item ${ITEM.mountRankItem} 100`],
            play: async p => {
                await p.pauseFights();
                await p.lit(WND.bottomBar, 'btZz_red');
                // The flag itself is 1 while the tab stays dark: at level 18 the dot is computed
                // but not passed on to the role tab, unlike at level 40 above.
                p.equal([Flag.Get(FLAG.role, ROLE_DOT.mount), p.isShown(WND.bottomBar, 'btRole_red')], [1, false], 'Mount and role tab');
            },
        },

        'a full rank is left for free, and its way is lit for that; without money it is dark': {
            role: 'novice',
            commands: ['level 40'],
            play: async p => {
                await p.pauseFights();
                // A rank is filled in `rank_exp / exp` steps. If the table gave 100 and 10, that
                // would be 10 steps, and the material granted below covers exactly these.
                const mount = lineCard(CARD_KIND.mount)!,
                    { rank, rank_exp, exp, item_num_req } = s_rank_cost.Ins.Query(CARD_KIND.mount, mount.rank)!,
                    steps = rank_exp / exp,
                    dot = () => Flag.Get(FLAG.cardRank, CARD_KIND.mount);
                await hold(p, ITEM.money, 100000);
                await hold(p, ITEM.mountRankItem, steps * item_num_req);
                // `<=` makes one pass more than there are steps. With 10 steps, passes 0 to 9 send
                // paid requests; pass 10 finds the rank full, no material left and the dot still
                // 1, and its request is the free one that raises the rank.
                for (let step = 0; step <= steps; step++) {
                    await p.wait(1200, 100);
                    p.equal([mount.rank, dot(), Flag.Get(FLAG.role, ROLE_DOT.mount)], [rank, 1, 1], `After ${step} steps`);
                    MsgML.CreateMerCardRankUpReq(mount.ID).send();
                }
                await p.wait(1200, 100);
                p.equal([mount.rank, dot()], [rank + 1, 0], 'The next rank');
                await hold(p, ITEM.mountRankItem, 100);
                await p.until(dot, 2);
                // The material was just set to 100 and is not touched, so money is the one thing
                // whose loss can put the dot out.
                await hold(p, ITEM.money, 0);
                await p.until(() => !dot(), 2);
            },
        },

        'a badge earned in play glows until the profile is opened': {
            role: 'novice',
            commands: ['guide', 'level 60'],
            play: async p => {
                await p.pauseFights();
                await p.until(() => !Flag.Get(FLAG.userInfo));
                await p.command(`attr ${ATTR.vipLevel} 3`);
                await p.until(() => Flag.Get(FLAG.userInfo));
                UIMgr.Ins.OpenWindow(WND.playerInfo);
                await p.wait(1500);
                await p.picture('badge');
                await p.close(WND.playerInfo);
                await p.until(() => !Flag.Get(FLAG.userInfo), 2);
            },
        },

        'a dot comes with the item that it waits for, and goes with it': async p => {
            await p.pauseFights();
            // An item, a flag and the keys under it, which are spread into `Flag.Get`: the second
            // case reads `Flag.Get(FLAG.skillSoul, 1)`. A case without keys reads the whole group.
            const cases: [item: number, flag: number, ...keys: number[]][] = [
                [ITEM.roleSkillBook, FLAG.roleSkill],
                [ITEM.skillSoulBookA, FLAG.skillSoul, 1],
                [ITEM.headRankItem, FLAG.headRing, HEAD_DOT.rank],
                [SOUL_POS_OPEN_COST_ITEM, FLAG.soul, SPIRIT_DOT.slot],
                [ITEM.recruitTicket, FLAG.gmLottery, RECRUIT_DOT.tickets, RECRUIT_ORDER.best, 50],
                [ITEM.weaponRankItem, FLAG.cardBead, CARD_KIND.weapon],
                [s_card.Ins.QueryActiveItem(WING_LOOK), FLAG.cardSkin, CARD_KIND.wing, WING_LOOK],
                [s_card.Ins.QueryActiveItem(HEAD_RING), FLAG.headRing, HEAD_DOT.ring],
                [totemLevelCost(totemCard(1)!)!.item_type_req, FLAG.godMerTotal, GOD_HALL_DOT.totemLevel, 1],
            ];
            for (const [item, flag, ...keys] of cases) {
                // The stock is remembered and given back, so a case leaves the account with the
                // count it had. It must be above zero and enough for the dot, since nothing else
                // is granted.
                const held = VQComAttrMgr.Ins.QueryAmount(item);
                await spendAll(p, item);
                await p.until(() => !Flag.Get(flag, ...keys), 2, `the end of the dot of item ${item}`);
                await p.command(`item ${item} ${held}`);
                await p.until(() => Flag.Get(flag, ...keys), 2, `the dot of item ${item}`);
            }
        },

        'the dots of the gift, the experience ball and a new badge go once they are followed': async p => {
            await p.pauseFights();
            await p.lit(WND.activityPanel, 'szsG.flag');
            await p.tap(WND.activityPanel, 'szsG');
            await p.lit(WND.freeGodMercenary, 'get_flag');
            // The gift comes first because its window is already open from the taps above; having
            // a `part`, it is tapped, while the windows without one are opened here.
            const cases: [dot: [number, ...number[]], wnd: number, part?: string][] = [
                [[FLAG.sendGM], WND.freeGodMercenary, 'get'],
                [[FLAG.expBall, EXP_BALL_DOT.unseen], WND.experienceBall],
                [[FLAG.userInfo], WND.playerInfo],
            ];
            for (const [dot, wnd, part] of cases) {
                p.equal(Flag.Get(...dot), 1, `Dot ${dot}`);
                if (part) await p.tap(wnd, part);
                else UIMgr.Ins.OpenWindow(wnd);
                await p.wait(1500);
                UIMgr.Ins.CloseWindow(wnd);
                await p.until(() => !Flag.Get(...dot), 2, `the end of dot ${dot}`);
            }
        },

        'all dots of a role at the highest level are computed, and the next account inherits none': {
            commands: ['level 210', `item ${GOD_ACTIVATION + 9} 1`],
            play: async p => {
                await p.pauseFights();
                // Runs each flag's computation directly, so that ones which no event has touched
                // are covered too.
                for (const flag of allFlags()) flag.UpdateOp();
                await p.wait(2000);
                const first = litFlags();
                // These groups must be lit on the first account, otherwise their 0 after the
                // switch would say nothing.
                for (const name of ['gm', 'role', 'cardRank', 'gmLottery']) p.equal(first.includes(name), true, name);
                // Leaves a seen mark in the first account's cache; the last check expects the next
                // account not to find it.
                ShopFlag.Ins.setClickFlag(SHOP.pets);
                await p.switchAccount();
                await p.wait(2000);
                p.equal(
                    [GMUpFlag.Ins.GetFlag(), Flag.GetAll(FLAG.gm, FLAG.role, FLAG.cardRank, FLAG.gmLottery, FLAG.godKingPalace)],
                    [false, 0],
                );
                p.equal(ShopFlag.Ins.GetClickCache(SHOP.pets), false, 'Having seen the shop');
            },
        },
    },
} satisfies Plays;
