import { TileLayout, Tween, type TouchEvent } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ATTR,
    BaseItemRenderer,
    BattleMgr,
    BsnsSerInfoMgr,
    CfgOpFunc,
    Config,
    FormatDDHHMM_CN,
    JUMP,
    MainCommon,
    MsgVX3,
    OFFLINE_AWARD,
    OFFLINE_GIFT,
    OfflineGiftMgr,
    ownAttr,
    s_team,
    s_vip_2,
    SHARE_GOAL,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    WND,
    WndBase,
    type AwardRecord,
} from '#game';
import { ExpTeamMgr, FestivalActMgr, WndQQAuth } from '#late';
import type { BxjlTblSkin, OfflineProfitSkin } from '#types';
import { TEXT } from '#texts';

const expOfLevel = (level: number) => s_team.Ins.Query(level)?.exp ?? 0;

/** What the chest or an hourglass has given: the items appear one by one while the experience bar runs. */
export class WndOfflineProfit extends WndBase<OfflineProfitSkin> {
    static get Ins(): WndOfflineProfit {
        return Ins(WndOfflineProfit);
    }
    static wnd = { id: WND.offlineAward, skin: 'OfflineProfitSkin', need_black: true };

    private type: number = OFFLINE_AWARD.claim;
    private awards: AwardRecord[] = [];
    /** What the tweens run on: how many awards show and how far their list has scrolled; the experience bar. */
    private readonly reveal = { count: 0, scroll: 0 };
    private readonly bar = { level: 0, exp: 0 };
    /** The player's wish for notices, until the platform has allowed them. */
    private openNotify = true;

    private get offersSpeedUp(): boolean {
        return this.type === OFFLINE_AWARD.claim && ExpTeamMgr.Ins.hasSpdUpTimes();
    }

