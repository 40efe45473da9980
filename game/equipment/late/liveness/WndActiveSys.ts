import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    activeCategories,
    BaseItemRenderer,
    canJump,
    CfgOpFunc,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_DAILY_ACTIVE,
    EVT_LIVENESS,
    EVT_LIVENESS_LEVEL,
    EVT_RETRIEVED,
    FAMILY_AUCTION_FUND_MIN_VAL,
    Flag,
    FLAG,
    GOAL_CATEGORY,
    LIVENESS,
    LIVENESS_DOT,
    livenessName,
    NAV_PAGE,
    OK_ONLY,
    partN,
    s_achieve,
    s_active_equip,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WndConfirm,
    WndNavMgr,
    type Row,
    type s_achieve_item,
} from '#game';
import { LivenessPanel, MsgGuild } from '#late';
import type { LeadingRoleActivityTblSkin, LivenessSkin } from '#types';
import { TEXT } from '#texts';

const STATE = { none: 0, locked: 1, go: 2, done: 3 };

/** A liveness track with the daily tasks that give it points. */
export class WndActiveSys extends WndBase<LivenessSkin> {
    static get Ins(): WndActiveSys {
        return Ins(WndActiveSys);
    }
    static wnd = { id: WND.liveness, skin: 'livenessSkin', need_black: true };

    private etype: number = LIVENESS.daily;
    private panel?: LivenessPanel;
    /** The task list has taken the place of the track. */
    private isUnfolded = false;

    get EType(): number {
        return this.etype;
    }

    OpenFor(type: number): void {
        this.etype = type;
        UIMgr.Ins.OpenWindow(WND.liveness);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.panel = new LivenessPanel(skin.track);
        ui.InitList(skin.task_list, [], TaskTbl);
        this.AddEvt('every_reward', () => ui.openFor(WND.guildLivenessRewards));
        this.AddEvt('gzjl', () => ui.openFor(WND.guildWages));
        this.AddEvt('bt_help', () => WndConfirm.Ins.openFor(ui.text(TEXT.auctionShareNeedsLiveness, FAMILY_AUCTION_FUND_MIN_VAL), OK_ONLY));
        this.AddEvt('all_test', () => {
            this.unfold(!this.isUnfolded);
            ui.ResetScroll(skin.task_list);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.panel?.reset();
        const skin = this.curSkin;
        for (const event of [EVT_RETRIEVED, EVT_LIVENESS, EVT_ACHIEVE_PROGRESS, EVT_GUILD_DAILY_ACTIVE])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_LIVENESS_LEVEL, e => this.panel?.celebrate(e.data, 'jindutiao'));
        this.bindDot(skin?.track.flag, FLAG.activeSys, () => Flag.Get(FLAG.activeSys, this.etype, LIVENESS_DOT.levelUp));
        this.bindDot(skin?.every_reward_flag, FLAG.activeSys, () => Flag.Get(FLAG.activeSys, LIVENESS_DOT.guildRewards));
        this.listenFlag(FLAG.activeSys, () =>
            WndNavMgr.Ins.onFlag(this.etype <= LIVENESS.god ? NAV_PAGE.liveness : NAV_PAGE.guildLiveness),
        );
        this.unfold(false);
        MsgGuild.QueryDailyActiveReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, etype: type } = this;
        if (!skin) return;
        const isGuild = type === LIVENESS.guild,
            activity = VQGuildMgr.Ins.getDailyActive(),
            needed = FAMILY_AUCTION_FUND_MIN_VAL;
        skin.frame.title = isGuild ? ui.text(TEXT.guildLivenessTitle) : livenessName(type);
        ui.ShowCtrl(skin.family_chapter, isGuild);
        ui.ShowCtrl(skin.own_note, !isGuild);
        ui.ShowCtrl(skin.rewards_g, ui.isBuilt(WND.guildLivenessRewards));
        ui.ShowCtrl(skin.gzjl, ui.isBuilt(WND.guildWages));
        ui.SetTextByFlag(skin.hy_num, ui.text(TEXT.progressOfNeeded, activity, needed), activity >= needed);
        ui.ShowCtrl(skin.lock, AchieveMgr.Ins.IsDoneByAll(GOAL_CATEGORY.guildRewards));
        this.panel?.show(type);
        ui.SetListData(
            skin.task_list,
            activeCategories(type).flatMap(category => s_achieve.Ins.QueryForActive(category)),
        );
    }

    /** Inside a frame it leads to the page before, since the frame would stay empty. */
    override SimpleClose(): void {
        super.SimpleClose();
        const { page } = WndNavMgr.Ins;
        if (page === NAV_PAGE.liveness || page === NAV_PAGE.guildLiveness) WndNavMgr.Ins.popPage();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const id of [WND.livenessRetrieval, WND.livenessGifts]) UIMgr.Ins.CloseWindow(id);
    }

    private unfold(isUnfolded: boolean): void {
        const skin = this.curSkin;
        if (!skin) return;
        if (isUnfolded !== this.isUnfolded) {
            ui.StopTweenG(isUnfolded ? skin.shen_0 : skin.shen_1);
            ui.PlayTweenG(isUnfolded ? skin.shen_1 : skin.shen_0);
        }
        this.isUnfolded = isUnfolded;
        ui.ShowCtrl(skin.track, !isUnfolded);
        ui.SetBtnText(skin.all_test, ui.text(isUnfolded ? TEXT.foldLivenessTasks : TEXT.unfoldLivenessTasks));
    }
}

class TaskTbl extends BaseItemRenderer<LeadingRoleActivityTblSkin, Row> {
    static skin = 'leading_role_activity_tblSkin';

    private get goal(): s_achieve_item {
        return s_achieve.Ins.CacheNew(this.data)!;
    }

    override OnCreateTbl(): void {
        this.AddEvt('state2', () => {
            const { GoId, TypeID } = this.goal,
                isDue = this.goal.CanGet();
            for (const id of [WND.liveness, WND.dailyActivity, WND.navigation, WND.guildNavigation]) UIMgr.Ins.CloseWindow(id);
            // A finished task is claimed among the daily ones.
            if (isDue) ui.openFor(WND.dailyActivity, TypeID);
            else CfgOpFunc(GoId);
        });
    }

    override OnDataChg(): void {
        const { parts, goal } = this;
        let state = !goal.IfLevOk() ? STATE.locked : goal.IsDone() ? STATE.done : STATE.go;
        ui.SetImg(parts.icon, `achieve_${goal.AchieveType}_png`);
        ui.SetStr(parts.task_title, goal.DescInfoID);
        ui.SetStr(parts.gets, TEXT.livenessExpPerTask, s_achieve.Ins.GetAchActiveExp(goal.id, WndActiveSys.Ins.EType));
        ui.SetTextByFlag(parts.times, goal.FormatPrg(), true);
        if (goal.AchieveType === s_active_equip.Ins.SpAchId) {
            const progress = s_active_equip.Ins.CalSpAchPro(),
                [done, most] = progress.split('/').map(Number);
            ui.SetTextByFlag(parts.times, progress, done < most);
            state = !most ? STATE.locked : most < s_achieve.Ins.GetMaxSAchTime() ? STATE.go : STATE.done;
        }
        if (state === STATE.go && !goal.CanGet() && !canJump(goal.GoId)) state = STATE.none;
        for (const it of [STATE.locked, STATE.go, STATE.done]) ui.ShowCtrl(partN(parts, 'state', it), it === state);
    }
}
