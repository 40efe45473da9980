import { Observer } from '#core';
import {
    ACT_TYPE,
    askToPay,
    AllPKMgr,
    ATTR,
    BattleMgr,
    CHOICE,
    EVT_ARENA_TOP,
    EVT_BATTLE_REFUSED,
    EVT_PK_INFO,
    EVT_PK_POWER,
    EVT_PK_RESET_COUNT,
    EVT_PK_RESET_TIME,
    EVT_PK_TARGETS,
    EVT_SHOP_GOODS,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    partN,
    PKRankToStr,
    PRICE_LIST,
    RANK_TYPE,
    s_sacrifice_price,
    s_vip_2,
    SerTimeMgr,
    SHOP,
    ShowComModuleErr,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
    type IPKDataMgr,
} from '#game';
import { MsgCard2, showPkTarget } from '#late';
import type { ArenaSkin } from '#types';
import { TEXT } from '#texts';

const PK_TYPE = RANK_TYPE.arena;
const TICK_MS = 500;
/** What the main button does. */
const MAIN = { reset: 0, change: 1 };
const PLAIN = 0x4f4f4f;

const twoDigits = (n: number) => String(n).padStart(2, '0');

/** The rules of the arena for its windows: five targets, free fights that come back, resets to buy. */
export abstract class WndArenaPKBase<S> extends WndBase<S> {
    protected readonly mPlayerNum = 5;
    /** After the free fights an item pays for each further one. */
    protected readonly usesTickets: boolean = true;
    protected readonly showsTitles: boolean = false;
    private m_eMainBtnFunc: number | null = null;
    /** Free fights and tickets that were left at the last look. */
    private fightsSeen = 0;

    protected abstract get page(): ArenaSkin | null | undefined;

    private get data(): IPKDataMgr {
        return AllPKMgr.Ins.GetData(PK_TYPE);
    }
    protected get freeFights(): number {
        return this.data.GetFreeFightTimes() - this.data.GetFightTimes();
    }
    private get tickets(): number {
        return this.usesTickets ? VQComAttrMgr.Ins.QueryAmount(ITEM.arenaTicket) : 0;
    }
    private get canFight(): boolean {
        return this.freeFights > 0 || this.tickets > 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { page } = this;
        this.AddEvtObj(page?.FuncBtn, this.OnBtnFunc);
        for (let i = 0; i < this.mPlayerNum; i++) this.AddEvtObj(partN(page, 'user_', i + 1)?.PKBtn, () => this.OnBtnPK(i));
        this.AddEvtObj(page?.RankBtn, () => ui.openFor(WND.arenaRank));
        this.AddEvtObj(page?.PKShopBtn, () => ui.openFor(WND.allShops, SHOP.honour));
        this.AddEvtObj(page?.PKRewardBtn, () => ui.openFor(WND.shop, SHOP.arena));
        this.AddEvtObj(page?.pk_log_btn, () => ui.openFor(WND.pvpLog, PK_TYPE));
    }

    override OnInit(): void {
        super.OnInit();
        // The top list tells the player's place, too.
        for (const event of [EVT_PK_INFO, EVT_PK_RESET_COUNT, EVT_PK_RESET_TIME, EVT_ARENA_TOP])
            this.listen(Observer, event, this.OnBaseInfoUpdateEvent);
        this.listen(Observer, EVT_PK_TARGETS, this.UpdateTargetInfo);
        this.listen(Observer, EVT_BATTLE_REFUSED, e => {
            ShowComModuleErr(e.data);
            // The opponent may have moved.
            this.askPlaces();
        });
        this.listen(Observer, EVT_PK_POWER, this.UpdatePower);
        for (const event of [EVT_SHOP_GOODS, EVT_PK_INFO]) this.listen(Observer, event, this.OnArenaWelFlag);
        this.listen(VQAttrObserver, ATTR.battlePower, this.UpdatePower);
        if (this.usesTickets) this.listen(VQAttrObserver, ITEM.arenaTicket, this.OnBaseInfoUpdateEvent);
        this.askPlaces();
        this.every(TICK_MS, this.UpdatePKCDTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.OnBaseInfoUpdateEvent();
        this.UpdatePower();
        this.OnArenaWelFlag();
    }

    private askPlaces(): void {
        this.fightsSeen = this.freeFights + this.tickets;
        MsgCard2.CreateQueryPKTarget(PK_TYPE).send();
        MsgCard2.CreateMyPKRankPos(PK_TYPE).send();
    }

    private OnBaseInfoUpdateEvent(): void {
        const fights = this.freeFights + this.tickets;
        // A fight without a show has taken place.
        if (fights < this.fightsSeen) this.askPlaces();
        this.fightsSeen = fights;
        this.UpdateBaseInfo();
        this.UpdatePKCDTime();
        this.UpdateMainBtn();
        this.UpdateTargetInfo();
    }

    protected UpdateBaseInfo(): void {
        ui.SetText(this.page?.MyCurPos, this.data.KnowsCurRank ? PKRankToStr(this.data.GetCurRank()) : '');
        ui.SetText(this.page?.PKChanceVal, this.freeFights);
    }

    private UpdatePower(): void {
        ui.SetText(this.page?.power, MainCommon.MoneyFormate(ownAttr(ATTR.battlePower)));
    }

    private OnArenaWelFlag(): void {
        MainCommon.SetShopCanBuy3(this.page?.PKRewardBtn_flag, SHOP.arena);
    }

    /** While free fights remain the button brings other targets, then it sells new fights. */
    protected UpdateMainBtn(): void {
        const { page, tickets } = this,
            isFree = this.freeFights > 0,
            hasTicket = !isFree && tickets > 0;
        this.m_eMainBtnFunc = isFree ? MAIN.change : MAIN.reset;
        ui.ShowCtrl(page?.item_G, hasTicket);
        ui.ShowCtrl(page?.reset_G, !isFree && !hasTicket);
        ui.SetBtnText(page?.FuncBtn, ui.text(isFree ? TEXT.changeOpponents : TEXT.resetArenaFights));
        if (hasTicket) {
            ui.SetImgEx(page?.CostIcon1, ITEM.arenaTicket);
            ui.SetTextByFlag(page?.CostVal1, `${tickets}/1`, true);
        } else if (!isFree) {
            ui.SetImgEx(page?.CostIcon, ITEM.premiumMoney);
            ui.SetText(page?.CostVal, this.resetPrice);
        }
    }

    private UpdateTargetInfo(): void {
        const { data, canFight } = this,
            place = data.GetCurRank(),
            power = VQComAttrMgr.Ins.GetBv();
        for (let i = 0; i < this.mPlayerNum; i++) {
            const slot = partN(this.page, 'user_', i + 1),
                target = data.GetTargetInfo(i);
            ui.ShowCtrl(slot, !!target);
            if (!target) continue;
            showPkTarget(slot, target, {
                isWeaker: canFight && power > target.nBattlePower,
                isSwept: i === this.mPlayerNum - 1 && place > 0 && place < target.n32Position,
                withTitle: this.showsTitles,
            });
        }
    }

    // Resets

    private get resetPrice(): number {
        return s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.arenaReset, this.data.GetResetTiems());
    }