    /** @param type one of `OFFLINE_AWARD` */
    openFor(type: number = OFFLINE_AWARD.claim): void {
        this.type = type;
        UIMgr.Ins.OpenWindow(WND.offlineAward, null, 0, true);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const close = (toTeam: () => boolean) => () => {
            this.SimpleClose();
            if (toTeam()) ExpTeamMgr.Ins.openEntry();
        };
        this.AddEvt('bt_vip', () => CfgOpFunc(JUMP.freeVip));
        this.AddEvt('bt_ry', () => CfgOpFunc(JUMP.lifelongVip));
        this.AddEvt('award', this.SimpleClose);
        this.AddEvt(
            'bt_go',
            close(() => true),
        );
        this.AddEvt(
            'change',
            close(() => this.offersSpeedUp),
        );
        this.AddEvt('no_tips_this_time', this.onNotifyChosen, this, 'change');
        const layout = { requestedColumnCount: OFFLINE_GIFT.award_ani_show.item_row_num, horizontalGap: 0, verticalGap: 0 };
        ui.InitList(this.curSkin?.list, [], OfflineProfitTbl, Object.assign(new TileLayout(), layout));
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        const offline = OfflineGiftMgr.Ins,
            collected: number[] = (BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.festival) && FestivalActMgr.Ins.getCollectItems()) || [],
            isCollected = (it: AwardRecord) => Number(collected.includes(it.itemtype));
        this.listen(VQAttrObserver, ATTR.noticeSubscribed, this.showNotify);
        this.untilHidden(() => [this.reveal, this.bar].forEach(it => Tween.removeAll(it)));
        this.awards = offline.getCurrAwards().toSorted((a, b) => isCollected(b) - isCollected(a));
        this.revealAwards();
        const { prevLevel, prevExp } = offline.getExpChgStatus();
        this.runBar(prevLevel, prevExp);
        // The level that an hourglass has brought is told once this has closed.
        BattleMgr.Ins.OnTeamLevUp();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            offline = OfflineGiftMgr.Ins,
            team = ExpTeamMgr.Ins,
            vip = ownAttr(ATTR.vipLevel);
        if (!skin) return;
        ui.SetText(skin.gj_time, FormatDDHHMM_CN(offline.prevTotalTime));
        ui.ShowCtrl(skin.max_time, this.type === OFFLINE_AWARD.claim && offline.prevTotalTime >= offline.getMaxOfflineTime());
        ui.SetStr(skin.ry_lev, TEXT.offlineVip, vip);
        ui.SetStr(skin.jc, TEXT.offlineBonus, s_vip_2.Ins.Query(VIP_RIGHT.offlineGains, vip) / 100);
        ui.SetStr(skin.jc1, TEXT.expTeamBonus, team.getAddition() / 100);
        ui.showInLayout(skin.bt_vip, ui.isBuilt(WND.vipHub));
        ui.showInLayout(skin.bt_ry, ui.isBuilt(WND.welfareHall));
        ui.ShowCtrl(skin.bt_go, team.isOpen());
        ui.showInLayout(skin.award, this.offersSpeedUp);
        ui.SetBtnText(skin.change, ui.text(this.offersSpeedUp ? TEXT.speedUpIdling : TEXT.confirmOffline));
        ui.ShowCtrl(skin.g_minigame, Config.canShowSubscribe());
        MainCommon.showSelfRoleTopEff(skin.eff);
        MainCommon.showSelfJobQuality(skin.job_qua);
        this.showNotify();
    }

    override OnClosed(): void {
        super.OnClosed();
        if (this.openNotify && Config.canShowSubscribe() && !AchieveMgr.Ins.isCanGetOrDone(SHARE_GOAL.subscribed))
            WndQQAuth.Ins.openFor(SHARE_GOAL.subscribed, true);
    }

    // The awards

    checkHasShowed(award: AwardRecord): boolean {
        return this.awards.indexOf(award) < this.reveal.count;
    }

    /** The list scrolls ahead of each line that is below its edge, and can't be touched until all shows. */
    private revealAwards(): void {
        const list = this.curSkin?.list,
            show = OFFLINE_GIFT.award_ani_show;
        if (!list) return;
        this.reveal.count = 0;
        this.reveal.scroll = 0;
        ui.SetListData(list, this.awards);
        list.touchChildren = false;
        const onChange = () => ui.SetScrollY(ui.GetListScroll(list), this.reveal.scroll),
            tween = Tween.get(this.reveal, { override: true, onChange }).wait(show.first_delay);
        this.awards.forEach((_, i) => {
            const scroll = (i / show.item_row_num + 1) * show.line_height - list.height;
            if (i % show.item_row_num === 0 && scroll > 0)
                tween.wait(show.line_delay).to({ scroll }, show.line_scroll_duration).wait(show.first_delay);
            tween.call(this.playNextAwardItem, this).wait(show.item_delay);
        });
        tween.call(() => (list.touchChildren = true));
    }

    private playNextAwardItem(): void {
        const award = this.awards[this.reveal.count++];
        ui.CallVisibleListItem(this.curSkin?.list, function (this: OfflineProfitTbl) {
            if (this.data === award) this.appear();
        });
    }

    // The experience bar

    /** Runs through one level, then through the next. */
    private runBar(level: number, exp: number): void {
        const { currLevel, currExp } = OfflineGiftMgr.Ins.getExpChgStatus(),
            full = expOfLevel(level);
        // A player who waits for his next rank holds more than the level takes.
        this.bar.level = level;
        this.bar.exp = Math.min(full, exp);
        this.showBar();
        Tween.get(this.bar, { override: true, onChange: () => this.showBar() })
            .to({ exp: level === currLevel ? Math.min(full, currExp) : full }, OFFLINE_GIFT.exp_tween_duration)
            .call(() => level < currLevel && this.runBar(level + 1, 0));
    }

    private showBar(): void {
        const { level, exp } = this.bar,
            full = expOfLevel(level),
            bar = this.curSkin?.pro;
        ui.SetStr(this.curSkin?.u_lev, TEXT.offlineLevel, level);
        // The tween moves the bar: a slide of its own would lag behind.
        ui.fillBar(bar, full ? exp : 1, full || 1);
        ui.SetPrgText(bar, [Math.ceil(exp), full].map(it => MainCommon.MoneyFormate(it)).join('/'));
    }

    // The platform's notice

    private showNotify(): void {
        const isAllowed = AchieveMgr.Ins.isCanGetOrDone(SHARE_GOAL.subscribed);
        ui.SetSelected(this.curSkin?.no_tips_this_time, isAllowed ? !!ownAttr(ATTR.noticeSubscribed) : this.openNotify);
    }

    private onNotifyChosen(): void {
        const isWanted = ui.IsSelected(this.curSkin?.no_tips_this_time);
        if (AchieveMgr.Ins.isCanGetOrDone(SHARE_GOAL.subscribed)) MsgVX3.AskChangeNotifyState(isWanted).send();
        else this.openNotify = isWanted;
    }
}

/** An award that is hidden until its window reveals it. */
export class OfflineProfitTbl extends BaseItemRenderer<BxjlTblSkin, AwardRecord> {
    static skin = 'bxjl_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item1', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { item1, g_item1 } = this.parts;
        MainCommon.SetItemById(item1, this.data.itemtype, this.data.item_data);
        ui.ShowCtrl(g_item1, WndOfflineProfit.Ins.checkHasShowed(this.data));
    }

    appear(): void {
        ui.ShowCtrl(this.parts.g_item1, true);
        ui.PlayTweenG(this.parts.ani);
    }
}
