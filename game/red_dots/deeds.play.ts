/*
 * Builds four tables of cases, for the god mercenaries, the hero, the pets and the city, and hands
 * them to followDots as the ways of one play. A case names its dot by a flag key or a predicate,
 * and its deed is the action that should put the dot out; a preparation, a price as item and
 * amount, and a mark with a window and a path may come with it. Prices, preparations and deeds are
 * functions, so they read cards, goods and table rows when called, not when the module loads.
 * Several cases build on cards that earlier ones activated, so their order matters.
 */
import { UIMgr } from '#core';
import {
    ACTIVITY,
    ActSignMgr,
    AMULET_SLOTS,
    amuletsToCompose,
    anyDotLit,
    ARTIFACT_DOT,
    ATTR,
    AuctionFlag,
    AUTOLEVUP_MAX,
    BAG_DOT,
    beadLevel,
    BossFightFlag,
    BsnsSerInfoMgr,
    BtlPosMgr,
    BUY_GM_POS_OPEN_DAY,
    CARD_ATTR,
    CARD_KIND,
    CardInfo,
    cardRowsOf,
    CHEST_DOT,
    claimGoal,
    CLIMB_GOALS,
    COMPOSE_TAB,
    comprehensionCost,
    costOfSkill,
    DAILY_CATEGORY,
    dailyChests,
    dailyTasksOf,
    DecorationMgr,
    ENHANCE_DOT,
    EQUIP_POSITIONS,
    EquipMgr,
    EVENT_GROUP,
    EXP_BALL_DOT,
    EXP_RETURN_ALL,
    EXP_RETURN_KIND,
    FLAG,
    Flag,
    FORM_TYPE,
    FREE_KIND,
    GetSealCost,
    GMPkFormationMgr,
    GMSkillFlag,
    GMSuitFlag,
    GMUpFlag,
    GOAL,
    GOAL_CATEGORY,
    GOD_DOT,
    GOD_HALL_DOT,
    GOD_KING_CALL_DRAWS,
    GOD_TAB,
    GodKingAltarMgr,
    GodMerMgr,
    HEAD_DOT,
    investFundEntry,
    INVITE_TASK,
    isEntryLit,
    isPetEquipPosOpen,
    ITEM,
    JOB_TAB,
    KING_ALTAR_DOT,
    levelFundEntry,
    LIGHT_PET_DOT,
    lineCard,
    LIVENESS,
    LIVENESS_DOT,
    lookState,
    LOOP_KIND,
    LoopAchieveMgr,
    LOTTERY_GOD_KING,
    LOTTERY_RECRUIT,
    LOTTERY_TREASURE_COST_ITEM,
    MASTER,
    MINUTE_MS,
    MsgAchieve2,
    MsgCard2,
    MsgCard3,
    MsgH5,
    MsgShop,
    MsgVX2,
    MsgVX4,
    NAV_PAGE,
    NewJewelMgr,
    PET_CARD_STAR_UP_ACHIEVE,
    PET_DOT,
    PET_EQUIP_POSITIONS,
    PET_PARK_LOTTERY,
    PetCallMgr,
    PetCardFlag,
    PetEquipBoxMgr,
    PKG,
    POS_KIND,
    POSITION_DOT,
    RankAchFlag,
    rankCeiling,
    RECRUIT_DOT,
    RECRUIT_ORDER,
    RING,
    ROLE_DOT,
    s_achieve,
    s_achieve_item,
    s_card,
    s_card_learn_skill,
    s_card_skin_skill,
    s_card_skill_cost,
    s_card_soul_bead,
    s_card_soul_cost,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_equip,
    s_invite_task,
    s_item_create,
    s_item_create_item,
    s_item_decorate,
    s_item_use_cost,
    s_loop_achieve,
    s_pet_call,
    s_rank_cost,
    s_shop_item,
    s_sj_artifact_lev_up,
    s_spirit,
    s_st_levup,
    s_task,
    s_team,
    SerTimeMgr,
    SHARE_CATEGORY,
    SHOP,
    shopResetsLeft,
    SIGN_IN_SLOTS,
    SKILL_MAIN_TYPES,
    SkinSkillMgr,
    SoulMgr,
    SPIRIT_DOT,
    SPLIT_DOT,
    SUPER_DAILY_GIFT_VIP_LEV,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    totemCard,
    totemLevelCost,
    totemStarCost,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQFreeBuyMgr,
    VQSealAwardFlag,
    VQShopMgr,
    VQTrupFormationMgr,
    WND,
} from '#game';
import { GodRelicMgr, Groom_skill, LIFELONG_GIFTS, lightPets, MsgML, MsgML2, MsgQOLM, MsgVX, MsgVX3 } from '#late';
import { cardOf, followDots, held, hold, toDay, type Amount, type DotCase, type Play, type Plays } from '#play';

/**
 * GOD is both the type of a card and the type of an item: cardOf(GOD) finds the mercenary,
 * uidOf(GOD) the artifact with the same number, and GOD + 1, which is 24000002, is the type of
 * another artifact he can wear.
 */
const GOD = 24000001,
    YOUNG_GOD = 24000006,
    PET = 3000062,
    VARIANT_PET = 3000065,
    LOOK = 6000003,
    OWNED_LOOK = 6000002,
    HEAD_RING = 22000002,
    RANK_PILL = 2213,
    OLD_SWORD = 90001001,
    PET_BOX = 70900001,
    SOUL_COIN_SALE = 81;

/**
 * Requests name one owned item by its ID, not by its type. The first entry of the type is taken
 * unchecked, so an empty list makes this throw; the item has to be there before the deed runs.
 */
const uidOf = (item: number) => VQComAttrMgr.Ins.GetItemTypeArr(item)[0].ID;
/**
 * The parameter admits undefined so that callers can pass a query's result straight in. A missing
 * row still throws here, at the first read, and doesn't turn into a price of nothing.
 */
const priceOf = (row: { item_type_req: number; item_num_req: number } | undefined): Amount => [row!.item_type_req, row!.item_num_req];
/**
 * A row made for the card's own type wins; without one, the row that its main type shares at the
 * same rank gives the price. The rank is read from the card, so the price moves on after a
 * rank-up.
 */
const rankPrice = (of: CardInfo) =>
    priceOf(s_rank_cost.Ins.Query(of.mainType, of.rank, of.TypeID) ?? s_rank_cost.Ins.Query(of.mainType, of.rank));
/**
 * With no pill the request carries 0 in its place. The case of the rank pill passes RANK_PILL, so
 * the same request serves both ways of raising a rank.
 */
const rankUp = (of: CardInfo, pill = 0) => MsgML.CreateMerCardRankUpReq(of.ID, 0, 0, pill, 0);
/**
 * An activate_num of 0 counts as one item, because `||` falls back on zero too. The pair has the
 * order that hold takes, item then amount, so it can be spread into its arguments.
 */
const activation = (type: number): Amount => [s_card.Ins.QueryActiveItem(type), s_card.Ins.Query(type)!.activate_num || 1];
const goods = (shop: number) => VQShopMgr.Ins.GetShopArr(shop);
const buy = (good: s_shop_item) => MsgShop.CreateBuyItemReq(good.shopType, good.goodID, 1);
/**
 * Reads the first cost alone. A good with several costs needs all of them held, as the case of the
 * light pet does through getValidBuyCost.
 */
