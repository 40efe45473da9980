import { flag, Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { askToPay, DEPTH, EVT_MAP_PACKAGE_TAKEN, EVT_MAP_PACKAGES, EVT_RELOGIN, FLAG, Flag, MainCommon, s_gift, ui, WND } from '#game';
import { EventStepTbl, MsgVX2, s_map_phase_recharge_task, WndPaidPage, type EventStep, type PageButton } from '#late';
import { TEXT } from '#texts';

const FIRST_FLOOR = 6000000;
export const GOD_GIFT_LEVELS = 5;
/** The package of a floor of the god trial, which grows with each level. The requests name it by its map type. */
export class GodGiftInfo extends MsgRecord({ u32MapID: u32, u8PackageLev: u8, u8MapType: u8, bIsGet: flag }) {}

export class GodGiftMgr {
    static get Ins(): GodGiftMgr {
        return Ins(GodGiftMgr);
    }

    private packages: readonly GodGiftInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.packages = []), this);
    }

    setPackages(packages: readonly GodGiftInfo[]): void {
        this.packages = packages;
        Observer.dispatchEvent(EVT_MAP_PACKAGES);
        Flag.NotifyUpdate(FLAG.attMap);
    }

    Query(): readonly GodGiftInfo[] {
        return this.packages;
    }

    /** The last one that was not taken yet. */
    get waiting(): GodGiftInfo | undefined {
        return this.packages.findLast(it => !it.bIsGet);
    }

    hasGift(): boolean {
        return !!this.waiting;
    }
}

/** The package's levels: what it holds already, and what the next one costs and adds. */
export class WndGodGift extends WndPaidPage {
    static get Ins(): WndGodGift {
        return Ins(WndGodGift);
    }
    static wnd = { id: WND.trialRechargeGift, skin: 'PaidWindowSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly activity = 0;
    protected readonly titleText = TEXT.godTowerGift;

    protected override get head(): string {
        return 'event_boss_png';
    }
    protected override leftTime(): undefined {}
    protected override get text(): string {
        const gift = GodGiftMgr.Ins.waiting;
        return gift ? ui.text(TEXT.godTowerGiftOfFloor, gift.u32MapID - FIRST_FLOOR + 1) : '';
    }

    hasGift(): boolean {
        return GodGiftMgr.Ins.hasGift();
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MAP_PACKAGES, EVT_MAP_PACKAGE_TAKEN])
            this.listen(Observer, event, () => (GodGiftMgr.Ins.hasGift() ? this.OnUpdateUI() : this.SimpleClose()));
    }

    protected override showList(): void {
        const gift = GodGiftMgr.Ins.waiting,
            row = gift && s_map_phase_recharge_task.Ins.Query(gift.u32MapID);
        if (!row) return this.fill([], EventStepTbl);
        const levels = Array.from({ length: GOD_GIFT_LEVELS + 1 }, (_, level): EventStep => {
            const isNext = level === gift.u8PackageLev + 1;
            return {
                title: level ? ui.text(TEXT.towerGiftExtraOfRank, level) : ui.text(TEXT.towerGiftBase),
                progress: isNext ? ui.text(TEXT.premiumPrice, row.costNum(level)) : '',
                items: s_gift.Ins.QueryImm(row.upGift(level)),
                canGet: false,
                hasGet: false,
                claim: () => {},
                go: isNext ? () => this.raise(gift, row.costItem(level), row.costNum(level)) : null,
                goText: ui.text(TEXT.raiseTowerGift),
                notYet:
                    level <= gift.u8PackageLev
                        ? { label: ui.text(TEXT.towerGiftIncluded), reason: ui.text(TEXT.towerGiftClaimedTogether) }
                        : undefined,
            };
        });
        this.fill(levels, EventStepTbl);
    }

    private raise(gift: GodGiftInfo, item: number, count: number): void {
        if (!MainCommon.CheckItemNum(item, count)) ui.refuse(TEXT.openingNeedsMoreItems);
        else MsgVX2.MapPhaseRechargeTaskUpPackageLevReq(gift.u8MapType).send();
    }

    protected override button(): PageButton | null {
        const gift = GodGiftMgr.Ins.waiting;
        if (!gift) return null;
        const take = () => MsgVX2.MapPhaseRechargeTaskGetPackageReq(gift.u8MapType).send();
        return {
            text: ui.text(TEXT.claimTowerGift),
            isLit: gift.u8PackageLev >= GOD_GIFT_LEVELS,
            tap: () =>
                gift.u8PackageLev >= GOD_GIFT_LEVELS
                    ? take()
                    : askToPay(() => (GodGiftMgr.Ins.waiting?.u32MapID === gift.u32MapID ? ui.text(TEXT.askClaimTowerGiftNow) : ''), take),
        };
    }
    protected override buttonNote(): string {
        return ui.text(TEXT.towerGiftFixedOnceClaimed);
    }
}
