import { Ins, UIMgr } from '#core';
import {
    ATTR,
    CommonItemTbl,
    MainCommon,
    OFFLINE_GIFT,
    ownAttr,
    partN,
    rowLayout,
    s_gift,
    s_offline_map,
    SECOND_MS,
    ui,
    WND,
    WndBaseAutoClose,
    type AutoCloseConf,
    type s_offline_map_item,
} from '#game';
import type { OfflineUpgradeSkin } from '#types';
import { TEXT } from '#texts';

/** What `earnings1` to `earnings5` compare. */
const COLUMNS = ['money', 'exp', 'exp_crystal', 'pet_stone', 'equip_quality'] as const;

/** After a move to the next stage: its idle income beside that of the one before. */
export class WndOfflineProfitUpgrade extends WndBaseAutoClose<OfflineUpgradeSkin> {
    static get Ins(): WndOfflineProfitUpgrade {
        return Ins(WndOfflineProfitUpgrade);
    }
    static wnd = { id: WND.offlineIncomeRise, skin: 'OfflineUpgradeSkin', need_black: true };

    private incomes: [before: s_offline_map_item, now: s_offline_map_item] | null = null;

    openFor(): void {
        // The attribute names the new stage even while its map still loads.
        const stage = ownAttr(ATTR.mainMap),
            [before, now] = [stage - 1, stage].map(id => s_offline_map.Ins.Query(id));
        if (!before || !now) return;
        this.incomes = [before, now];
        UIMgr.Ins.OpenWindow(WND.offlineIncomeRise);
    }

    override getAutoCloseConf(): AutoCloseConf {
        return { interval: SECOND_MS, repeat: OFFLINE_GIFT.upgrade_close_timer / SECOND_MS, auto_close: true };
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetStr(this.curSkin?.time, TEXT.closesIn, Math.ceil((total - elapsed) / SECOND_MS));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const list of [this.curSkin?.list1, this.curSkin?.list2]) ui.InitList(list, [], CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.incomes) return;
        const [before, now] = this.incomes,
            hasRisen = (key: (typeof COLUMNS)[number]) => !!now[key] && now[key] !== before[key];
        ui.SetText(skin.chapter_name, now.chapter_name);
        COLUMNS.forEach((key, i) => {
            const line = partN(skin, 'earnings', i + 1);
            ui.showInLayout(line, hasRisen(key));
            ui.SetText(line?.num1, MainCommon.MoneyFormate(before[key]));
            ui.SetText(line?.num2, MainCommon.MoneyFormate(now[key]));
        });
        ui.showInLayout(skin.drops, hasRisen('equip_quality'));
        ui.SetListData(skin.list1, [...s_gift.Ins.QueryImm(before.pkg)]);
        ui.SetListData(skin.list2, [...s_gift.Ins.QueryImm(now.pkg)]);
    }
}