const firstPrice = (good: s_shop_item): Amount => [good.firstCost!.costItem, good.firstCost!.costNum];
/**
 * Picks the first goal that can be claimed, in the category or in one type of it. With none left,
 * claimGoal gets undefined, and callers count on a falsy result then: leaveOnlyRank ends its loop
 * on it, and the rings fall back to another request.
 */
const claim = (category: number, type?: number) =>
    claimGoal(
        s_achieve.Ins.QuerySubList(category, type).find(goal => goal.CanGet()),
        { bag: false },
    );
/**
 * Sets the progress to exactly the goal's own threshold, so that it can be claimed: a goal of type
 * 12 with the value 5 gives `achieve 12 5`.
 */
const reach = (p: Play, goal: s_achieve_item) => p.command(`achieve ${goal.AchieveType} ${goal.GoalVal}`);
/**
 * Returns an opener and opens nothing itself, so a mark can be built while the tables load and the
 * window opened later. The god is GOD unless a case names another.
 */
const godTab =
    (tab: number, type = GOD) =>
    () =>
        ui.openFor(WND.godMercenaryMain, tab, type);
/**
 * An opener like godTab, for the page of the treasures: the weapon's cases use tab 2, the beast's
 * tab 4.
 */
const linePage = (tab: number) => () => ui.openFor(WND.navigation, NAV_PAGE.treasures, tab);
/**
 * The dot, the price and the deed of the learning case all ask here, so they speak of the same
 * talent, the third in the god's list.
 */
const newTalent = () => Groom_skill.Ins.Query(GOD)!.skill_arr[2];
const weapon = () => lineCard(CARD_KIND.weapon)!;
/**
 * Undefined until the player has a ring, which is what lets the wedding ring's case pass this
 * function to p.until as its condition.
 */
const ring = () => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.ring)[0];
/**
 * Sorts by the amount of the first cost, lowest first: costs of 30, 10 and 20 give the good for
 * 10. The amounts are compared without a look at which item is asked. Price and deed both call
 * this and so agree on the good.
 */
const boxGood = () => goods(SHOP.treasureBox).sort((a, b) => firstPrice(a)[1] - firstPrice(b)[1])[0];

