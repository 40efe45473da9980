import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    CHIP_PK_CFG,
    clockText,
    DEPTH,
    EVT_ACTIVITY_MAPS,
    EVT_CHIP_PK,
    EVT_CHIP_PK_LOG,
    EVT_CROSS_USER_DETAILS,
    EVT_PK_FORMATION,
    FLAG,
    Flag,
    FORM_TYPE,
    FormatArray,
    GMPkFormationMgr,
    GodMerMgr,
    ITEM,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    ownName,
    partN,
    s_activity_instance,
    s_battle_skip,
    s_card,
    s_chip_battle,
    s_item_type,
    SerTimeMgr,
    SKIP_OPEN_LEV_BATTLE_FRAGMEMENTS,
    SkinSkillMgr,
    SYSTEM,
    timeLeftText,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import {
    CHIP_DOT,
    CHIP_LOG,
    ChipPKMgr,
    formationDot,
    getFightDesc,
    getResultDesc,
    KFBattleMgr,
    s_chip_battle_award,
    setGloryFormationBase,
    WndSingleBattlePosBase,
    type ChipPKAtkLogInfo,
    type ChipPKDefLogInfo,
    type ServerWarTarget,
} from '#late';
import type {
    AvatarSkin,
    ChipAttackRowSkin,
    ChipChoiceRowSkin,
    ChipChoiceSkin,
    ChipDefenceRowSkin,
    ChipDuelSkin,
    ChipLogSkin,
    ChipPeekSkin,
    PetChallengeFormationSkin,
} from '#types';
import { TEXT } from '#texts';

const DIFFICULTIES = [1, 2, 3];
const CELLS = 3;
const TICK_MS = 1000;

const mgr = () => ChipPKMgr.Ins;
const rival = (): ServerWarTarget | undefined => KFBattleMgr.Ins.GetUserDetailInfo(mgr().pkInfo.matchedUID);
const askRival = () => mgr().hasMatched() && KFBattleMgr.Ins.checkUserDetailInfo(mgr().pkInfo.matchedUID);

function showOwnAvatar(slot: AvatarSkin | undefined): void {
    MainCommon.showCommonRoleAvatar(slot, ownAttr(ATTR.look), GodMerMgr.Ins.GetJobSkillQua(), ownAttr(ATTR.id));
}

function showRivalAvatar(slot: AvatarSkin | undefined, it: ServerWarTarget | undefined): void {
    MainCommon.showCommonRoleAvatar(slot, it?.u32LookFace, it?.jobQuality, it?.idRole);
}

/** The chip that the player fights for, and his rival. */
export class WndChipPKMain extends WndBase<ChipDuelSkin> {
    static get Ins(): WndChipPKMain {
        return Ins(WndChipPKMain);
    }
    static wnd = { id: WND.chipDuel, skin: 'ChipDuelSkin', zVal: DEPTH.chipDuel, need_black: true };

    /** The search's show runs, whatever the server has answered by then. */
    private _isSeeking = false;