    private OnBtnFunc(): void {
        if (this.m_eMainBtnFunc === MAIN.change) this.askPlaces();
        else if (this.m_eMainBtnFunc === MAIN.reset) this.OnBtn_ResetNum();
    }

    private OnBtn_ResetNum(): void {
        const resets = this.data.GetResetTiems();
        if (resets >= s_vip_2.Ins.Query(VIP_RIGHT.arenaResets, ownAttr(ATTR.vipLevel))) return void ui.refuse(TEXT.noArenaResetsLeft);
        if (this.freeFights > 0) return void ui.refuse(TEXT.arenaFightsRemain);
        askToPay(
            () => ui.text(TEXT.askPayArenaReset, this.resetPrice),
            () => this.OnCheckResetCount(),
        );
    }

    private OnCheckResetCount(): void {
        // A free fight may have come back while the question stood.
        if (this.freeFights > 0) ui.refuse(TEXT.arenaFightsRemain);
        else if (MainCommon.requireItems(ITEM.premiumMoney, this.resetPrice)) MsgCard2.CreateResetPKCountReq(PK_TYPE).send();
    }

    // Fights

    private OnBtnPK(index: number): void {
        const target = this.data.GetTargetInfo(index);
        if (!target) return;
        const isStronger = VQComAttrMgr.Ins.GetBv() < target.nBattlePower,
            { idRole, n32Position } = target,
            // Other opponents may have come while the question stood.
            fight = () => this.OnPKReq(index, idRole, n32Position);
        if (!isStronger || index === this.mPlayerNum - 1) fight();
        else
            WndSweepConfirm.Ins.askOrAct(
                ui.text(TEXT.askFightStrongerOpponent, PLAIN, PAPER_COLOR.red, PLAIN),
                CHOICE.strongerRival,
                fight,
            );
    }

    /** The last target of a ranked player is beaten without a show. */
    private OnPKReq(index: number, id: number, place: number): void {
        if (!this.canFight) return this.OnBtn_ResetNum();
        const isSweep = this.data.GetCurRank() > 0 && index === this.mPlayerNum - 1;
        if (!id) ui.refuse(TEXT.noOpponentHere);
        else BattleMgr.Ins.ReqArenaBattle(id, place, PK_TYPE, ACT_TYPE.arena, isSweep);
    }

    // The next fight that comes back

    private GetPKTimesRevertCD(): number {
        const { data } = this,
            passed = SerTimeMgr.Ins.NowRelSec - data.GetLastCountRevertTime();
        return data.GetFightTimes() > 0 ? Math.max(0, data.GetCountRevertTime() - passed) : 0;
    }

    private UpdatePKCDTime(): void {
        const left = this.GetPKTimesRevertCD();
        ui.ShowCtrl(this.page?.CDTimes, left > 0);
        if (left > 0) ui.SetStr(this.page?.CDTimes, TEXT.nextArenaFightIn, this.GetTimeStr(left));
    }

    private GetTimeStr(seconds: number): string {
        return [Math.floor(seconds / HOUR_SECONDS) % 24, Math.floor(seconds / 60) % 60, Math.floor(seconds) % 60].map(twoDigits).join(':');
    }
}