const GODS: Record<string, DotCase> = {
    'a piece for a god': {
        // This dot is asked through its own class, so the case gives a predicate in place of a
        // flag key.
        dot: () => GMSuitFlag.Ins.GetCardFlag(GOD),
        deed() {
            // Finds a bag piece that may go on its position and is strictly stronger than the one
            // worn there. One of equal strength doesn't count, so after the swap the same pair
            // can't match again the other way round.
            const piece = VQComAttrMgr.Ins.GetGMBagArr(null, false, false).find(
                it =>
                    GodMerMgr.Ins.CanOnByPos(cardOf(GOD).ID, s_equip.Ins.QueryPos(it.TypeID)) &&
                    GodMerMgr.Ins.GetEquipBp(it) >
                        GodMerMgr.Ins.GetEquipBp(GodMerMgr.Ins.GetPosInfo(cardOf(GOD).ID, s_equip.Ins.QueryPos(it.TypeID))),
            );
            return MsgVX.AskGMEquipOn(cardOf(GOD).ID, piece!.ID);
        },
    },
    'an artifact to wear': {
        dot: [FLAG.gmGodEquip, ARTIFACT_DOT.wear, GOD],
        deed: () => MsgVX.AskGMEquipOn(cardOf(GOD).ID, uidOf(GOD + 1)),
    },
    'his own artifact': {
        dot: [FLAG.gmSoulEquip, GOD],
        deed: () => MsgVX.AskGMEquipOn(cardOf(GOD).ID, uidOf(GOD)),
    },
    'an artifact to raise': {
        dot: [FLAG.gmGodEquip, ARTIFACT_DOT.raise, GOD],
        // The row is that of level 0, so both numbers hold for an artifact not raised yet. The
        // first of the row's costs gives the item and its amount.
        price() {
            const row = s_sj_artifact_lev_up.Ins.Query(GOD, 0)!;
            return [row.getCostTypeByIdx(0), row.getCostNumByIdx(0)];
        },
        deed: () => MsgVX.AskGMSoulUp(uidOf(GOD), 0, []),
        mark: [WND.godMercenaryMain, 'rbt5.flag', godTab(GOD_TAB.info)],
    },
    'an amulet slot': {
        dot: [FLAG.gmHufu, GOD],
        // The slot is the first whose own dot is lit, asked with a third part in the key, and the
        // amulet the first that nobody wears. Both lookups are asserted: without a lit slot or a
        // spare amulet there is nothing to send.
        deed: () =>
            MsgVX.AmuletWearReq(
                cardOf(GOD).ID,
                AMULET_SLOTS.find(slot => Flag.Get(FLAG.gmHufu, GOD, slot))!,
                0,
                GodMerMgr.Ins.getAmuletArr().find(it => !GodMerMgr.Ins.IsEquiped(it.ID))!.ID,
            ),
        mark: [WND.godMercenaryInfo, 'go_skill.flag', godTab(GOD_TAB.info)],
    },
    'amulets to compose': {
        dot: FLAG.gmAmulet,
        deed: () => MsgVX2.AmuletComposeReq(amuletsToCompose()!.map(it => it.ID)),
        mark: [WND.equipmentWorkshop, 'f1'],
    },
    'a star level': {
        dot: () => GMUpFlag.Ins.GetStarUpFlag(GOD_DOT.resting, YOUNG_GOD),
        // The account gets the god first, since the price and the deed both take him to be at star
        // 0 and the deed needs his card's ID.
        prepare: p => p.command(`card ${YOUNG_GOD}`),
        price() {
            const { costItem, costNum } = s_card_star_cost.Ins.QueryByStar(YOUNG_GOD, 0)!;
            return [costItem, costNum];
        },
        deed: () => MsgVX2.SJStarUpReq(CARD_KIND.godMercenary, cardOf(YOUNG_GOD).ID),
        mark: [WND.godMercenaryInfo, 'go_star.flag', godTab(GOD_TAB.info, YOUNG_GOD)],
    },
    'a soul level': {
        dot: [FLAG.gmStar, GOD_DOT.inBattle, YOUNG_GOD],
        // Builds the whole state in which only the soul level is missing: the rank at its ceiling,
        // the stars at the limit of the present soul level, and the god in a battle position, as
        // the dot's key asks for one in battle.
        async prepare(p) {
            const god = cardOf(YOUNG_GOD);
            await p.command(
                `card ${YOUNG_GOD} ${rankCeiling(god)}`,
                `item ${s_card_star_cost.Ins.QueryByStar(YOUNG_GOD, 0)!.costItem} 1000`,
            );
            // The star level is read again on every pass, and the 200 ms give the reply time to
            // change it. The loop ends when the stars reach maxStar of the soul level's row, so
            // the 1000 items given above have to last for the whole climb.
            while (god.GetAttr(CARD_ATTR.starLevel) < s_card_soul_cost_new.Ins.QueryBySoul(YOUNG_GOD, god.soulLevel)!.maxStar) {
                MsgVX2.SJStarUpReq(CARD_KIND.godMercenary, god.ID).send();
                await p.wait(200);
            }
            // The god takes the place that 24000008 holds in battle, found by that card's index,
            // so this card must be in the formation.
            MsgML.CreatSET_CARDPOS(VQCardInfoMgr.Ins.GetBattlePosIndex(cardOf(24000008).ID), god.ID).send();
        },
        price() {
            const { costItem, costNum } = s_card_soul_cost_new.Ins.QueryBySoul(YOUNG_GOD, cardOf(YOUNG_GOD).soulLevel)!;
            return [costItem, costNum];
        },
        deed: () => MsgML.CreateMerCardSoulRankUpReq(cardOf(YOUNG_GOD).ID),
        mark: [WND.godMercenaryMain, 'rbt2.flag', godTab(GOD_TAB.info, YOUNG_GOD)],
    },
    'a talent': {
        // The talent is the first that the god has. Its current id is at once the key of the dot,
        // of the cost row and of the request, and so is read anew for each of them.
        dot: () => GMSkillFlag.Ins.GetUpFlag(GOD, cardOf(GOD).talents()[0]),
        price() {
            const { cost_type, cost_num } = s_st_levup.Ins.Query(cardOf(GOD).talents()[0])!;
            return [cost_type, cost_num];
        },
        deed: () => MsgCard3.BuyCardSkillLevReq(CARD_KIND.godMercenary, CARD_ATTR.firstTalent, cardOf(GOD).talents()[0], cardOf(GOD).ID),
    },
    'the gods’ master': {
        dot: [FLAG.master, MASTER.godMercenaries],
        deed: () => nextMaster(MASTER.godMercenaries),
    },
    'a talent to learn': {
        // The flag takes the god's type and the talent's id, while the request below wants the ID
        // of his card.
        dot: () => GMSkillFlag.Ins.GetLearnFlag(GOD, newTalent()),
        price: () => [s_card_learn_skill.Ins.Query(newTalent())!.cost_item, s_card_learn_skill.Ins.Query(newTalent())!.cost_num],
        deed: () => MsgVX.AskGMSkillLearn(cardOf(GOD).ID, newTalent(), 0),
    },
    'a position on offer': {
        dot: [FLAG.btlPosAct, POSITION_DOT.godMercenary],
        // Moves on to the day of the sale, then closes the last position so that there is one to
        // buy. Positions are bits: with an open flag of 7 and a last position of 2, 7 & ~(1 << 2)
        // leaves 3, and the two lower ones stay open.
        async prepare(p) {
            await toDay(p, BUY_GM_POS_OPEN_DAY);
            const last = BtlPosMgr.Ins.getPosOpens(POS_KIND.godMercenary).at(-1)!;
            await p.command(`attr ${ATTR.openPositions} ${BtlPosMgr.Ins.getOpenFlag() & ~(1 << last)}`);
        },
        // Presses the button in the window itself, the same whose flag the mark looks at, in place
        // of sending a request.
        deed: p => p.tap(WND.formation, 'sj1'),
        mark: [WND.formation, 'sj1.flag', () => ui.openFor(WND.formation)],
    },
    'skin skills': {
        dot: [FLAG.skinSkill, 0, FORM_TYPE.main],
        // The list has one entry for each main type, in their fixed order. A type gives the first
        // card with a skill at its present rank, or 0 when it has none, so that the later entries
        // don't move up.
        deed: () =>
            SkinSkillMgr.Ins.reqSaveSkill(
                FORM_TYPE.main,
                SKILL_MAIN_TYPES.map(
                    kind => VQCardInfoMgr.Ins.GetDicByCType(kind).find(it => s_card_skin_skill.Ins.getSkill(it.TypeID, it.rank))?.ID ?? 0,
                ),
            ),
    },
    'a totem’s level': {
        dot: [FLAG.godMerTotal, GOD_HALL_DOT.totemLevel, 1],
        price: () => priceOf(totemLevelCost(totemCard(1)!)),
        deed: () => rankUp(totemCard(1)!),
    },
    'a totem’s star': {
        dot: [FLAG.godMerTotal, GOD_HALL_DOT.totemStar, 1],
        // A star takes two items. The first is held from the start, so the second, given as the
        // price, is the last thing missing.
        prepare: p => hold(p, ...totemStarCost(totemCard(1)!)!.items[0]),
        price: () => totemStarCost(totemCard(1)!)!.items[1],
        deed: () => MsgVX3.AskTotemStarUp(totemCard(1)!.ID),
    },
    'the free recruit': {
        dot: [FLAG.gmLottery, RECRUIT_DOT.freeDraw, RECRUIT_ORDER.best],
        deed: () => MsgVX.AskGMLottery(LOTTERY_RECRUIT, RECRUIT_ORDER.best, 1),
    },
    'recruit tickets': {
        dot: [FLAG.gmLottery, RECRUIT_DOT.tickets, RECRUIT_ORDER.best, 10],
        // The 10 in the key, in the price and in the request are the same ten draws, and have to
        // be changed together.
        price: () => [ITEM.recruitTicket, 10],
        deed: () => MsgVX.AskGMLottery(LOTTERY_RECRUIT, RECRUIT_ORDER.best, 10),
    },
    'the extra recruit': {
        dot: [FLAG.gmLottery, RECRUIT_DOT.freeDraw, 4],
        deed: () => MsgVX2.ExtraLotteryReq(RECRUIT_ORDER.best, 1),
    },
    'the altar’s call': {
        dot: [FLAG.gmLottery, RECRUIT_DOT.freeDraw, 5],
        // The altar is set to the god before the dot is looked at; the deed then names the same
        // god.
        prepare: () => MsgVX2.SetAltarCardReq(GOD).send(),
        deed: () => MsgVX2.AltarRecruitReq(GOD, 1),
    },
    'a call': {
        dot: [FLAG.gmCall, SHOP.mateCalls],
        price: () => firstPrice(goods(SHOP.mateCalls)[0]),
        deed: () => buy(goods(SHOP.mateCalls)[0]),
        mark: [WND.callTabs, 'eday_flag0', () => ui.openFor(WND.callTabs, 0)],
    },
    'the discount': { dot: FLAG.gmCallDis, deed: () => void UIMgr.Ins.OpenWindow(WND.callDiscounts) },
    'a king’s soul': {
        dot: [FLAG.godKingPalace, 101],
        price: () => firstPrice(goods(SHOP.godKingPalace)[0]),
        // What the call does depends on the spar held at that moment: with some left it buys the
        // soul's package, and once the spar is spent it opens the package bought.
        deed: () =>
            held(ITEM.godKingSpar)
                ? buy(goods(SHOP.godKingPalace)[0])
                : MsgVX2.UseSoulOpenPackageReq(goods(SHOP.godKingPalace)[0].idItemType),
        mark: [WND.godKingPalace, 'flag101'],
    },
};

/**
 * Asks for the stage in the second entry of the master's list. With no such entry the
 * destructuring throws. As a function declaration it is hoisted, so the table above can use it.
 */
function nextMaster(type: number) {
    const { mLev, mQua } = EquipMgr.Ins.MasterInfo(type).arr[1]!;
    return MsgVX2.AskEquipEnhanceSuitUpgrade(type, mLev, mQua);
}

/** Takes away a line's pills and skill books, and claims its rewards. */
async function leaveOnlyRank(p: Play, kind: number): Promise<void> {
    // The pill's type comes from the tier that the line's card is at, so the player must already
    // have the card. Holding 0 takes the items away.
    await hold(p, TrainCardDrugMgr.Ins.getTier(lineCard(kind)!.ID)!.cost_type, 0);
    await hold(p, s_card_skill_cost.Ins.Query(kind, 0)!.cost_item_type, 0);
    // One goal is claimed on each pass, and the wait lets the reply arrive before the next search,
    // which could otherwise find the same goal again.
    while (claim(GOAL_CATEGORY.ranks, s_achieve.Ins.trans2Ach(kind, true))) await p.wait(200);
}