    openFor(): void {
        if (MainCommon.requireSystem(SYSTEM.chipPk)) UIMgr.Ins.OpenWindow(WND.chipDuel);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('item', e => (mgr().selectedCardType ? MainCommon.ShowItemTip(e) : this.onReselect()));
        this.AddEvt('change', this.onReselect);
        this.AddEvt('onekey', () => mgr().reqOneKey());
        this.AddEvt('qiangduo', this.onFight);
        this.AddEvt('my_buzhen1', () => ui.openFor(WND.chipDuelFormation));
        this.AddEvt('reflash', this.onRefresh);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.chipDuelRulesTitle, TEXT.chipDuelRules));
        this.AddEvt('pk_log_btn', () => ui.openFor(WND.chipDuelLog));
        this.AddEvtObj(this.curSkin?.duijue, () => (this.isSeeking = false), this, 'complete');
    }

    override OnInit(): void {
        super.OnInit();
        const type = FORM_TYPE.chipPk;
        mgr().checkInfo();
        // Other players may win chips from the player at any time.
        const askLosses = () => mgr().reqLogs(CHIP_LOG.defences);
        askLosses();
        this.every(MINUTE_MS, askLosses);
        GMPkFormationMgr.Ins.checkGloryData(type);
        SkinSkillMgr.Ins.reqSkinSkillInfo(type);
        askRival();
        this.listen(Observer, EVT_CHIP_PK, () => {
            askRival();
            this.OnUpdateUI();
        });
        this.listen(Observer, EVT_CROSS_USER_DETAILS, this.updateSeeking);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.updatePrivilege);
        this.bindDot(this.curSkin?.pk_log_btn_flag, FLAG.chipPK, () => Flag.Get(FLAG.chipPK, CHIP_DOT.logs));
        this.bindDot(this.curSkin?.my_buzhen1_flag, ...formationDot(type));
        let isResting = !mgr().isValid();
        this.every(TICK_MS, () => {
            const wasResting = isResting;
            isResting = !mgr().isValid();
            if (wasResting && !isResting) mgr().checkInfo();
        });
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.curSkin?.duijue.stop();
        this._isSeeking = false;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            chip = mgr().selectedCardType,
            [item, count] = CHIP_PK_CFG.refresh_cost;
        MainCommon.SetItemById(skin?.item, chip, 0, { effect: true });
        ui.SetTextByQua(skin?.item_name, chip ? s_item_type.Ins.QueryName(chip) : '', s_item_type.Ins.QueryQua(chip));
        ui.ShowCtrl(skin?.change, !!chip);
        ui.SetImgEx(skin?.refresh_cost_type, item);
        ui.SetText(skin?.refresh_cost_num, count);
        MainCommon.ShowHeroModel(skin?.ownModel, false);
        this.updateSeeking();
        this.updatePrivilege();
    }

    private updatePrivilege(): void {
        const needed = CHIP_PK_CFG.one_key_svip;
        ui.SetStr(this.curSkin?.open, TEXT.chipDuelAllNeedsVip, needed);
        ui.ShowCtrl(this.curSkin?.open, !MainCommon.CheckVipLev(needed));
    }

    private onReselect(): void {
        ui.openFor(WND.chipDuelChoice, mgr().selectedCardType, (chip: number) => this.onSeek(chip, mgr().hasMatchedRival(chip)));
    }

    /** @param isMatched a rival for that quality is known already */
    private onSeek(chip: number, isMatched: boolean): void {
        if (chip && chip !== mgr().selectedCardType && mgr().reqSeek(chip) && !isMatched) this.isSeeking = true;
    }

    /** The player can't pay for the next rival before he has seen this one. */
    private onRefresh(): void {
        if (this.isSeeking) return;
        if (mgr().isSearching || (mgr().hasMatched() && !askRival())) TapMeaning.Ins.refuse('the last request still awaits its answer');
        else if (mgr().reqRefresh(mgr().selectedCardType)) this.isSeeking = true;
    }

    private onFight(): void {
        if (mgr().checkTeam()) ui.openFor(WND.chipDuelPeek);
    }

    get isSeeking(): boolean {
        return this._isSeeking;
    }
    set isSeeking(on: boolean) {
        if (on && !this._isSeeking && this.curSkin) this.playTween(this.curSkin.duijue);
        this._isSeeking = on;
        this.updateSeeking();
    }

    private updateSeeking(): void {
        const skin = this.curSkin,
            it = rival(),
            isShown = !this.isSeeking;
        ui.ShowCtrl(skin?.se_g, this.isSeeking);
        for (const part of [skin?.ownModel, skin?.heroModel0]) ui.ShowCtrl(part, isShown);
        if (isShown) return this.updateTargetInfo();
        showOwnAvatar(skin?.my1);
        ui.SetText(skin?.my_name1, ownName());
        showRivalAvatar(skin?.else1, it);
        ui.SetText(skin?.else_name1, it?.szName ?? ui.text(TEXT.chipRivalUnknown));
    }

    private updateTargetInfo(): void {
        const skin = this.curSkin,
            it = rival(),
            hasRival = mgr().hasMatched();
        ui.ShowCtrl(skin?.heroModel0, !!it);
        MainCommon.ShowUserInfo(skin?.heroModel0, it, 0, false);
        ui.SetText(skin?.username, hasRival ? (it?.szName ?? '') : ui.text(TEXT.noChipRival));
        ui.SetText(skin?.battlePower1, MainCommon.MoneyFormate(it?.nBattlePower ?? 0));
        ui.ShowCtrl(skin?.flash_g, hasRival);
        ui.ShowCtrl(skin?.battle_power_g, hasRival);
    }
}

