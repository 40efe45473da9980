import type { Group } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    clockText,
    DEPTH,
    EVT_MINES,
    EVT_RANK,
    EVT_SERVER_DAY,
    FLAG,
    Flag,
    MainCommon,
    MINE_BG_EFF_RES,
    MINE_BG_IMG_RES,
    MINE_DOT,
    MINUTE_MS,
    MsgCard2,
    partN,
    RANK_TYPE,
    SkinSkillMgr,
    TROOP,
    ui,
    VQGuildMgr,
    VQTrupFormationMgr,
    WND,
    WndBase,
} from '#game';
import { MINE_ACT_TYPE, MINE_AWARDS, MineMgr, PERSON_MINE_ID, RankDataMgr, s_hunt_auction, s_mine_battle } from '#late';
import type { MineCardSkin, MineMapSkin } from '#types';
import { TEXT } from '#texts';

/** Mines of an area that the window shows. */
const CARDS = 9;

function showGlitter(part: Group, effect: string): void {
    if (UIEffect.GetEffect(part, effect)) return;
    UIEffect.DelSeqAni(part);
    UIEffect.AddEffectFront(part, effect);
}

/** The mines of an area, and the one that is the player's own in any case. */
export class WndMine extends WndBase<MineMapSkin> {
    static get Ins(): WndMine {
        return Ins(WndMine);
    }
    static wnd = { id: WND.mineMap, skin: 'MineMapSkin', zVal: DEPTH.mineMap, need_black: true };

    private curArea = 1;
    /** The mine whose buttons are out; 0 for none. */
    private selMine = 0;
    /** The card on which they are. */
    private openCard?: MineCardSkin;