const HERO: Record<string, DotCase> = {
    'a job skill': {
        dot: [FLAG.roleSkill, 0],
        // The tab has the dot of the souls too.
        prepare: p => hold(p, ITEM.skillSoulBookA, 0),
        // The cost row belongs to the id of the job's first skill, the same id that the deed
        // sends.
        price() {
            const { exp_cost, cost_num } = costOfSkill(GodMerMgr.Ins.GetJobSkillId(0))!;
            return [exp_cost, cost_num];
        },
        deed: () => MsgML.Creat_SKILL_LEVELUP_REQ(GodMerMgr.Ins.GetJobSkillId(0), 1),
        mark: [WND.jobHub, 'f1', () => ui.openFor(WND.jobHub, JOB_TAB.skills)],
    },
    'a skill’s soul': {
        dot: [FLAG.skillSoul, 1],
        // Gives three of the books that the case before had taken away. The books themselves are
        // the cause here, so no price is needed.
        prepare: p => hold(p, ITEM.skillSoulBookA, 3),
        deed: () => MsgML.CreateSkillSoulLevelUpReq(0),
        mark: [WND.roleSkills, 'souls_red', () => ui.openFor(WND.jobHub, JOB_TAB.skills)],
    },
    'the next job': {
        dot: FLAG.jobTransfer,
        deed: () => MsgVX2.JobTransferReq(),
        mark: [WND.jobTransfer, 'change_red', () => ui.openFor(WND.jobHub, JOB_TAB.transfer)],
    },
    'the spirit’s food': {
        dot: [FLAG.soul, SPIRIT_DOT.feed],
        price() {
            const { cost_item, cost_num } = s_spirit.Ins.Query(SoulMgr.Ins.Lev)!;
            return [cost_item, cost_num];
        },
        deed: () => MsgVX.AskSoulUp(),
        mark: [WND.spirit, 'one_up_flag'],
    },
    'a spirit slot': {
        dot: [FLAG.soul, SPIRIT_DOT.slot],
        // GetNextOpen packs two numbers into one: 23 is sent as 2 and 3, the tens and the units.
        deed: () => MsgVX.AskSoulUnlock(Math.floor(SoulMgr.Ins.GetNextOpen() / 10), SoulMgr.Ins.GetNextOpen() % 10),
    },
    ...Object.fromEntries(
        [CARD_KIND.title, CARD_KIND.dress].map((kind): [string, DotCase] => [
            `a look of kind ${kind}`,
            {
                dot: [FLAG.fashion, kind],
                // Activates the first row of the kind that is ready for it. The kind comes from
                // the enclosing map, so titles and dresses share this code but have cases and dots
                // of their own.
                deed: () => MsgML.CreateMerCardActivateReq(cardRowsOf(kind).find(row => lookState(row.id)!.canActivate)!.id),
            },
        ]),
    ),
    'the head’s rank': {
        dot: [FLAG.headRing, HEAD_DOT.rank],
        price: () => rankPrice(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0]),
        deed: () => rankUp(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0]),
    },
    'a head ring': {
        dot: [FLAG.headRing, HEAD_DOT.ring],
        // Holds just what one activation asks for, so the deed uses up its own cause.
        prepare: p => hold(p, ...activation(HEAD_RING)),
        deed: () => MsgML.CreateMerCardActivateReq(HEAD_RING),
        mark: [WND.roleHero, 'touxian.flag', () => ui.openFor(WND.role)],
    },
    'a decoration': {
        dot: FLAG.decoration,
        // Searches for a type that may be activated, but the request wants the ID of the item in
        // the bag, hence uidOf around the result.
        deed: () =>
            MsgVX4.AskSetActivaionDecorateReq(
                uidOf(s_item_decorate.Ins.getAllItemTypes().find(it => DecorationMgr.Ins.suggestActiveItemType(it))!),
            ),
        mark: [WND.playerInfo, 'touxiang_red'],
    },
    'the experience ball': {
        dot: [FLAG.expBall, EXP_BALL_DOT.receive],
        deed: () => MsgVX2.AskGetExpBall(0),
        mark: [WND.experienceBall, 'receive_flag'],
    },
    'missed experience': { dot: FLAG.expReturn, deed: () => MsgML2.ExpReturnReq(EXP_RETURN_ALL, EXP_RETURN_KIND.free) },
    'better pieces': {
        dot: [FLAG.role, ROLE_DOT.equipment],
        // A position without a piece gives an empty list, which flatMap drops: results of 0, 55
        // and 0 make a request with 55 alone.
        deed: () => MsgQOLM.EquipPlayerReq(EQUIP_POSITIONS.flatMap(pos => VQComAttrMgr.Ins.GetHighestPointEquipId(pos) || [])),
    },
    'enhancing up to the next magic rank': {
        dot: [FLAG.equipEnhance, 1, ENHANCE_DOT.enhance],
        deed: () => MsgVX3.EquipPosOneKeyEnhanchReq(1),
    },
    'that magic rank': { dot: [FLAG.equipEnhance, 1, ENHANCE_DOT.magicRank], deed: () => MsgVX2.EquipPosMagicRankUpReq(1) },
    'the master of enhancement': {
        dot: [FLAG.master, MASTER.enhancement],
        async prepare(p) {
            // Uses up the stage that is already on offer, so that the dot seen later comes from
            // the enhancing below and not from an old cause.
            nextMaster(MASTER.enhancement).send();
            // The inner array is a single dot with a key of two parts. Without the outer one the
            // two numbers would be taken for two dots.
            await p.until(() => !anyDotLit([[FLAG.master, MASTER.enhancement]]));
            // The master looks at the equipment as a whole, so one position isn't enough; the
            // pause keeps the requests apart.
            for (const pos of EQUIP_POSITIONS) {
                MsgVX3.EquipPosOneKeyEnhanchReq(pos).send();
                await p.wait(300);
            }
        },
        deed: () => nextMaster(MASTER.enhancement),
    },
    'the equipment’s master': { dot: [FLAG.master, MASTER.equipment], deed: () => nextMaster(MASTER.equipment) },
    'a soul bead': {
        dot: [FLAG.cardBead, CARD_KIND.weapon],
        // The cost is in the row of the level to be reached: a bead of level 4 is priced by row 5.
        price: () => priceOf(s_card_soul_bead.Ins.Query(CARD_KIND.weapon, beadLevel(CARD_KIND.weapon) + 1)),
        deed: () => MsgML.CreateExciteSoulBeadReq(CARD_KIND.weapon),
        mark: [WND.growthLine, 'bead.flag', linePage(2)],
    },
    'a line’s skill': {
        dot: [FLAG.cardSkill, CARD_KIND.weapon, 1],
        price() {
            const { cost_item_type, cost_item_num } = s_card_skill_cost.Ins.Query(CARD_KIND.weapon, 0)!;
            return [cost_item_type, cost_item_num];
        },
        deed: () => MsgML.CreateCardTrainSkillUpReq(CARD_KIND.weapon, 0, 1),
        mark: [WND.growthLine, 'skill1.flag', linePage(2)],
    },
    'a training pill': {
        dot: [FLAG.trainCardDrug, CARD_KIND.weapon],
        // The price is the full amount of the tier, and the deed takes just as many pills in a
        // single request.
        price() {
            const { cost_type, cost_num } = TrainCardDrugMgr.Ins.getTier(weapon().ID)!;
            return [cost_type, cost_num];
        },
        deed: () => MsgQOLM.TakeCardGrowingUpPillReq(CARD_KIND.weapon, TrainCardDrugMgr.Ins.getTier(weapon().ID)!.cost_num),
        mark: [WND.growthLine, 'bt_drug.flag', linePage(2)],
    },
    'a rank pill': {
        dot: [FLAG.expUpDrug, CARD_KIND.weapon],
        price: () => [RANK_PILL, 1],
        // The pill is spent through the usual rank-up, as its fourth argument.
        deed: () => rankUp(weapon(), RANK_PILL),
    },
    'a rank’s reward': {
        dot: () => RankAchFlag.Ins.GetFlagByHtype(CARD_KIND.weapon),
        // Goals are listed under their own types, so the card's kind goes through trans2Ach before
        // the search.
        deed: () => claim(GOAL_CATEGORY.ranks, s_achieve.Ins.trans2Ach(CARD_KIND.weapon, true)),
        mark: [WND.growthLine, 'rank_ach.flag', linePage(2)],
    },
    'a weapon’s look': {
        dot: [FLAG.cardSkin, CARD_KIND.weapon],
        // The dot's key covers the looks of the weapon together. Without the item of the other
        // look, LOOK's price is left as the cause.
        prepare: p => hold(p, activation(OWNED_LOOK)[0], 0),
        price: () => activation(LOOK),
        deed: () => MsgML.CreateMerCardActivateReq(LOOK),
        mark: [WND.growthLine, 'tujian.flag', linePage(2)],
    },
    'that look’s training': {
        dot: [FLAG.trainCardSkinAvt, CARD_KIND.weapon],
        // The next star needs the first.
        price: () => [activation(LOOK)[0], 2],
        // Works on the card that the case before has activated. Both items of the price go in at
        // once, so the 2 has to match it.
        deed: () => MsgQOLM.TakeActiveCardReq(cardOf(LOOK).ID, 2),
        mark: [WND.growthLine, 'tujian.flag', linePage(2)],
    },
    'that look’s rank': {
        dot: [FLAG.cardSkin, CARD_KIND.weapon, LOOK],
        // The third part of the key narrows the weapon's dot to this look, so the other looks
        // can't keep it lit.
        price: () => rankPrice(cardOf(LOOK)),
        deed: () => rankUp(cardOf(LOOK)),
    },
    'a maid’s line': {
        dot: [FLAG.cardMaid, 1],
        // The line's dot has several causes. With pills, books and rewards out of the way, the
        // price of the rank is what lights it, and the rank-up can end it.
        prepare: p => leaveOnlyRank(p, CARD_KIND.maid),
        price: () => rankPrice(lineCard(CARD_KIND.maid)!),
        deed: () => rankUp(lineCard(CARD_KIND.maid)!),
        mark: [WND.navigation, 'flag1', () => ui.openFor(WND.navigation, NAV_PAGE.maids, 1)],
    },
    'a line of the second row': {
        dot: [FLAG.spCard, CARD_KIND.beast],
        // The same clearing as for the maid, here for the beast's line, which has a flag of
        // another kind.
        prepare: p => leaveOnlyRank(p, CARD_KIND.beast),
        price: () => rankPrice(lineCard(CARD_KIND.beast)!),
        deed: () => rankUp(lineCard(CARD_KIND.beast)!),
        mark: [WND.navigation, 'flag4', linePage(4)],
    },
    'the wedding ring': {
        dot: [FLAG.weddingRing, CARD_KIND.ring],
        // There is no ring before the package is bought, so its card has to arrive first.
        // leaveOnlyRank comes last because it reads the line's card and would throw without it.
        async prepare(p) {
            MsgQOLM.BuyMarriagePackageReq(1).send();
            await p.until(ring);
            // The ring's materials come with the same package.
            await p.wait(500);
            await leaveOnlyRank(p, CARD_KIND.ring);
        },
        price: () => rankPrice(ring()),
        deed: () => rankUp(ring()),
        mark: [WND.roleHero, 'ring_red', () => ui.openFor(WND.role)],
    },
    'the level, from 200 on': {
        dot: [FLAG.role, ROLE_DOT.level],
        // The hero is put at AUTOLEVUP_MAX, so the experience in the row of that level is the
        // price of the next one, and the deed asks for the level itself.
        prepare: p => p.command(`level ${AUTOLEVUP_MAX}`),
        price: () => [ITEM.exp, s_team.Ins.Query(AUTOLEVUP_MAX)!.exp],
        deed: () => MsgML.Creat_LEVELUP_REQ(),
        mark: [WND.roleHero, 'role_lev_red', () => ui.openFor(WND.role)],
    },
};