// The choice of a chip

interface ChipRow {
    chips: number[];
    wnd: WndChipPKSelect;
}

export class WndChipPKSelect extends WndBase<ChipChoiceSkin> {
    static get Ins(): WndChipPKSelect {
        return Ins(WndChipPKSelect);
    }
    static wnd = { id: WND.chipDuelChoice, skin: 'ChipChoiceSkin', zVal: DEPTH.chipDuelPopUp, need_black: true };

    private selectedCardType = 0;
    private mainType: number = CHIP_PK_CFG.main_types[0];
    private selectedCb?: (chip: number) => unknown;

    /** @param onChosen is told the chip when the window closes, chosen or not */
    openFor(chip = 0, onChosen?: (chip: number) => unknown, mainType: number = CHIP_PK_CFG.main_types[0]): void {
        this.selectedCardType = chip;
        this.selectedCb = onChosen;
        this.mainType = mainType;
        UIMgr.Ins.OpenWindow(WND.chipDuelChoice);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ChipPKSelectTbl);
        this.AddRbtEvt('zuoqi', () => {
            this.mainType = ui.GetSelectionVal(this.curSkin?.zuoqi);
            this.updateCardMainType();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updateCardMainType();
    }

    override OnClosed(): void {
        super.OnClosed();
        this.selectedCb?.(this.selectedCardType);
    }

    selectCard(chip: number): void {
        this.selectedCardType = chip;
        this.SimpleClose();
    }

    isSelected(chip: number): boolean {
        return this.selectedCardType === chip;
    }

    private updateCardMainType(): void {
        ui.SetSelectionVal(this.curSkin?.zuoqi, this.mainType);
        const rows = FormatArray(mgr().getChips(this.mainType), CELLS) ?? [];
        ui.SetListData<ChipRow>(
            this.curSkin?.list,
            rows.map(chips => ({ chips, wnd: this })),
            this.mainType,
        );
    }
}

class ChipPKSelectTbl extends BaseItemRenderer<ChipChoiceRowSkin, ChipRow> {
    static skin = 'ChipChoiceRowSkin';

    override OnCreateTbl(): void {
        for (let cell = 1; cell <= CELLS; cell++) {
            const parts = partN(this.parts, 'g_', cell);
            this.AddEvtObj(parts?.item, e => MainCommon.ShowItemTip(e));
            this.AddEvtObj(parts?.qd, () => this.data.wnd.selectCard(this.data.chips[cell - 1]));
        }
    }

    override OnDataChg(): void {
        for (let cell = 1; cell <= CELLS; cell++) this.setSingle(cell);
    }