    /** @param area 0 for that of the player's mine */
    openFor(area = 0): void {
        const mines = MineMgr.Ins;
        if (!mines.isMineOpen(true)) return;
        this.curArea = area || s_mine_battle.getAreaID(mines.getMyMineID()) || 1;
        mines.checkToAskMineList(this.curArea);
        UIMgr.Ins.OpenWindow(WND.mineMap);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { curSkin: skin } = this,
            leaveFor = (open: () => void) => () => (this.selectMine(0), open());
        this.openCard = undefined;
        this.AddEvt('wdkm', this.onMyMine);
        this.AddEvt(
            'ghzl',
            leaveFor(() => ui.openFor(WND.mineLogs)),
        );
        this.AddEvt(
            'kssd',
            leaveFor(() => ui.openFor(WND.mineShop)),
        );
        this.AddEvt(
            'bt_rank',
            leaveFor(() => ui.openFor(WND.mineRank)),
        );
        this.AddEvt('btn_left', () => this.turnTo(this.curArea - 1));
        this.AddEvt('btn_right', () => this.turnTo(this.curArea + 1));
        this.AddEvt('bg', () => this.selectMine(0));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.mineRulesTitle, TEXT.mineRules));
        for (let pos = 1; pos <= CARDS; pos++) this.bindCard(partN(skin, 'ks', pos)!, () => s_mine_battle.getMineID(this.curArea, pos));
        this.bindCard(skin!.common_ks, () => PERSON_MINE_ID);
    }

    private bindCard(card: MineCardSkin, mineOf: () => number): void {
        const act = (type: number) => () => ui.openFor(WND.mineDetail, mineOf(), type);
        this.AddEvtObj(card.k, () => this.onMine(mineOf()));
        this.AddEvtObj(card.zl, act(MINE_ACT_TYPE.occupy));
        this.AddEvtObj(card.qd, act(MINE_ACT_TYPE.rob));
        this.AddEvtObj(card.qx, act(MINE_ACT_TYPE.expel));
        this.AddEvtObj(card.zs, act(MINE_ACT_TYPE.block));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
        this.listen(Observer, EVT_MINES, this.updMineArea);
        this.listenFlag(FLAG.mine, () => this.updMineArea());
        this.bindDot(this.curSkin?.kssd.flag, FLAG.mine, () => Flag.Get(FLAG.mine, MINE_DOT.shop));
        this.every(500, this.onTimer);
        // Scores grow by the minute, and begin anew each day.
        this.every(MINUTE_MS, this.askFirst);
        this.listen(Observer, EVT_SERVER_DAY, this.askFirst);
        this.askFirst();
        // For the page of a mine, which shows the player's own teams too.
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(TROOP.mine);
        SkinSkillMgr.Ins.reqTrupSkinSkillInfo(TROOP.mine);
    }

    private askFirst(): void {
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.mineDay, 0, 1).send();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.selectMine(0);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updRank();
        this.onTimer();
        this.updAward();
        this.updMineArea();
    }

    private updRank(): void {
        const { curSkin: skin } = this,
            ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.mineDay),
            first = ranking?.GetRankInfoByPos(0),
            place = ranking?.GetUserTop();
        ui.SetText(skin?.guildname, first?.name ?? ui.text(TEXT.placeVacant));
        ui.SetStr(skin?.myrank, first && place ? TEXT.reachedPlace : TEXT.notRankedYet, place);
        // Guild and place stay hidden until the server has answered.
        for (const part of [skin?.guildname, skin?.myrank]) ui.ShowCtrl(part, !!ranking);
    }

    /** Shows the award for the first place of the day. */
    private updAward(): void {
        const gifts = s_hunt_auction.Ins.ofType(MINE_AWARDS.day)[0]?.shownItems ?? [];
        MainCommon.showGiftWithEffects(gifts, this.curSkin, 'item');
        ui.SetText(this.curSkin?.myguildname, VQGuildMgr.Ins.GetMyGuildInfo()?.guildName ?? ui.text(TEXT.mineWithoutGuild));
    }

    private updMineArea(): void {
        const { curSkin: skin, curArea: area } = this,
            last = s_mine_battle.Ins.getMaxArea(),
            ownArea = s_mine_battle.getAreaID(MineMgr.Ins.getMyMineID()),
            canGet = !!Flag.Get(FLAG.mine, MINE_DOT.canGet);
        if (!skin) return;
        let selected: MineCardSkin | undefined;
        const show = (card: MineCardSkin, mineId: number) => {
            this.showMine(card, mineId);
            if (mineId === this.selMine) selected = card;
        };
        for (let pos = 1; pos <= CARDS; pos++) show(partN(skin, 'ks', pos)!, s_mine_battle.getMineID(area, pos));
        show(skin.common_ks, PERSON_MINE_ID);
        this.showButtonsOf(selected);
        ui.SetStr(skin.title, TEXT.mineArea, area);
        ui.SetText(skin.title_ye, `${area}/${last}`);
        ui.SetEnable(skin.btn_left, area > 1, true);
        ui.SetEnable(skin.btn_right, area < last, true);
        ui.ShowCtrl(skin.btn_left_flag, ownArea > 0 && area > ownArea && canGet);
        ui.ShowCtrl(skin.btn_right_flag, ownArea > 0 && area < ownArea && canGet);
        ui.ShowCtrl(skin.wdkm.flag, canGet);
        ui.toggleAbleShow(skin.wdkm, MineMgr.Ins.getMyMineID() > 0, TEXT.noMineOwned);
    }

    private showMine(card: MineCardSkin, mineId: number): void {
        const row = s_mine_battle.Ins.Query(mineId),
            mine = MineMgr.Ins.getMineInfo(mineId);
        ui.ShowCtrl(card, !!row);
        if (!row) return;
        ui.SetImg(card.k, MINE_BG_IMG_RES[row.quality]);
        ui.SetText(card.k_name, row.name);
        showGlitter(card.ks_ani, MINE_BG_EFF_RES[row.quality]!);
        ui.ShowCtrl(card.role_g, !!mine);
        MainCommon.SetRoleIcon(card.role, mine?.u32LookFace ?? 0, mine?.idOwner);
        ui.SetText(card.canget, mine?.GuildName ?? '');
        ui.SetText(card.everyget, mine?.OwnerName ?? '');
        ui.SetImg(card.bg, mine?.isFamilyMine ? 'vxbg1989_png' : 'vxbg1989_1_png');
        ui.ShowCtrl(card.mine_G, !!mine?.isMyMine);
        ui.ShowCtrl(card.sq_G, !!mine?.isMyMine && !!Flag.Get(FLAG.mine, MINE_DOT.canGet));

        const isRival = !!mine && !mine.isFamilyMine;
        ui.SetTouchChildEnabled(card.group, mineId === this.selMine);
        ui.ShowCtrl(card.zl, !!mine && !mine.isMyMine);
        for (const button of [card.qd, card.qx, card.zs]) ui.ShowCtrl(button, isRival);
    }

    private showButtonsOf(card: MineCardSkin | undefined): void {
        if (card === this.openCard) return;
        if (this.openCard) ui.PlayTweenG(this.openCard.shut);
        if (card) ui.PlayTweenG(card.open);
        this.openCard = card;
    }

    private onTimer(): void {
        const { curSkin: skin } = this,
            left = MineMgr.Ins.getBlockadeTime();
        ui.ShowCtrl(skin?.block_g, left > 0);
        if (left <= 0) return;
        ui.SetText(skin?.blockTime, clockText(left));
        ui.SetTextFlow(skin?.blockStr, ui.text(TEXT.blockedFromMinesBy, MineMgr.Ins.getBlockadeName()));
    }

    private selectMine(mine: number): void {
        this.selMine = mine;
        this.updMineArea();
    }

    /** A rival's mine shows what can be done there; any other opens its page. */
    private onMine(mineId: number): void {
        const mine = MineMgr.Ins.getMineInfo(mineId),
            isRival = !!mine && !mine.isFamilyMine;
        this.selectMine(isRival ? mineId : 0);
        if (!isRival) ui.openFor(WND.mineDetail, mineId, 0);
    }

    private turnTo(area: number): void {
        if (!s_mine_battle.Ins.QueryByArea(area, 1)) return;
        this.curArea = area;
        MineMgr.Ins.checkToAskMineList(area);
        this.selectMine(0);
    }

    private onMyMine(): void {
        const mine = MineMgr.Ins.getMyMineID();
        this.curArea = s_mine_battle.getAreaID(mine) || this.curArea;
        this.selectMine(0);
        ui.openFor(WND.mineDetail, mine, MINE_ACT_TYPE.mining);
    }
}