const PETS: Record<string, DotCase> = {
    'a pet to activate': {
        dot: [FLAG.pet, PET_DOT.activate, 3000061],
        deed: () => MsgML.CreateMerCardActivateReq(3000061),
    },
    'a pet’s extra star': {
        dot: [FLAG.pet, PET_DOT.extraStar, PET],
        // The star level is read from the card at the call, so the price fits the pet even when
        // earlier cases have raised it.
        price() {
            const { costItem, costNum } = s_card_star_cost.Ins.QueryByStar(PET, cardOf(PET).GetAttr(CARD_ATTR.starLevel))!;
            return [costItem, costNum];
        },
        deed: () => MsgVX2.SJStarUpReq(CARD_KIND.mercenary, cardOf(PET).ID),
        mark: [WND.petTraining, 'buy_flag', () => ui.openFor(WND.petHub, 1, PET)],
    },
    'a pet’s star': {
        dot: [FLAG.pet, PET_DOT.star, PET],
        // Brings the pet to its rank ceiling before the star is priced, through the second
        // argument of the command.
        prepare: p => p.command(`card ${PET} ${rankCeiling(cardOf(PET))}`),
        // Item and amount come from different tables: the item belongs to the pet's own type, the
        // amount to the pets' kind, the soul level reached and the subtype.
        price: () => [
            s_card.Ins.GetBreakCostType(PET),
            s_card_soul_cost.Ins.Query(CARD_KIND.mercenary, cardOf(PET).soulLevel, s_card.Ins.QuerySubType(PET))!.card_chip,
        ],
        deed: () => MsgML.CreateMerCardSoulRankUpReq(cardOf(PET).ID),
        mark: [WND.petHub, 'star_up.flag', () => ui.openFor(WND.petHub, 1, PET)],
    },
    'the reward for a pet’s stars': {
        dot: FLAG.petStarUpAchieve,
        // Goes through the star types one after another, finding the category in which each one's
        // goals are listed. A type without a goal falls back to category 0 and does not throw. The
        // first goal ready in the joined list is claimed.
        deed: () =>
            claimGoal(
                Object.values(PET_CARD_STAR_UP_ACHIEVE)
                    .flatMap(type => s_achieve.Ins.QuerySubList(s_achieve.Ins.QueryItemByAchieveType(type!)?.TypeID ?? 0, type))
                    .find(goal => goal.CanGet()),
            ),
    },
    'a pet’s activation items': {
        dot: FLAG.trainCardActivate,
        deed() {
            const pet = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary).find(it => TrainCardDrugMgr.Ins.canUse(TRAINING.pet, it.ID))!;
            // Asks for no more than the player holds and no more than the pet can still take: with
            // 7 items held and 5 activations left, 5 are sent.
            return MsgQOLM.TakeActiveCardReq(
                pet.ID,
                Math.min(held(activation(pet.TypeID)[0]), TrainCardDrugMgr.Ins.activationsLeft(TRAINING.pet, pet.ID)),
            );
        },
        mark: [WND.petHub, 'fairy_front.flag', () => ui.openFor(WND.petHub, 1)],
    },
    'a variant’s skill': {
        dot: [FLAG.petSkill, VARIANT_PET],
        async prepare(p) {
            // How many tries the variant look takes isn't known beforehand, so the loop stops as
            // soon as the card has it. The limit of 300 passes, 100 ms apart, keeps it to about
            // half a minute of waiting.
            for (let i = 0; i < 300 && !cardOf(VARIANT_PET).GetAttr(CARD_ATTR.variantLook); i++) {
                MsgML.AddCardVarianceNumReq(cardOf(VARIANT_PET).ID, true, 10).send();
                await p.wait(100);
            }
        },
        price() {
            const { cost_type, cost_num } = comprehensionCost(cardOf(VARIANT_PET));
            return [cost_type, cost_num];
        },
        // The request names the skill that the card has now in its first place, read after the
        // preparation above has changed the card.
        deed: () =>
            MsgCard3.BuyCardSkillLevReq(
                CARD_KIND.mercenary,
                CARD_ATTR.firstSkill,
                cardOf(VARIANT_PET).GetAttr(CARD_ATTR.firstSkill),
                cardOf(VARIANT_PET).ID,
            ),
    },
    'a pet’s equipment': {
        // The key holds the ID of the player's own card, which isn't known while the tables load,
        // so the flag is asked from a function.
        dot: () => Flag.Get(FLAG.petEquip, cardOf(PET).ID),
        deed() {
            // Best quality first, so that find below meets the best piece of each position before
            // the weaker ones.
            const spare = VQComAttrMgr.Ins.itemsIn(PKG.petEquipment).sort(
                (a, b) => s_equip.Ins.QueryQua(b.TypeID) - s_equip.Ins.QueryQua(a.TypeID),
            );
            // One entry goes out for each position, in order. A closed position gives false and
            // one without a spare piece undefined, and both become 0: a piece 91 for the first
            // position and a closed second one make 91, 0.
            return MsgVX4.operatePetEquipReq(
                cardOf(PET).ID,
                PET_EQUIP_POSITIONS.map(
                    pos => (isPetEquipPosOpen(cardOf(PET), pos) && spare.find(it => s_equip.Ins.QueryPos(it.TypeID) === pos)?.ID) || 0,
                ),
            );
        },
        mark: [WND.petTraining, 'py2.flag', () => ui.openFor(WND.petHub, 1, PET)],
    },
    'an empty box slot': {
        dot: [FLAG.petEquipBox, 0],
        deed: () => MsgVX4.SetPetEquipBoxReq(0, PET_BOX),
    },
    'a finished box': {
        dot: FLAG.petEquipBox,
        async prepare(p) {
            // This flag, asked without a slot, also covers slots that could be filled. With no
            // boxes left in the bag, an empty slot can't light it.
            for (const box of PetEquipBoxMgr.Ins.getPetEquipBoxArr()) await hold(p, box.id, 0);
            // Waits for the dot to go out before time moves on, so that its return can be put down
            // to the finished box.
            await p.until(() => !Flag.Get(FLAG.petEquipBox), 2);
            await p.command('away 600');
            // Dots that follow the clock look at it once a minute.
            await p.wait(MINUTE_MS, 1000);
        },
        deed: () => MsgVX4.GetPetEquipBoxReq(true),
        mark: [WND.petEquipmentHouse, 'rb1.flag'],
    },
    'the challenge’s formation': {
        dot: [FLAG.petForm, FORM_TYPE.petChallenge],
        // The deed reads the formation's data and asserts that it is there, so it has to be asked
        // for beforehand.
        prepare: () => MsgVX.AskGmPvpFormation(FORM_TYPE.petChallenge).send(),
        deed() {
            // Sends as many pets as there are places. With fewer pets than places, slice gives
            // them all.
            const places = GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.petChallenge)!.getMaxPetNum(),
                pets = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary).slice(0, places);
            VQTrupFormationMgr.Ins.savePets(
                FORM_TYPE.petChallenge,
                pets.map(it => it.ID),
            );
        },
    },
    'the pet call': {
        dot: [FLAG.petCall, 1],
        price: () => firstPrice(nextCall()),
        deed: () => buy(nextCall()),
        mark: [WND.petAwakening, 'bt1.flag'],
    },
    'the park': {
        dot: [FLAG.lotrTreasure, 10],
        price: () => [LOTTERY_TREASURE_COST_ITEM, 10],
        deed: () => MsgVX.AskGeneralLottery(PET_PARK_LOTTERY, 10, false),
    },
    'the park’s free draw': { dot: FLAG.lotrTreasure, deed: () => MsgVX.AskGeneralLottery(PET_PARK_LOTTERY, 1, false) },
    'the pet card': {
        dot: () => PetCardFlag.Ins.GetOutFlag(),
        // Lets the card run out a day from now: with a clock of 1000 seconds the end is 87400.
        prepare: p => p.command(`attr ${ATTR.petCardEnd} ${SerTimeMgr.Ins.NowRelSec + 86400}`),
        // Marks the day's share as taken by setting the attribute, with no request for the reward.
        deed: p => p.command(`attr ${ATTR.petCardTaken} 1`),
    },
    'the light pets’ gift': {
        dot: [FLAG.lightPetAwake, LIGHT_PET_DOT.dayGift],
        async prepare(p) {
            // Gives the account the pets that aren't on sale as light pets, one command after
            // another, and leaves those on sale unowned.
            const onSale = lightPets().map(pet => pet.typeId);
            for (const { id } of cardRowsOf(CARD_KIND.mercenary)) if (!onSale.includes(id)) await p.command(`card ${id}`);
        },
        // A look at the window is the whole deed; `void` drops what OpenWindow returns, so the
        // deed has no request to hand back.
        deed: () => void UIMgr.Ins.OpenWindow(WND.lightPetDailyGift),
        mark: [WND.lightPetAwakening, 'day_gift_btn.flag'],
    },
    'a light pet': {
        dot: [FLAG.lightPetAwake, LIGHT_PET_DOT.awaken],
        async prepare(p) {
            // A light pet may cost several items at once, more than a single price can say, so the
            // preparation holds them all.
            for (const cost of goods(SHOP.lightPets)[0].getValidBuyCost()) await hold(p, cost.costItem, cost.costNum);
        },
        deed: () => buy(goods(SHOP.lightPets)[0]),
    },
};