    private setSingle(cell: number): void {
        const parts = partN(this.parts, 'g_', cell),
            chip = this.data.chips[cell - 1],
            item = s_item_type.Ins.Query(chip),
            row = s_chip_battle.Ins.Query(chip);
        ui.ShowCtrl(parts, !!item && !!row);
        if (!item || !row) return;
        const isAvailable = SkinSkillMgr.Ins.isAvailableChip(chip),
            { mainType, need_lev } = row;
        MainCommon.SetItemById(parts?.item, chip, 0, { effect: true });
        ui.SetTextByQua(parts?.item_name, item.name, item.quantity);
        ui.ShowCtrl(parts?.xzt, this.data.wnd.isSelected(chip));
        ui.ShowCtrl(parts?.qd, isAvailable);
        ui.ShowCtrl(parts?.js_, !isAvailable);
        ui.SetStr(parts?.jiesuo, TEXT.chipNeedsRankOf, s_card.Ins.getHeroTypeName(mainType), need_lev);
    }
}

/** The team that fights for chips. */
export class WndChipPKGmPos extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndChipPKGmPos {
        return Ins(WndChipPKGmPos);
    }
    static wnd = { id: WND.chipDuelFormation, skin: 'PetChallengeFormationSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM_TYPE.chipPk;

    override OnCreateWindow(): void {
        // The skin is shared.
        for (const tab of [this.curSkin?.bth_zs, this.curSkin?.bth_cw]) ui.SetRbtGroup(tab, 'chipFormation');
        super.OnCreateWindow();
    }
}

// The fight

/** The rival's team, and how strong it shall be. */
export class WndChipPKFightPeek extends WndBase<ChipPeekSkin> {
    static get Ins(): WndChipPKFightPeek {
        return Ins(WndChipPKFightPeek);
    }
    static wnd = { id: WND.chipDuelPeek, skin: 'ChipPeekSkin', zVal: DEPTH.chipDuelPopUp, need_black: true };

    private skipBattleLog = true;

    openFor(): void {
        if (mgr().hasMatched()) UIMgr.Ins.OpenWindow(WND.chipDuelPeek);
        else if (mgr().isValid(true)) ui.refuse(TEXT.chooseChipFirst);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const n of DIFFICULTIES) {
            const row = partN(this.curSkin, 'd', n);
            this.AddEvtObj(row?.bth_lq, () => mgr().reqFight(n, false, this.skipBattleLog && this.canSkipBattleLog()));
            this.AddEvtObj(row?.item, e => MainCommon.ShowItemTip(e));
        }
        this.AddEvt('auto_time1', () => (this.skipBattleLog = this.canSkipBattleLog() && ui.IsSelected(this.curSkin?.auto_time1)));
        this.AddEvt('my_buzhen1', () => ui.openFor(WND.chipDuelFormation));
    }

