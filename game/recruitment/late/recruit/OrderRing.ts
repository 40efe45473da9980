import { ArrayCollection, type TouchEvent } from '#engine';
import { UIEffect } from '#core';
import { BaseItemRenderer, GM_RECRUIT_CFG, LOTTERY_RECRUIT, s_level_lottery, ui, WND, type RingGroup } from '#game';
import { recruitOrder } from '#late';
import type { ShenJiangZhaoMuTbl } from '#types';
import { TEXT } from '#texts';

/** By the VIP level that opens an order early. */
const VIP_MARKS: Record<number, string> = { 2: 'wld_wd00396_1_png', 4: 'wld_wd00399_2_png' };

/** The recruit orders on a ring; the one in front is the current one. */
export class OrderRing {
    static isUnlocked(order: number, showTip = false): boolean {
        return s_level_lottery.Ins.CheckOpenLevAndVip(LOTTERY_RECRUIT, order, showTip);
    }

    static getOrderImg(order: number): string {
        return GM_RECRUIT_CFG.orders[order][OrderRing.isUnlocked(order) ? 'enable_img' : 'disable_img'];
    }

    constructor(
        private readonly group: RingGroup,
        row: typeof WndGMRecruitTbl,
        private readonly orders: readonly number[],
        private readonly onTurn?: (order: number) => void,
    ) {
        group.itemRenderer = row;
        group.dataProvider = new ArrayCollection(orders.map(order => ({ order, ring: this })));
    }

    get order(): number {
        return this.orders[this.group.GetActIndex()];
    }

    TurnOrder(order: number): void {
        this.group.validateNow();
        this.group.ActItem(this.orders.indexOf(order));
        this.redraw();
        this.onTurn?.(this.order);
    }

    redraw(): void {
        this.orders.forEach((_, i) => (this.group.getEleByItemIndex(i) as WndGMRecruitTbl | null)?.OnDataChg());
    }
}

export class WndGMRecruitTbl extends BaseItemRenderer<ShenJiangZhaoMuTbl, { order: number; ring: OrderRing }> {
    static skin = 'shen_jiang_zhao_mu_tbl';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => this.data.ring.TurnOrder(this.data.order));
    }

    override OnDataChg(): void {
        if (!this.data) return;
        const { parts } = this,
            { order, ring } = this.data,
            { lev_need, vip_lev_need } = recruitOrder(order);
        ui.SetImg(parts.body, OrderRing.getOrderImg(order));
        ui.SetStr(parts.title, TEXT.basicRecruit + order - 1);
        ui.SetStr(parts.txt, TEXT.recruitOpensAtLevel, lev_need);
        ui.SetImg(parts.vip_txt, VIP_MARKS[vip_lev_need] ?? '');
        ui.ShowCtrl(parts.lock, !OrderRing.isUnlocked(order));
        if (ring.order === order) UIEffect.AddEffectFront(parts.ani1, 'ui_ck001');
        else UIEffect.DelSeqAni(parts.ani1);
    }
}

/** An order with a way to the cards of its extra recruit. */
export class ExtraGMRecruitTbl extends WndGMRecruitTbl {
    override OnCreateTbl(): void {
        super.OnCreateTbl();
        ui.ShowCtrl(this.parts.ck, true);
        this.AddEvt('ck', (e: TouchEvent) => {
            e.stopPropagation();
            ui.openFor(WND.extraRecruitPreview, this.data.order);
        });
    }
}