function nextCall(): s_shop_item {
    // The player's place in the first call gives the order's row, and the row's goodId the good in
    // the shop. Price and deed go through here, so both move on together after a purchase. With no
    // order left, or before the shop is known, this throws.
    return VQShopMgr.Ins.GetShopByType(SHOP.petCall)!.GetShopItemEx(s_pet_call.Ins.getOrderItem(1, PetCallMgr.Ins.getOrder(1))!.goodId)!;
}

const CITY: Record<string, DotCase> = {
    'a recipe': {
        dot: [FLAG.compose, COMPOSE_TAB.soulItems],
        // Table rows don't tell how many can be made, so each is wrapped to ask for
        // max_compose_num. The first recipe with an amount other than zero is made once.
        deed: () =>
            MsgH5.CreateItemCreateReq(
                s_item_create.Ins.QueryByType(COMPOSE_TAB.soulItems)!
                    .map(row => new s_item_create_item(row))
                    .find(it => it.max_compose_num)!.id,
                1,
            ),
        mark: [WND.compose, 'f1', () => ui.openFor(WND.compose, COMPOSE_TAB.items)],
    },
    'pieces to smelt': {
        dot: [FLAG.equip, BAG_DOT.smelt],
        prepare: p => p.command(`item ${OLD_SWORD} 40`),
        // Brings the forty swords down to one, in place of a request to smelt them.
        deed: p => hold(p, OLD_SWORD, 1),
    },
    'a look’s spare item': {
        dot: [FLAG.skinSplit, SPLIT_DOT.looks],
        // Once the player owns the look, the item that activates it has no further use and counts
        // as spare.
        prepare: p => p.command(`card ${LOOK}`),
        deed: () => MsgML2.AskSkinSplit(Infinity, VQComAttrMgr.Ins.GetSmeltSkin()),
    },
    'jewels to compose': {
        dot: FLAG.newJewelCompose,
        // A recipe is found by the jewel it makes, the next type after the one held: jewel 5001
        // asks for the recipe of 5002. The highest jewel has no such recipe, which the optional
        // access skips.
        deed: () =>
            MsgH5.CreateItemCreateReq(
                NewJewelMgr.Ins.inBag()
                    .map(it => s_item_create.Ins.Query(it.TypeID + 1))
                    .find(it => it?.max_compose_num)!.id,
                1,
            ),
        mark: [WND.equipmentWorkshop, 'f2'],
    },
    ...Object.fromEntries(
        (
            [
                [FLAG.bagPackageItem, PKG.giftPackages, 'package.flag'],
                [FLAG.bagCommonItem, PKG.general, 'Item.flag'],
            ] as const
        ).map(([dot, pkg, path]): [string, DotCase] => [
            `the bag’s tab ${pkg}`,
            {
                dot,
                deed() {
                    // Takes an item that has an effect and that can either be used at a cost or
                    // activate a card, so the request can't pick one that would leave the dot as
                    // it was.
                    const item = VQComAttrMgr.Ins.itemsIn(pkg).find(
                        it => it.IsEffect() && (s_item_use_cost.Ins.Query(it.TypeID) || s_card.Ins.canUseActCard(it.TypeID)),
                    )!;
                    // Items with a row of use costs are used up as a whole stack, so 12 of them go
                    // at once; a card's item is used singly.
                    return MsgCard2.CreateUSEITEM_REQ(item.TypeID, s_item_use_cost.Ins.Query(item.TypeID) ? item.Num : 1);
                },
                mark: [WND.bag, path],
            },
        ]),
    ),
    'an exchange of relics': {
        dot: FLAG.godRelic,
        price: () => [GodRelicMgr.Ins.curItem!.cost_type, GodRelicMgr.Ins.curItem!.cost_num],
        deed: () => MsgVX3.CircleBossAwardReq(false),
    },
    'the god king’s altar': {
        dot: [FLAG.godKingAltar, KING_ALTAR_DOT.call],
        // The amount is that of ten draws, and the deed sends GOD_KING_CALL_DRAWS; the order is
        // read anew for both.
        price: () => [GodKingAltarMgr.Ins.order.cost_item, GodKingAltarMgr.Ins.order.ten_cost_num],
        deed: () => MsgVX.AskGMLottery(LOTTERY_GOD_KING, GodKingAltarMgr.Ins.order.lottery_level, GOD_KING_CALL_DRAWS),
    },
    'the points of the boxes': {
        dot: [FLAG.lotteryBox, 2],
        price: () => firstPrice(boxGood()),
        deed: () => buy(boxGood()),
    },
    'chips to split': {
        dot: [FLAG.skinSplit, SPLIT_DOT.chips],
        // Sends one request per stack, for its full amount. forEach returns nothing, so the
        // requests have to be sent here and can't be handed back as in other cases.
        deed: () => VQComAttrMgr.Ins.GetGMChip().forEach(uid => MsgVX.AskItemSplit(uid, VQComAttrMgr.Ins.QueryItem(uid)!.Num).send()),
    },
    'a seal stone': {
        dot: () => VQSealAwardFlag.Ins.TenFlag,
        price: () => [ITEM.sealStone, GetSealCost(10)],
        // Takes the stones away and makes no seal: the dot rests on having enough for ten.
        deed: p => hold(p, ITEM.sealStone, 0),
    },
    'the equipment copy’s shop': {
        dot: FLAG.equipCopy,
        async prepare(p) {
            // First takes away whatever the shop accepts, then gives exactly the price of its
            // first good. The purchase spends all of it, so no other good is left within reach to
            // keep the dot lit.
            for (const item of VQShopMgr.Ins.getCostItems(SHOP.equipmentCopy)) await hold(p, item, 0);
            await hold(p, ...firstPrice(goods(SHOP.equipmentCopy)[0]));
        },
        deed: () => buy(goods(SHOP.equipmentCopy)[0]),
        mark: [WND.equipmentCopyShop, 'flag'],
    },
    'the artifact shop': {
        dot: FLAG.shop,
        // Uses the shop's resets while there are some, then turns to the sale of soul coins, so
        // repeated calls work through both.
        deed: () => (shopResetsLeft(SHOP.artifacts) ? MsgShop.AskShopReset(SHOP.artifacts) : MsgCard2.CreateSacrifice(SOUL_COIN_SALE)),
    },
    'a free package': {
        dot: [FLAG.freeBuy, FREE_KIND.afterTime],
        // Picks the first package on show that can be taken without paying; the assertion rests on
        // the dot being lit for one.
        deed: () =>
            MsgQOLM.createFreeBuyReq(VQFreeBuyMgr.Ins.getShowItems(FREE_KIND.afterTime).find(id => VQFreeBuyMgr.Ins.ZeroCanBuy(id))!),
        mark: [WND.zeroPricePackages, 'flag1'],
    },
    'the gift money’s exchange': { dot: FLAG.oneClick, deed: () => void ui.openFor(WND.giftMoneyExchange) },
    'goods to auction': {
        dot: () => AuctionFlag.Ins.hasSellNotice,
        prepare: p => p.command('item 61001001'),
        deed: () => void UIMgr.Ins.OpenWindow(WND.auctionSell),
    },
    'the card for life': {
        // Two flags stand for the card, and either of them is enough to light this dot.
        dot: () => anyDotLit([FLAG.vipLifelong, FLAG.sVipLifelong]),
        deed: () => claimGoal(s_achieve.Ins.QueryItemByAchieveType(LIFELONG_GIFTS[SUPER_DAILY_GIFT_VIP_LEV])),
    },
    'the level funds': {
        dot: () => levelFundEntry().lit!(),
        async deed(p) {
            // The gift beside the funds is claimed first, since looking at a fund wouldn't take
            // it.
            claimGoal(s_achieve.Ins.QueryItemByAchieveType(GOAL.levelFundGift), { bag: false });
            // A hub that is still open is closed, so that openFor below opens it afresh, on the
            // fund whose own flag is lit.
            if (p.isShown(WND.fundHub)) await p.close(WND.fundHub);
            ui.openFor(
                WND.fundHub,
                BsnsSerInfoMgr.Ins.levFundTypes.find(type => BsnsSerInfoMgr.Ins.GetFlag(type)),
            );
        },
    },
    'the bosses of a new server': {
        dot: () => BsnsSerInfoMgr.Ins.GetFlag(ACTIVITY.openingBoss),
        // Opening the event's page is the deed; nothing is claimed there.
        deed: () => ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ACTIVITY.openingBoss),
    },
    ...Object.fromEntries(
        (
            [
                ['lamps', () => Flag.Get(FLAG.cycleLight), WND.rechargeCycle, GOAL.rechargeCycleGift],
                ['limited packages', () => Flag.Get(FLAG.limitAct), WND.limitedPackages, GOAL.limitedPackagesGift],
                ['investment fund', () => isEntryLit(investFundEntry()), WND.investmentFund, GOAL.investmentFundGift],
            ] as const
        ).map(([offer, dot, wnd, gift]): [string, DotCase] => [
            `the day’s gift beside the ${offer}`,
            {
                dot,
                // A look alone doesn't end the dot.
                async prepare(p) {
                    // Gets the look over with beforehand and gives it a second to take effect, so
                    // that what still lights the dot is the gift.
                    UIMgr.Ins.OpenWindow(wnd);
                    await p.wait(1000);
                },
                deed: () => claimGoal(s_achieve.Ins.QueryItemByAchieveType(gift), { bag: false }),
            },
        ]),
    ),
    'a goal of the climb, also when the run is over': {
        dot: [FLAG.activity, CLIMB_GOALS[0]],
        // Fills the first goal of the category, which the deed then finds through claim.
        prepare: p => reach(p, s_achieve.Ins.QuerySubList(CLIMB_GOALS[0])[0]),
        deed: () => claim(CLIMB_GOALS[0]),
    },
    'a goal of the treasure draw': {
        dot: [FLAG.activity, GOAL_CATEGORY.treasureDraws],
        prepare: p => reach(p, s_achieve.Ins.QuerySubList(GOAL_CATEGORY.treasureDraws)[0]),
        deed: () => claim(GOAL_CATEGORY.treasureDraws),
        mark: [WND.mainCity, 'btn_xlqy.flag'],
    },
    'the sign-in': { dot: FLAG.actSign, deed: () => MsgML.CreateGetSign(SIGN_IN_SLOTS.find(slot => ActSignMgr.Ins.CanGet(slot))!) },
    'the notice against fraud': {
        dot: FLAG.preventFraud,
        prepare: p => p.command(`achieve ${GOAL.fraudNotice} 1`),
        deed: () => claimGoal(s_achieve.Ins.QueryItemByAchieveType(GOAL.fraudNotice)),
    },
    'a level page': {
        dot: [FLAG.taskLev, 1],
        deed() {
            // Tasks come before the chapter: while one can be claimed it is, and once none is left
            // the chapter's own reward is asked for. Repeated calls so empty the page.
            const task = s_task.Ins.QueryByChapater(TASK_TYPE.biography, 1).find(
                it => TaskMgr.Ins.getTaskState(it.id) === TASK_STATE.claimable,
            );
            return task ? TaskMgr.Ins.reqGet(task) : MsgML2.GetTaskChapterReward(TASK_TYPE.biography, 1);
        },
    },
    ...Object.fromEntries(
        [RING.monsters, RING.teamCopies].map((ring): [string, DotCase] => [
            `ring ${ring}`,
            {
                dot: [FLAG.achAct, ring],
                // For the monsters' ring the comparison gives false and nothing is prepared; the
                // team copies first get the progress of their first task.
                prepare: p => ring === RING.teamCopies && reach(p, dailyTasksOf(ring)[0]),
                // A goal that is ready is claimed. If claim finds none, `||` goes on to the
                // request that does the ring's first task at once.
                deed: () => claim(ring) || MsgML.createRingTaskOnce(dailyTasksOf(ring)[0].AchieveType),
                mark: [WND.dailyActivity, `rbt${ring}.flag`],
            },
        ]),
    ),
    'the day’s chests': {
        dot: [FLAG.achAct, CHEST_DOT],
        // Brings the first chest to its threshold, and the deed asks for the award of that same
        // chest.
        prepare: p => reach(p, dailyChests()[0]),
        deed: () => MsgAchieve2.QueryDailyAward(dailyChests()[0].AchieveType),
        mark: [WND.dailyActivity, 'award_flag'],
    },
    'the liveness level': {
        dot: [FLAG.activeSys, LIVENESS.daily, LIVENESS_DOT.levelUp],
        // Claiming the day's tasks is what feeds the liveness level. The arrow passes the task
        // alone, as forEach would otherwise hand the index to claimGoal in the place of its
        // options.
        prepare: () => dailyTasksOf(DAILY_CATEGORY.tasks).forEach(task => claimGoal(task)),
        deed: () => MsgML.createActEqpLevUp(LIVENESS.daily),
        mark: [WND.dailyActivity, 'track.flag'],
    },
    'a loop’s goal': {
        dot: [FLAG.loopAchieve, LOOP_KIND.goals],
        prepare(p) {
            // Group and order tell which part of the loop is running now. They lead to its
            // achievement type, and only a goal of that type belongs to the present turn.
            const { group, order } = LoopAchieveMgr.Ins.getValidInfo(LOOP_KIND.goals)!;
            return reach(
                p,
                s_achieve.Ins.QuerySubList(
                    DAILY_CATEGORY.loops,
                    s_loop_achieve.Ins.queryItem(LOOP_KIND.goals, group, order)!.achieveType,
                )[0],
            );
        },
        deed: () => claim(DAILY_CATEGORY.loops),
        mark: [WND.activityPanel, 'activity2.flag'],
    },
    'invited friends': {
        dot: FLAG.share,
        prepare: p => p.command('invite 2'),
        deed() {
            // Looks through the tasks of every invitation kind for one that is ready. With none
            // left, the deed turns to the goals for invited friends, so both sorts of reward go
            // out through repeated calls.
            const task = Object.values(INVITE_TASK)
                .flatMap(kind => s_invite_task.Ins.QueryByType(kind))
                .find(it => it.CanGet());
            return task ? MsgVX3.RecvInviteTaskAwardReq(task.type, task.phase) : claim(SHARE_CATEGORY.invited);
        },
    },
    'a treasure map': {
        dot: [FLAG.treasureTask, 2],
        price: () => [ITEM.treasureMap, 1],
        // Holding the map is the cause, so the deed takes it away and starts no hunt.
        deed: p => hold(p, ITEM.treasureMap, 0),
    },
    'the stage’s boss': {
        dot: () => BossFightFlag.Ins.Clear,
        // Puts the wins far up, to 99, and the deed sets them back to 0, so no boss has to be
        // fought.
        prepare: p => p.command(`attr ${ATTR.winsTowardBoss} 99`),
        deed: p => p.command(`attr ${ATTR.winsTowardBoss} 0`),
    },
    'the server war’s shop': {
        dot: FLAG.swShop,
        async prepare(p) {
            // The shop is asked for on the first day of the war, and its goods come with the
            // reply. The wait ends when the first good is there, which the price and the deed read
            // unchecked.
            await toDay(p, BsnsSerInfoMgr.Ins.firstWarDay);
            MsgShop.CreateShopReq(SHOP.serverWarStars).send();
            await p.until(() => goods(SHOP.serverWarStars)[0]);
        },
        price: () => firstPrice(goods(SHOP.serverWarStars)[0]),
        deed: () => buy(goods(SHOP.serverWarStars)[0]),
    },
};

/**
 * Gives each table a way of its own, so the four groups of cases stay apart. `satisfies` checks
 * the object against Plays and keeps its own narrower type.
 */
export default {
    ways: {
        'each dot of the god mercenaries comes with its cause and goes with its deed': followDots(GODS),
        'each dot of the hero comes with its cause and goes with its deed': followDots(HERO),
        'each dot of the pets comes with its cause and goes with its deed': followDots(PETS),
        'each dot of bag, shops and tasks comes with its cause and goes with its deed': followDots(CITY),
    },
} satisfies Plays;