    override OnInit(): void {
        super.OnInit();
        this.askForRival();
        // A search may end only now.
        this.listen(Observer, EVT_CHIP_PK, () => {
            this.askForRival();
            this.updateUserDetail();
        });
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.UpdateTotalNum);
        for (const event of [EVT_CROSS_USER_DETAILS, EVT_PK_FORMATION]) this.listen(Observer, event, this.updateUserDetail);
        this.listen(VQAttrObserver, ITEM.chipPkTicket, this.updateFightCost);
        this.listen(VQAttrObserver, ATTR.level, this.updateSkip);
        this.every(TICK_MS, this.updateCountDown);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        showOwnAvatar(skin?.my);
        ui.SetText(skin?.my_name, ownName());
        ui.SetText(skin?.user_battle_power1, MainCommon.MoneyFormate(ownAttr(ATTR.battlePower)));
        for (const n of DIFFICULTIES) {
            const row = partN(skin, 'd', n),
                { min, max } = s_chip_battle_award.Ins.getRange(n) ?? { min: 0, max: 0 };
            MainCommon.SetItemById(row?.item, mgr().selectedCardType, 0, { effect: true });
            ui.SetStr(row?.num, TEXT.chipsFromTo, min, max);
            ui.SetStr(row?.nd_, TEXT.chipRivalPower, CHIP_PK_CFG.difficulty_types[n - 1] / 100);
        }
        this.updateUserDetail();
        this.updateFightCost();
        this.UpdateTotalNum();
        this.updateSkip();
    }

    private askForRival(): void {
        askRival();
        if (mgr().hasMatched()) KFBattleMgr.Ins.getKFExtraFormation(mgr().pkInfo.matchedUID, FORM_TYPE.main, true);
    }

    private updateSkip(): void {
        ui.ShowCtrl(this.curSkin?.tg_g1, this.canSkipBattleLog());
        ui.SetSelected(this.curSkin?.auto_time1, this.skipBattleLog);
    }

    private updateUserDetail(): void {
        const skin = this.curSkin,
            it = rival();
        showRivalAvatar(skin?.else, it);
        ui.SetText(skin?.else_name, it?.szName ?? ui.text(TEXT.chipRivalUnknown));
        ui.SetText(skin?.user_battle_power2, MainCommon.MoneyFormate(it?.nBattlePower ?? 0));
        setGloryFormationBase(
            skin?.team,
            KFBattleMgr.Ins.getKFExtraFormation(mgr().pkInfo.matchedUID, FORM_TYPE.main),
            it?.jobQuality ?? 0,
            it?.u32LookFace ?? 0,
            it?.idRole ?? 0,
        );
    }

    private updateFightCost(): void {
        const { fight_cost_type, fight_cost_num } = CHIP_PK_CFG,
            held = VQComAttrMgr.Ins.QueryAmount(fight_cost_type);
        ui.SetImgEx(this.curSkin?.use_type, fight_cost_type);
        ui.SetTextByFlag(this.curSkin?.num, ui.text(TEXT.itemsHeldOfNeeded, held, fight_cost_num), held >= fight_cost_num);
    }

    private UpdateTotalNum(): void {
        ui.SetText(this.curSkin?.cs, `${mgr().leftFightTimes}/${mgr().maxFightTimes}`);
        this.updateCountDown();
    }

    /** Seconds until a fight comes back. */
    private GetTimesRevertCD(): number {
        const progress = VQActivityMapMgr.Ins.GetAttMapData(ACT_TYPE.chipFight),
            period = s_activity_instance.Ins.Query(ACT_TYPE.chipFight)?.recover_time ?? 0;
        return !progress ? 0 : Math.max(0, period - (SerTimeMgr.Ins.NowRelSec - progress.nLastRecoverTime));
    }

    /** The server gives a fight back within a minute after its time. */
    private updateCountDown(): void {
        const isFull = mgr().leftFightTimes >= mgr().maxFightTimes;
        ui.ShowCtrl(this.curSkin?.dw_g, !isFull);
        ui.ShowCtrl(this.curSkin?.buy, isFull);
        ui.SetText(this.curSkin?.whole_time, clockText(this.GetTimesRevertCD()));
    }

    private canSkipBattleLog(): boolean {
        const row = s_battle_skip.Ins.getByActType(ACT_TYPE.chipFight);
        return !!row && row.canSkip(ACT_TYPE.chipFight, row.skip_round, null) && MainCommon.CheckTeamLev(SKIP_OPEN_LEV_BATTLE_FRAGMEMENTS);
    }
}

// The logs

/** Fights that the player began, and those in which others took his chips. */
export class WndChipPKLog extends WndBase<ChipLogSkin> {
    static get Ins(): WndChipPKLog {
        return Ins(WndChipPKLog);
    }
    static wnd = { id: WND.chipDuelLog, skin: 'ChipLogSkin', zVal: DEPTH.chipDuelPopUp, need_black: true };

    private mode = CHIP_LOG.attacks;

