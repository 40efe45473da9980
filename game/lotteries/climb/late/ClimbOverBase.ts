import { Observer, UIMgr } from '#core';
import {
    BattleMgr,
    DxtMgr,
    EVT_CLIMB_BEST_PLAYER,
    EVT_RANK,
    EVT_USER_CARD,
    GetLookFace,
    LEV_GET_RING,
    MainCommon,
    MsgCard2,
    MsgVX2,
    partN,
    s_gift,
    s_rank_pos,
    ui,
    WndBase,
    type ClimbRun,
} from '#game';
import { CLIMB_WINDOWS, RankDataMgr, s_pk_daypos_award, VQBuddyInfoMgr } from '#late';
import type { ClimbOverSkin } from '#types';
import { TEXT } from '#texts';

const ITEMS = 3;

/** The run is over: who was the best, what the player's own place earns, and back to the stage. */
export abstract class ClimbOverBase extends WndBase<ClimbOverSkin> {
    protected abstract readonly run: ClimbRun;

    OpnByUid(): void {
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const part of ['close0', 'close'] as const) this.AddEvt(part, this.OnBtnLeave);
        for (let n = 1; n <= ITEMS; n++) this.AddEvtObj(partN(this.curSkin, 'item', n), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.UpdateGift);
        for (const event of [EVT_USER_CARD, EVT_CLIMB_BEST_PLAYER]) this.listen(Observer, event, this.OnUpdateUI);
        MsgVX2.AskRankBestPlayer(this.run).send();
        MsgCard2.CreateQueryRankInfo(CLIMB_WINDOWS[this.run].ranking, 0, 30).send();
        this.every(500, this.checkExitMap);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        DxtMgr.Ins.setBestPlayer(0);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.UpdateUserInfoTbl();
        this.UpdateGift();
        this.checkExitMap();
    }

    private UpdateUserInfoTbl(): void {
        const skin = this.curSkin,
            { bestPlayerID: id } = DxtMgr.Ins,
            player = VQBuddyInfoMgr.Ins.GetUserInfo(id);
        if (id && !player) this.askOnce(() => VQBuddyInfoMgr.Ins.QuerySUInfo(id), id);
        this.showNone(skin?.g_nobody, !id);
        ui.ShowCtrl(skin?.power_g, !!player);
        if (!skin || !player) return;
        const { ringRank } = player.trainCard,
            ring = s_rank_pos.Ins.QueryEx(LEV_GET_RING, ringRank, GetLookFace(player.u32LookFace));
        ui.SetStr(skin.family, TEXT.heroGuild, player.guildName || ui.text(TEXT.noneYet));
        ui.SetText(skin.uname, player.uName);
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(player.i64BattlePower));
        MainCommon.UpdModeByUserInfo(skin.heroModel0, player, 0, false);
        ui.ShowCtrl(skin.touxianG, !!ring);
        ui.SetImg(skin.touxian, ring?.img ?? '');
        ui.SetText(skin.touxian_name, ring?.name ?? '');
    }

    /** What the player's own place earns. */
    private UpdateGift(): void {
        const skin = this.curSkin,
            { ranking } = CLIMB_WINDOWS[this.run],
            own = RankDataMgr.Ins.getRankByType(ranking),
            gift = s_gift.Ins.QueryImm(own ? s_pk_daypos_award.Ins.getEarnedGift(ranking, own.GetUserTop(), own.GetUserValue()) : 0);
        ui.SetText(skin?.own, own ? this.describeOwn(own.GetUserTop(), own.GetUserValue()) : '');
        ui.showInLayout(skin?.award, gift.length > 0);
        for (let n = 1; n <= ITEMS; n++) {
            const cell = partN(skin, 'item', n),
                it = gift[n - 1];
            ui.ShowCtrl(cell, !!it);
            if (it) MainCommon.SetItemById(cell, it.itemtype, it.item_data);
        }
    }

    private describeOwn(place: number, score: number): string {
        return place > 0 ? ui.text(TEXT.ownClimbResult, score, place) : ui.text(TEXT.ownClimbUnranked, score);
    }

    /** Ends a running battle, and leads home once it has ended. */
    private checkExitMap(): void {
        const battle = BattleMgr.Ins;
        if (!DxtMgr.Ins.curmapId) return;
        battle.SkipBattle();
        battle.ResetBattleRun();
        if (!battle.CheckInUnNorBattle()) battle.BackToNorMap();
    }

    private OnBtnLeave(): void {
        if (BattleMgr.Ins.CheckInUnNorBattle()) return void ui.refuse(TEXT.battleRunning);
        this.SimpleClose();
        if (DxtMgr.Ins.curmapId) BattleMgr.Ins.BackToNorMap();
    }
}
