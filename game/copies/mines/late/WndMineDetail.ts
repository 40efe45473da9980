import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    CARD_KIND,
    CHOICE,
    clockText,
    PRICE_LIST,
    s_card,
    EVT_MINES,
    EVT_OTHER_FORMATION,
    EVT_PK_FORMATION,
    EVT_SKIN_SKILLS,
    EVT_TROOP_PARAMS,
    GMPkFormationMgr,
    ITEM,
    MainCommon,
    MAX_BATTLE_POS,
    MINE_AREA_BUFF,
    MINE_BG_IMG_RES,
    MINE_BLOCK_CD_PRICE_MINUTE,
    MINE_BUY_MAX,
    MINE_EXPEL_CD_PRICE_MINUTE,
    MINE_EXPEL_PERCENT,
    MINE_OCCUPY_CD_PRICE_MINUTE,
    MINE_ROB_ITEM_MINUTE,
    MINE_ROB_MAX,
    MINE_ROB_PROTECT_MINUTE,
    MINUTE_MS,
    partN,
    s_map,
    s_sacrifice_price,
    setSkinSkill,
    SKIN_SKILL_NUM,
    TROOP,
    ui,
    VQTrupFormationMgr,
    WND,
    WndBase,
    WndSweepConfirm,
    type ChoiceId,
} from '#game';
import {
    formationDot,
    getMineBattleTypeStr,
    MINE_ACT_TYPE,
    MINE_FORMATIONS,
    MineMgr,
    MsgVX3,
    MsgVX4,
    s_mine_battle,
    TROOP_OVERVIEW,
    type MineBattleInfo,
    type s_mine_battle_item,
} from '#late';
import type { MineDetailSkin, MineTeamSkin } from '#types';
import { TEXT } from '#texts';

const { occupy, rob, expel, block, mining } = MINE_ACT_TYPE;
const CURRENCY = ITEM.premiumMoney;
const GROUPS = { [occupy]: 'zl_G', [rob]: 'qd_G', [expel]: 'qx_G', [block]: 'fs_G', [mining]: 'jssq_G' } as const;
const BUY_QUESTION = { key: CHOICE.buyMineHour, text: TEXT.askBuyMineHour };

const mines = () => MineMgr.Ins;
const perStartedMinute = (seconds: number, price: number) => Math.ceil(seconds / 60) * price;
const priceOf = (kind: number, done: number) => s_sacrifice_price.Ins.QueryPrice(kind, done);

/** Each fight's question and price. A robbery is paid with the fight; the others pay for the end of a cool-down, and then begin. */
const FIGHTS: Readonly<Record<number, { key: ChoiceId; text: number; price: () => number; endsWait?: boolean }>> = {
    [rob]: { key: CHOICE.robMine, text: TEXT.askPayMineRobbery, price: () => priceOf(PRICE_LIST.mineRobbery, mines().getRobTimes()) },
    [expel]: {
        key: CHOICE.expelFromMine,
        text: TEXT.askPayMineExpulsion,
        price: () => perStartedMinute(mines().getExpelCD(), MINE_EXPEL_CD_PRICE_MINUTE),
        endsWait: true,
    },
    [occupy]: {
        key: CHOICE.occupyMine,
        text: TEXT.askPayMineOccupation,
        price: () => perStartedMinute(mines().getOccupyCD(), MINE_OCCUPY_CD_PRICE_MINUTE),
        endsWait: true,
    },
    [block]: {
        key: CHOICE.blockMine,
        text: TEXT.askPayMineBlock,
        price: () => perStartedMinute(mines().getBlockadeCD(), MINE_BLOCK_CD_PRICE_MINUTE),
        endsWait: true,
    },
};

/** One mine: its holder or guard, and what the player has come to do there. */
export class WndMineDetail extends WndBase<MineDetailSkin> {
    static get Ins(): WndMineDetail {
        return Ins(WndMineDetail);
    }
    static wnd = { id: WND.mineDetail, skin: 'MineDetailSkin', need_black: true };

    private mineID = 0;
    /** One of `MINE_ACT_TYPE`; 0 leaves it to the window. */
    private actType = 0;