    openFor(mode = CHIP_LOG.attacks): void {
        this.mode = mode;
        UIMgr.Ins.OpenWindow(WND.chipDuelLog);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], WndChipPKLogTbl);
        ui.InitList(this.curSkin?.list1, [], WndChipDefPKLogTbl);
        this.AddRbtEvt('bt_my_log', () => {
            this.mode = ui.GetSelectionVal(this.curSkin?.bt_my_log);
            this.updateMode();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const kind of Object.values(CHIP_LOG)) mgr().reqLogs(kind);
        this.listen(Observer, EVT_CHIP_PK_LOG, this.updateLog);
        this.listen(Observer, EVT_CROSS_USER_DETAILS, () => ui.RefreshVisibleListData(this.curSkin?.list1));
        this.bindDot(this.curSkin?.bt_my_log_red, FLAG.chipPK, () => Flag.Get(FLAG.chipPK, CHIP_DOT.logs, CHIP_LOG.attacks));
        this.bindDot(this.curSkin?.else_log_flag, FLAG.chipPK, () => Flag.Get(FLAG.chipPK, CHIP_DOT.logs, CHIP_LOG.defences));
        this.every(TICK_MS, () =>
            ui.CallVisibleListItem<WndChipDefPKLogTbl>(this.curSkin?.list1, function () {
                this.updateTimer();
            }),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updateMode();
    }

    private updateMode(): void {
        const skin = this.curSkin,
            isOwn = this.mode === CHIP_LOG.attacks;
        ui.ShowCtrl(skin?.title, isOwn);
        ui.ShowCtrl(skin?.title1, !isOwn);
        ui.SetSelectionVal(skin?.bt_my_log, this.mode);
        this.updateLog();
    }

    private updateLog(): void {
        const skin = this.curSkin,
            isOwn = this.mode === CHIP_LOG.attacks,
            logs = mgr().getLogs(this.mode);
        ui.ShowCtrl(skin?.list, isOwn);
        ui.ShowCtrl(skin?.list1, !isOwn);
        ui.ShowCtrl(skin?.none, mgr().hasNoLogs(this.mode));
        if (!isOwn) for (const log of logs) KFBattleMgr.Ins.checkUserDetailInfo(log.matchID);
        ui.SetListData<ChipPKAtkLogInfo | ChipPKDefLogInfo>(isOwn ? skin?.list : skin?.list1, [...logs]);
    }
}

class WndChipPKLogTbl extends BaseItemRenderer<ChipAttackRowSkin, ChipPKAtkLogInfo> {
    static skin = 'ChipAttackRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.ShowCtrl(parts.result, !!data.isWin);
        ui.ShowCtrl(parts.failure, !data.isWin);
        ui.SetTextFlow(parts.desc, getFightDesc(data));
        ui.SetTextFlow(parts.k_1, getResultDesc(data));
    }
}

class WndChipDefPKLogTbl extends BaseItemRenderer<ChipDefenceRowSkin, ChipPKDefLogInfo> {
    static skin = 'ChipDefenceRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.item.goos_icon, e => MainCommon.ShowItemTip(e));
        ui.AddClickCTEvt(this.parts.get, () => mgr().reqRetake(this.data));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            attacker = KFBattleMgr.Ins.GetUserDetailInfo(data.matchID);
        showRivalAvatar(parts.player, attacker);
        ui.SetText(parts.enemy, attacker?.szName ?? '');
        ui.SetText(parts.battle_power, MainCommon.MoneyFormate(attacker?.nBattlePower ?? 0));
        MainCommon.SetItemNameById(parts.item, data.awardItemType, data.awardItemNum, { effect: true });
        this.updateTimer();
    }

    updateTimer(): void {
        const { parts, data } = this;
        if (!data) return;
        ui.ShowCtrl(parts.yiduohui, !!data.isWin);
        ui.ShowCtrl(parts.duohui, data.canRetake);
        ui.ShowCtrl(parts.yishixiao, !data.isWin && data.expired);
        if (data.canRetake) ui.SetPrgCustomText(parts.pro, data.leftTime, CHIP_PK_CFG.retake_time, timeLeftText(data.leftTime));
    }
}
