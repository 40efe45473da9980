import { HorizontalLayout } from '#engine';
import { Ins, Observer } from '#core';
import {
    ACH_ACT_OPEN_LEV,
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    BattleInfoMgr,
    BattleMgr,
    BsnsSerInfoMgr,
    BtlPosActMgr,
    canJump,
    CARD_PAGE,
    CfgOpFunc,
    chargeOffer,
    continuousPay,
    DAILY_RECHARGE_ICON,
    DEPTH,
    EQP_STAR_LEV,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    GetBatFailSerOp,
    GOAL,
    hasDailyTier,
    hasOpeningTier,
    ITEM,
    JUMP,
    MainCommon,
    openNextRecharge,
    partN,
    PET_OPN_LEV,
    RechargeFirstMgr,
    s_fail_op,
    TaskMgr,
    ui,
    WND,
    WndBattleResultBase,
    WORKSHOP_TAB,
    type EntryRows,
    type Gains,
    type s_fail_op_item,
} from '#game';
import type { ArenaResSkin, SettleMentTblSkin } from '#types';
import { TEXT } from '#texts';

/** The type of the rows of `s_fail_op` that this window offers. */
const LINKS = 1;

/** An empty name hides the link. */
function iconOf(link: s_fail_op_item): string {
    const { OpenDay: day, OpenEight: isRunning } = BsnsSerInfoMgr.Ins;
    if (link.opId === JUMP.openingEvents) return isRunning ? GetBatFailSerOp(day) : '';
    return link.opId === JUMP.firstRecharge && RechargeFirstMgr.Ins.isGot() && hasDailyTier() ? DAILY_RECHARGE_ICON : link.icon;
}

/** The result of every battle that has no window of its own. */
export class WndArenaRes extends WndBattleResultBase {
    static get Ins(): WndArenaRes {
        return Ins(WndArenaRes);
    }
    static wnd = { id: WND.battleResult, skin: 'ArenaResSkin', zVal: DEPTH.battleResult, need_black: true, not_close: true };

    protected readonly isMine = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const list of [this.curSkin!.award_list1, this.curSkin!.award_list2])
            ui.InitList(list, [], ArenaResLinkTbl, new HorizontalLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        ui.showInLayout(this.curSkin!.win_tip, this.won && BattleMgr.Ins.EType === ACT_TYPE.chipRetake);
    }

    /** A lost series of the god trial comes with an empty award. */
    protected showsAward(): boolean {
        return this.hasAward && (this.won || BattleMgr.Ins.EType !== ACT_TYPE.godTrial);
    }

    protected countsDownWithoutAward(): boolean {
        return BattleMgr.Ins.isAutomatic || BattleMgr.Ins.EType === ACT_TYPE.godTrial;
    }

    protected countStars(): number {
        return Math.max(1, 3 - BattleInfoMgr.Ins.GetHeroDieNum());
    }

    protected override shownGains(gains: Gains): Gains {
        if (BattleMgr.Ins.GetAttMapType() !== ACT_TYPE.contendLadder) return gains;
        return { ...gains, [ITEM.contendScore]: ui.callInsFn('FamilyContendMgr', 'getIncScore') ?? 0 };
    }

    protected showLeft(seconds: number | null): void {
        ui.SetBtnText(this.curSkin?.bq, seconds === null ? ui.text(TEXT.growStronger) : ui.text(TEXT.growStrongerIn, seconds));
        ui.SetBtnText(this.curSkin?.exit, ui.text(TEXT.leaveBattle));
    }

    protected override OpenNoAwardWnd(): void {
        super.OpenNoAwardWnd();
        this.InitList();
        for (const event of [EVT_ACTIVITY_INFO, EVT_SERVER_DAY]) this.listen(Observer, event, this.InitList);
    }

    private InitList(): void {
        const links = s_fail_op.Ins.views(s_fail_op.Ins.QueryByType(LINKS)).filter(
            link => MainCommon.CheckOpen(link.openLev, link.openDay) && canJump(link.opId) && iconOf(link),
        );
        for (const group of [1, 2]) {
            const own = links.filter(link => link.groupType === group);
            ui.showInLayout(partN(this.curSkin, 'g', group), own.length > 0);
            ui.SetListData(partN(this.curSkin, 'award_list', group), own);
        }
    }

    protected ownLinks(): EntryRows<ArenaResSkin> {
        const from = (level: number) => () => MainCommon.CheckOpen(level),
            hasFund = () => !!BsnsSerInfoMgr.Ins.getRecommendLevFundAct(false),
            events = [EVT_ACTIVITY_INFO],
            sevenDays = continuousPay()[1]!;
        return {
            bq: this.linkTo(WND.getStronger),
            friend: this.linkTo(WND.friends),
            daily_act: { ...this.linkTo(WND.dailyActivity), shows: from(ACH_ACT_OPEN_LEV) },
            ach_chapter: { ...this.linkTo(WND.biography), shows: () => TaskMgr.Ins.canShow(false) },
            pet: {
                wnd: WND.petTraining,
                shows: from(PET_OPN_LEV),
                tap: () => this.leave(() => ui.openFor(WND.petTraining, CARD_PAGE.rank)),
            },
            equip: {
                wnd: WND.equipmentWorkshop,
                shows: from(EQP_STAR_LEV),
                tap: () => this.leave(() => ui.openFor(WND.equipmentWorkshop, WORKSHOP_TAB.creation)),
            },
            sc: {
                wnd: WND.firstRecharge,
                shows: () => !!chargeOffer(),
                draw: button => ui.SetBtnImg(button, chargeOffer()!.icon),
                tap: () => this.leave(() => CfgOpFunc(chargeOffer()?.jump ?? JUMP.rechargeTiers)),
                on: { events, achievements: [GOAL.firstRecharge, ATTR.isFirstRechargeFlag] },
            },
            mrsc: {
                wnd: WND.dailyFirstRecharge,
                tap: () => this.leave(() => CfgOpFunc(JUMP.dailyRecharge)),
                shows: hasDailyTier,
                on: { events },
            },
            kflc: { ...this.linkTo(WND.rechargeTiers), shows: hasOpeningTier, on: { events } },
            hcps: { wnd: sevenDays.wnd, shows: sevenDays.shows, tap: () => this.leave(() => sevenDays.tap!()), on: { events } },
            hbzw: {
                ...this.linkTo(WND.petPositionGift),
                shows: () => BtlPosActMgr.Ins.isPetGiftOnSale(),
                on: { events },
            },
            ry: {
                wnd: WND.vipHub,
                draw(button) {
                    ui.SetBtnImg(button, hasFund() ? 'wd_maincity_41_png' : 'wld_wd00475_png');
                    ui.SetBtnText(button, ui.text(hasFund() ? TEXT.levelFund : TEXT.vipPrivileges));
                },
                tap: () => this.leave(() => ui.openFor(hasFund() ? WND.fundHub : WND.vipHub)),
                on: { events },
            },
        };
    }
}

class ArenaResLinkTbl extends BaseItemRenderer<SettleMentTblSkin, s_fail_op_item> {
    static skin = 'Settle_ment_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('img', () => {
            const { opId } = this.data;
            WndArenaRes.Ins.leave(() => (opId === JUMP.firstRecharge && openNextRecharge()) || CfgOpFunc(opId));
        });
    }

    override OnDataChg(): void {
        ui.SetBtnImg(this.parts.img, iconOf(this.data));
        ui.SetBtnText(this.parts.img, this.data.iconText);
    }
}