    openFor(mine: number, action: number): void {
        this.mineID = mine;
        this.actType = action;
        UIMgr.Ins.OpenWindow(WND.mineDetail);
    }

    private get row(): s_mine_battle_item | undefined {
        return s_mine_battle.Ins.Query(this.mineID);
    }
    /** The record of the mine; nothing for a free one. */
    private get mine(): MineBattleInfo | undefined {
        return mines().getMineInfo(this.mineID);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_btl', () => this.fight(rob));
        this.AddClickCTEvt('bt_qx', () => this.fight(expel));
        this.AddClickCTEvt('fs_qx', () => this.fight(block));
        this.AddClickCTEvt('bt_zl', () => this.fight(occupy));
        this.AddClickCTEvt('bt_js', this.onBuy);
        this.AddEvt('bt_sq', () => MsgVX4.askMineBattleGetItemReq().send());
        this.AddEvt('wdzr', this.openTeams);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_MINES, this.OnUpdateUI);
        this.listen(Observer, EVT_MINES, () => this.checkToAskTarget(false));
        for (const event of [EVT_OTHER_FORMATION, EVT_SKIN_SKILLS, EVT_PK_FORMATION, EVT_TROOP_PARAMS])
            this.listen(Observer, event, this.updEnemyInfo);
        this.bindDot(this.curSkin?.wdzr_flag, ...formationDot(...MINE_FORMATIONS));
        this.every(500, this.OnTimer);
        this.every(MINUTE_MS, this.askScore);
        this.askScore();
        this.checkToAskTarget(true);
    }

    /** Scores grow by the minute, and the server tells them only when asked. */
    private askScore(): void {
        if (this.mine?.isMyMine) MsgVX4.askMineUserDailyScoreReq().send();
        else if (this.mine) MsgVX4.askMineBattleInfoListReq(this.mine.area).send();
    }

    /** Asks for the holder's teams, which may have changed since. */
    private checkToAskTarget(force: boolean): void {
        const { mine } = this;
        if (!mine?.idOwner || mine.isMyMine || (!force && mines().getOtherPosInfo(mine.idOwner))) return;
        for (const type of MINE_FORMATIONS)
            this.askOnce(() => MsgVX3.QueryOtherExtraFormationReq(mine.idOwner, type).send(), `${mine.idOwner} ${type}`);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { mine } = this;
        if (!mine) this.actType = occupy;
        else if (mine.isMyMine) this.actType = mining;
        else if (mine.isFamilyMine || this.actType === mining || !this.actType) this.actType = occupy;
        this.updAct();
        this.updEnemyInfo();
        this.updMineInfo();
        this.updMineItem();
        this.OnTimer();
    }

    private updAct(): void {
        const { curSkin: skin, row, actType } = this;
        if (!skin) return;
        for (const [type, name] of Object.entries(GROUPS)) ui.ShowCtrl(skin[name], +type === actType);
        if (!row) return;
        skin.frame.title = actType === mining ? ui.text(TEXT.ownMine) : getMineBattleTypeStr(actType);
        if (actType === rob) {
            const price = FIGHTS[rob].price();
            ui.SetImgEx(skin.qdcg_item, ITEM.mineCurrency);
            ui.SetText(skin.qdcg_item_num, row.item_num * MINE_ROB_ITEM_MINUTE);
            ui.ShowCtrl(skin.qd_item_G, price !== 0);
            ui.SetImgEx(skin.qd_item, CURRENCY);
            ui.SetText(skin.qd_item_num, price);
        } else if (actType === expel) ui.SetImgEx(skin.qd_item2, ITEM.mineCurrency);
        else if (actType === mining) this.updMining();
    }

    private updMining(): void {
        const skin = this.curSkin!,
            isLeft = mines().getBuyTimes() < MINE_BUY_MAX,
            price = priceOf(PRICE_LIST.mineHour, mines().getBuyTimes());
        for (const part of [skin.js_item, skin.js_item_num]) ui.showInLayout(part, isLeft && price > 0);
        ui.SetImgEx(skin.js_item, CURRENCY);
        ui.SetText(skin.js_item_num, price);
        ui.ShowCtrl(skin.js_flag, isLeft && !price);
        ui.showInLayout(skin.free, !isLeft || !price);
        ui.SetStr(skin.free, price ? TEXT.mineActionsUsedToday : TEXT.freeThisTime);
        ui.toggleAbleShow(skin.bt_js, isLeft, TEXT.mineActionsUsedToday);
        ui.SetImgEx(skin.sq_item, ITEM.mineCurrency);
    }

    private updMineInfo(): void {
        const { curSkin: skin, mine, row } = this;
        if (!skin || !row) return;
        ui.ShowCtrl(skin.owner, !!mine);
        ui.ShowCtrl(skin.empty, !mine);
        ui.ShowCtrl(skin.time_g, !!mine);
        if (!mine) return ui.SetText(skin.boss_name0, s_map.Ins.QueryBossName(row.mapID));
        MainCommon.SetRoleIcon(skin.role, mine.u32LookFace, mine.idOwner);
        ui.SetText(skin.u_name, mine.OwnerName);
        ui.SetText(skin.gh_name, mine.GuildName);
        ui.SetText(skin.power, mine.BattlePower);
        ui.SetText(skin.jf_buff, MINE_AREA_BUFF[mines().getAreaFamilyNumberByGuildID(mine.area, mine.idGuild)] ?? '');
        ui.SetText(skin.d_jg, mine.i32DailyScore);
    }

    private updMineItem(): void {
        const { curSkin: skin, row } = this;
        if (!skin || !row) return;
        ui.SetText(skin.k_name, row.name);
        ui.SetStr(skin.item_num1, TEXT.mineYieldPerMinute, row.item_num);
        ui.SetImgEx(skin.item1, ITEM.mineCurrency);
        ui.SetStr(skin.item_num2, TEXT.mineYieldPerMinute, row.score);
        ui.SetImgEx(skin.item2, ITEM.mineScore);
        ui.SetImg(skin.bg, MINE_BG_IMG_RES[row.quality]);
    }

    private OnTimer(): void {
        const { curSkin: skin, mine } = this,
            blocked = mines().getBlockadeTime(),
            isBlocked = blocked > 0;
        if (!skin || !this.row) return;
        const showWait = (group: 'g_qx_left_time' | 'g_zl_left_time' | 'g_fs_left_time', left: number) => {
            ui.ShowCtrl(skin[group], left > 0);
            ui.SetText(skin[group.slice(2) as 'qx_left_time'], clockText(left));
        };
        showWait('g_qx_left_time', mines().getExpelCD());
        showWait('g_zl_left_time', isBlocked ? blocked : mines().getOccupyCD());
        showWait('g_fs_left_time', mines().getBlockadeCD());
        ui.toggleAbleShow(skin.bt_zl, !isBlocked, TEXT.blockedFromMines);
        ui.showInLayout(skin.zl_lable, !isBlocked);
        ui.showInLayout(skin.fs_lable, isBlocked);
        if (!mine) return;
        const hasRobs = mines().getRobTimes() < MINE_ROB_MAX,
            canRob = hasRobs && Math.floor(mine.miningTime / 60) > MINE_ROB_PROTECT_MINUTE,
            why = hasRobs ? TEXT.mineTooFreshToRob : TEXT.noMineRobberiesLeft;
        ui.SetText(skin.left_time, clockText(mine.miningTime));
        ui.ShowCtrl(skin.qdcg_G, canRob);
        ui.ShowCtrl(skin.kstime_G, !canRob);
        ui.SetStr(skin.kstime, why);
        ui.toggleAbleShow(skin.bt_btl, canRob, why);
        ui.SetText(skin.sq_item_num, Math.max(0, mine.predictIncome));
        ui.toggleAbleShow(skin.bt_sq, mine.miningCD <= 0, TEXT.mineYieldNeedsHour);
        ui.ShowCtrl(skin.sq_flag, mine.miningCD <= 0);
        ui.SetText(skin.qd_item_num2, Math.ceil(mine.predictIncome * MINE_EXPEL_PERCENT));
    }

    /** The holder's three teams, or the boss that guards a free mine. */
    private updEnemyInfo(): void {
        const { curSkin: skin, mine, row } = this;
        if (!skin) return;
        ui.ShowCtrl(skin.G1, !!mine);
        ui.ShowCtrl(skin.G2, !mine);
        const map = s_map.Ins.Query(row?.mapID ?? 0);
        if (!mine && map) {
            ui.SetText(skin.boss_name, map.BossName);
            MainCommon.SetBossBody(skin.boss_body, map.boss_show_id);
        }
        if (!mine) return;
        const troop = VQTrupFormationMgr.Ins.getParamInfo(TROOP.mine),
            others = mines().getOtherPosInfo(mine.idOwner);
        MINE_FORMATIONS.forEach((type, i) => {
            const part = partN(skin, 'team', i + 1)!;
            ui.SetText(part.num, i + 1);
            if (mine.isMyMine) {
                const own = troop?.OrderMap[i + 1] ?? type,
                    formation = GMPkFormationMgr.Ins.getGloryData(own);
                showTeam(part, formation?.cardTypeArr, formation?.skillArr, !!troop?.HiddenInfoMap[own]);
            } else showTeam(part, others?.[i]?.formation.cardTypeArr, others?.[i]?.skills, !!others?.[i]?.isHiden, mine);
        });
    }

    private openTeams(): void {
        ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.mine);
    }

    private onBuy(): void {
        // The price rises with each purchase, and the last one may still await its answer.
        const price = () => priceOf(PRICE_LIST.mineHour, mines().getBuyTimes());
        this.askToPay(BUY_QUESTION, price, () => MsgVX4.askMineBattleBuyAwardReq().send());
    }

    private fight(battleType: number): void {
        const { mine, mineID } = this,
            { price, endsWait, ...question } = FIGHTS[battleType];
        if (!mine && battleType !== occupy) return;
        if (!mines().checkPosSet()) {
            ui.refuse(TEXT.trialTeamsNeedGods);
            return this.openTeams();
        }
        if (!BattleMgr.Ins.canReqActivityBattle(true)) return;
        // The rest of a wait gets cheaper while the question stands, which needs no new question.
        const most = price();
        this.askToPay(
            question,
            () => most,
            isPaid => {
                // While the question stood, somebody else may have moved in.
                if (this.mine?.idOwner !== mine?.idOwner) ui.refuse(TEXT.stateChanged);
                else if (isPaid && endsWait) mines().sendCleanCD(mineID, battleType);
                else mines().sendBattle(mineID, battleType);
            },
        );
    }

    /** What costs nothing is done at once. */
    private askToPay({ key, text }: { key: ChoiceId; text: number }, price: () => number, act: (isPaid: boolean) => void): void {
        if (price() <= 0) return act(false);
        const pay = () => MainCommon.requireItems(CURRENCY, price()) && act(true);
        WndSweepConfirm.Ins.askOrAct(() => (price() > 0 ? ui.text(text, price()) : ''), key, pay, false);
    }
}

/** @param cards types by position @param holder whose team it is, if not the player's */
function showTeam(
    part: MineTeamSkin,
    cards: readonly number[] = [],
    skills: readonly number[] = [],
    isHidden: boolean,
    holder?: MineBattleInfo,
): void {
    for (let pos = 1; pos <= MAX_BATTLE_POS; pos++) {
        const slot = partN(part, 'Mercenary', pos)!;
        const type = isHidden ? 0 : (cards[pos - 1] ?? 0);
        MainCommon.showCardIcon(slot, type);
        if (holder && s_card.Ins.Query(type)?.mainType === CARD_KIND.hero)
            MainCommon.SetRoleIcon(slot.icon, holder.u32LookFace, holder.idOwner);
        ui.ShowCtrl(slot.unshow, isHidden);
    }
    for (let n = 1; n <= SKIN_SKILL_NUM; n++) {
        const slot = partN(part, 'show_skill_', n)!;
        setSkinSkill(slot, null, isHidden ? 0 : skills[n - 1]);
        // Nothing can be chosen here, and texts would be too small.
        for (const mark of [slot.empty, slot.skillname, slot.skilllev]) ui.ShowCtrl(mark, false);
    }
}
