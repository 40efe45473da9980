import { flag, Ins, MsgRecord, Observer, u8, UIMgr } from '#core';
import {
    AchieveMgr,
    AddRmbMgr,
    ATTR,
    checkBagRoom,
    clockText,
    Config,
    CYCLE_LIGHT_DAILY_IDS,
    CYCLE_LIGHT_GIFT_IDS,
    DEPTH,
    EVT_CYCLE_LIGHT,
    EVT_RELOGIN,
    FLAG,
    FlagBase,
    GOAL,
    MainCommon,
    partN,
    RechargeFirstMgr,
    s_gift,
    SerTimeMgr,
    ui,
    WND,
    type FlagTriggers,
} from '#game';
import { MsgVX3, packageContents, packagePriceText, WndDailyAchieveGiftBase, WndOffer, type OfferView } from '#late';
import type { CycleLightSkin } from '#types';
import { TEXT } from '#texts';

const DAYS = 7;

/** How far the present round is: the day, from 1 on, and what was recharged and claimed. */
export class CycleLightInfo extends MsgRecord({
    curDay: u8,
    /** Today's package was bought. */
    rechargeState: flag,
    /** Today's award can be claimed, and that of the whole round. */
    dailyAwardSate: flag,
    batchAwardState: flag,
    /** Each round has an award of its own. */
    curBatch: u8,
}) {}

/** The seven lamps: each day's recharge lights one. */
export class VQCycleLightMgr {
    static get Ins(): VQCycleLightMgr {
        return Ins(VQCycleLightMgr);
    }

    private info: CycleLightInfo | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.info = null), this);
    }

    setActData(info: CycleLightInfo): void {
        this.info = info;
        Observer.dispatchEvent(EVT_CYCLE_LIGHT);
    }

    getActData(): CycleLightInfo | null {
        return this.info;
    }

    /** Today's package. */
    get package(): number {
        return CYCLE_LIGHT_DAILY_IDS[Config.CUR_SDK_TYPE] ?? CYCLE_LIGHT_DAILY_IDS[0]!;
    }

    private get gifts() {
        return CYCLE_LIGHT_GIFT_IDS[Config.CUR_SDK_TYPE] ?? CYCLE_LIGHT_GIFT_IDS[0]!;
    }
    get dailyGift(): number {
        return this.gifts[0];
    }
    get batchGift(): number {
        return this.gifts[1][this.info?.curBatch ?? 1] ?? 0;
    }

    get canGetDaily(): boolean {
        return !!this.info?.rechargeState && this.info.dailyAwardSate;
    }
    get canGetBatch(): boolean {
        return this.info?.curDay === DAYS && this.info.rechargeState && this.info.batchAwardState;
    }
}

export class WndCycleLight extends WndDailyAchieveGiftBase<CycleLightSkin> {
    static get Ins(): WndCycleLight {
        return Ins(WndCycleLight);
    }
    static wnd = { id: WND.rechargeCycle, skin: 'CycleLightSkin' };
    protected override dailyAchieveGiftAchType = GOAL.rechargeCycleGift;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('cz', this.onTap, this, 500);
        this.AddClickCTEvt('batch_award_g', () => UIMgr.Ins.OpenWindow(WND.rechargeCycleAward), this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CYCLE_LIGHT, this.OnUpdateUI);
        this.every(500, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            mgr = VQCycleLightMgr.Ins,
            info = mgr.getActData();
        if (!skin || !info) return;
        for (let day = 1; day <= DAYS; day++) {
            const isLit = day < info.curDay || (day === info.curDay && info.rechargeState);
            ui.SetImg(partN(skin, 'black', day), isLit ? `lamp_${day}_png` : 'lamp_dark_png');
        }
        const gift = packageContents(info.rechargeState ? 0 : mgr.package, s_gift.Ins.QueryImm(mgr.dailyGift));
        MainCommon.showGiftWithEffects(gift, skin, 'equip');
        const isDone = info.rechargeState && !info.dailyAwardSate;
        ui.ShowCtrl(skin.cz, !isDone);
        ui.ShowCtrl(skin.got, isDone);
        ui.ShowCtrl(skin.flag, mgr.canGetDaily);
        ui.SetBtnText(skin.cz, mgr.canGetDaily ? ui.text(TEXT.claimRechargeGift) : packagePriceText(mgr.package));
        ui.ShowCtrl(skin.bx_flag, mgr.canGetBatch);
        this.showTime();
    }

    private onTap(): void {
        const info = VQCycleLightMgr.Ins.getActData();
        if (!info) return;
        if (!info.rechargeState) AddRmbMgr.Ins.PrepareToBuy2(VQCycleLightMgr.Ins.package);
        else if (checkBagRoom()) MsgVX3.AskCycleLightAward(0).send();
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.time_left, clockText(SerTimeMgr.Ins.getLeftTimeToday()));
    }
}

/** What the seventh lamp pays. */
export class WndPreviewAward extends WndOffer {
    static get Ins(): WndPreviewAward {
        return Ins(WndPreviewAward);
    }
    static wnd = { id: WND.rechargeCycleAward, skin: 'OfferPopupSkin', zVal: DEPTH.rechargePopUp, need_black: true };
    protected readonly title = TEXT.rainbowPrize;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CYCLE_LIGHT, this.OnUpdateUI);
    }

    protected offer(): OfferView {
        const mgr = VQCycleLightMgr.Ins,
            info = mgr.getActData(),
            isLit = mgr.canGetBatch,
            isClaimed = info?.curDay === DAYS && info.rechargeState && !isLit;
        return {
            picture: 'surprise_7_png',
            gift: mgr.batchGift,
            button: isClaimed
                ? null
                : {
                      text: ui.text(isLit ? TEXT.claimRainbowPrize : TEXT.goalNotReached),
                      isOff: !isLit,
                      isLit,
                      tap: () => checkBagRoom() && MsgVX3.AskCycleLightAward(1).send(),
                  },
        };
    }
}

export class CycleLightFlag extends FlagBase {
    static get Ins(): CycleLightFlag {
        return Ins(CycleLightFlag);
    }

    override flagID = FLAG.cycleLight;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_CYCLE_LIGHT], achievements: [GOAL.rechargeCycleGift], attrs: [ATTR.isFirstRechargeFlag] };
    }

    override UpdateOp(): void {
        const lamps = VQCycleLightMgr.Ins,
            hasGift = RechargeFirstMgr.Ins.isGot() && AchieveMgr.Ins.CanGetByAchType(GOAL.rechargeCycleGift);
        this.Set(!Config.NOT_SHOW_PAY && (hasGift || lamps.canGetDaily || lamps.canGetBatch));
    }
}
