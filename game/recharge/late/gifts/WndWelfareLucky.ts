import { Tween, type DisplayObject } from '#engine';
import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    AUSPICIOUS_BOX_SPIN_CLOCKWISE,
    AUSPICIOUS_BOX_SPIN_DURATION,
    AUSPICIOUS_BOX_SPIN_ROUNDS,
    DATA_SET,
    DEPTH,
    DRAW,
    EVT_ACHIEVE_PROGRESS,
    EVT_LUCKY_BOX_PRIZE,
    EVT_TREASURE_BOXES,
    gainEntries,
    GOAL,
    GOAL_CATEGORY,
    IconInfoMgr,
    ITEM,
    LotteryItemMgr,
    MainCommon,
    OPEN_TREASURE_BOX_COST,
    partN,
    s_achieve,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndOpenPackage,
    type Gains,
} from '#game';
import { AuspiciousBoxMgr, MsgVX2, s_auspicious_box, WndTreasureMap, type s_auspicious_box_item } from '#late';
import type { LuckyBoxSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 8;
const FULL = 360;

/** The wheel of a lucky box on the treasure map. Its key says which kind of box it is. */
export class WndWelfareLucky extends WndBase<LuckyBoxSkin> {
    static get Ins(): WndWelfareLucky {
        return Ins(WndWelfareLucky);
    }
    static wnd = { id: WND.treasureLuckyBox, skin: 'LuckyBoxSkin', zVal: DEPTH.recharge, need_black: true };

    /** How many were opened last. */
    curTimes = 1;
    private spinAngle = 0;
    private isSpinning = false;
    /** What the last boxes have brought, until the wheel stops. */
    private gains: Gains | null = null;

    SetItemInfo(gains: Gains): void {
        this.gains = gains;
        if (!this.IsSkinShow()) this.showGains();
    }

    private get key(): number {
        return WndTreasureMap.Ins.UseType === ITEM.luckyBoxKeyB ? ITEM.luckyBoxKeyB : ITEM.luckyBoxKeyA;
    }
    private get prizes(): s_auspicious_box_item[] {
        return s_auspicious_box.Ins.QueryByType(this.key);
    }
    /** The next gift for the number of boxes opened. */
    private get milestone() {
        return s_achieve.Ins.QueryTutorAch(GOAL_CATEGORY.luckyBoxes, this.key === ITEM.luckyBoxKeyA ? GOAL.luckyBoxA : GOAL.luckyBoxB);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('seek_one', () => this.OnGetOne(1), this, 500);
        this.AddClickCTEvt('seek_onekey', () => this.OnGetOne(5), this, 500);
        this.AddEvt('gift', this.showMilestone);
        for (let i = 1; i <= PLACES; i++) this.AddEvtObj(partN(this.curSkin, 'item', i), MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.isSpinning = false;
        this.turnTo(0);
        AuspiciousBoxMgr.Ins.ask();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_TREASURE_BOXES]) this.listen(Observer, event, this.showMoney);
        this.listen(Observer, EVT_LUCKY_BOX_PRIZE, ({ data }: { data: number }) => this.spin(data));
        this.listen(VQAttrObserver, this.key, this.showMoney);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        skin.frame.title = ui.text(this.key === ITEM.luckyBoxKeyA ? TEXT.silverBox : TEXT.goldBox);
        for (const { pos, rewardType, reward_num } of this.prizes)
            MainCommon.SetItemByIdEff(partN(skin, 'item', pos), rewardType, reward_num);
        this.showMoney();
    }

    private showMoney(): void {
        const { curSkin: skin, key, milestone } = this,
            icon = IconInfoMgr.Ins.QueryItem(key),
            tooFew = AuspiciousBoxMgr.Ins.getItems[key] ? this.shortage(5) : '';
        if (!skin) return;
        ui.SetText(skin.shop_money0, VQComAttrMgr.Ins.QueryAmount(key, 0, DATA_SET.items));
        for (const part of [skin.item, skin.cost_img0, skin.cost_img1]) ui.SetImg(part, icon);
        ui.SetImg(skin.show, key === ITEM.luckyBoxKeyA ? 'lucky_box_red_lit_png' : 'lucky_box_blue_lit_png');
        ui.SetStr(skin.seekone_cost, TEXT.luckyBoxCost, OPEN_TREASURE_BOX_COST[1]);
        // Boxes that can't be opened with any number of keys have no price.
        ui.showInLayout(skin.cost_img1, !tooFew);
        ui.SetText(skin.seek_onekey_cost, tooFew || ui.text(TEXT.luckyBoxCost, OPEN_TREASURE_BOX_COST[5]));
        for (const [part, count] of [[skin.seek_one, 1] as const, [skin.seek_onekey, 5] as const]) {
            ui.SetEnable(part, !this.isSpinning);
            ui.toggleAbleShow(part, !this.shortage(count), this.shortage(count));
        }
        ui.ShowCtrl(skin.gift, !!milestone);
        ui.ShowCtrl(skin.gift_flag, !!milestone?.CanGet());
        if (milestone) ui.SetText(skin.times, `${AchieveMgr.Ins.GetTotalVal(milestone.AchieveType)}/${milestone.GoalVal}`);
    }

    /** What the next gift holds; there it is claimed. */
    private showMilestone(): void {
        const { milestone: goal } = this;
        if (!goal) return;
        WndOpenPackage.Ins.SetInfo(goal.GiftID, goal.CanGet(), goal.GoalVal, goal.IsDone());
        WndOpenPackage.Ins.OpenFor(goal.AchieveType);
    }

    /** Why so many boxes can't be opened; empty if they lie on the map. */
    shortage(count: number): string {
        const left = AuspiciousBoxMgr.Ins.getItems[this.key] ?? 0;
        if (left >= count) return '';
        return left ? ui.text(TEXT.luckyBoxesLeft, left) : ui.text(TEXT.luckyBoxesAllOpened);
    }

    /** Opens so many boxes, unless the wheel still turns for the last ones. */
    OnGetOne(count = this.curTimes): void {
        const cost = OPEN_TREASURE_BOX_COST[count] ?? 0,
            shortage = this.shortage(count);
        if (shortage) return UIFlyWndMgr.Ins.openErrorTipWindow(shortage);
        if (this.isSpinning || !MainCommon.requireItems(this.key, cost)) return;
        if (MsgVX2.AuspiciousBoxOpenReq(this.key, count).send()) this.curTimes = count;
    }

    private spin(prizeId: number): void {
        const place = this.prizes.findIndex(it => it.id === prizeId);
        if (place < 0) return this.showGains();
        const end = FULL * AUSPICIOUS_BOX_SPIN_ROUNDS * AUSPICIOUS_BOX_SPIN_CLOCKWISE + ((place + 0.5) * FULL) / PLACES,
            wheel = { angle: this.spinAngle % FULL };
        this.isSpinning = true;
        this.showMoney();
        const turn = Tween.get(wheel, { onChange: () => this.turnTo(wheel.angle) }).to(
            { angle: end },
            1000 * AUSPICIOUS_BOX_SPIN_DURATION,
            'sineInOut',
        );
        turn.call(() => {
            this.isSpinning = false;
            this.showMoney();
            this.showGains();
        });
        this.untilHidden(() => Tween.removeAll(wheel));
    }

    private showGains(): void {
        const items = gainEntries(this.gains ?? {}).map(([type, count]) => LotteryItemMgr.Ins.createItem(type, count));
        this.gains = null;
        if (items.length) ui.openForArr(WND.drawResult, items, DRAW.luckyBox);
    }

    override OnClosed(): void {
        super.OnClosed();
        // The boxes were opened already, even if the wheel still turned.
        this.isSpinning = false;
        this.showGains();
    }

    private turnTo(angle: number): void {
        this.spinAngle = angle;
        const lit = Math.floor((((angle % FULL) + FULL) % FULL) / (FULL / PLACES));
        for (let i = 0; i < PLACES; i++) ui.ShowCtrl(partN(this.curSkin, 'flicker', i + 1) as DisplayObject, i === lit);
    }
}
