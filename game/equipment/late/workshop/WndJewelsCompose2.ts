import { Ins } from '#core';
import {
    DATA_SET,
    FORGE_PLACES,
    ITEM,
    JEWEL_KINDS,
    JEWEL_RECIPES,
    jewelKind,
    MainCommon,
    MsgH5,
    NewJewelMgr,
    partN,
    s_item_create,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { mayComposeAllJewels } from '#late';
import type { JewelComposeAllSkin } from '#types';
import { TEXT } from '#texts';

const SEND_PAUSE_MS = 5000;

interface JewelOrder {
    id: number;
    times: number;
    money: number;
}

/** The recipes of each kind of jewel, from the lowest level up. */
const jewelRecipes = () =>
    Object.values(s_item_create.Ins.GetObj(JEWEL_RECIPES) ?? {}).map((rows = []) =>
        rows.flatMap(([id]) => s_item_create.Ins.Query(id) ?? []),
    );

/** How often each recipe can be made when what one level yields goes into the next. */
export function getComposeInfo(): JewelOrder[] {
    return jewelRecipes().flatMap(recipes => {
        let times = 0;
        return recipes
            .filter(recipe => MainCommon.CheckOpen(recipe.lev_req))
            .map(({ id, type1, money }) => {
                times = Math.floor((VQComAttrMgr.Ins.QueryAmount(type1, 0, DATA_SET.items) + times) / FORGE_PLACES);
                return { id, times, money: money * times };
            });
    });
}

/** Composes all jewels of the ticked kinds at once. */
export class WndJewelsCompose2 extends WndBase<JewelComposeAllSkin> {
    static get Ins(): WndJewelsCompose2 {
        return Ins(WndJewelsCompose2);
    }
    static wnd = { id: WND.jewelComposeAll, skin: 'JewelComposeAllSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const kind of JEWEL_KINDS) this.AddEvtObj(this.boxOf(kind), this.showTotal, this, 'change');
        this.AddClickCTEvt('bth_hc', this.onCompose, this, SEND_PAUSE_MS);
    }

    override OnInit(): void {
        super.OnInit();
        for (const kind of JEWEL_KINDS) ui.SetSelected(this.boxOf(kind), true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const made = jewelRecipes().flat();
        for (const kind of JEWEL_KINDS) {
            const box = this.boxOf(kind),
                best = made.findLast(recipe => jewelKind(recipe.id) === kind);
            ui.showInLayout(box, !!best);
            ui.SetBtnText(box, NewJewelMgr.Ins.getJTypeDesc(kind));
            MainCommon.SetItemImage(ui.getCtrl(box, 'jewel'), best?.id ?? 0);
        }
        this.showTotal();
    }

    private boxOf(kind: number) {
        return partN(this.curSkin, 'bt_auto_fight', JEWEL_KINDS.indexOf(kind) + 1);
    }

    private get orders(): JewelOrder[] {
        return getComposeInfo().filter(order => order.times > 0 && ui.IsSelected(this.boxOf(jewelKind(order.id))));
    }

    private get total(): number {
        return this.orders.reduce((sum, order) => sum + order.money, 0);
    }

    private showTotal(): void {
        const { total } = this;
        ui.SetText(this.curSkin?.cost_num, total);
        ui.ShowCtrl(this.curSkin?.cost_g, total > 0);
        ui.toggleAbleShow(this.curSkin?.bth_hc, total > 0);
    }

    private onCompose(): void {
        if (!mayComposeAllJewels()) return;
        const { orders, total } = this;
        if (total <= 0) return void ui.refuse(TEXT.noJewelsToCompose);
        if (!MainCommon.requireItems(ITEM.money, total)) return;
        if (MsgH5.OneKeyCreateClientSimulateResult(orders.length, Object.fromEntries(orders.map(order => [order.id, order]))).send())
            this.SimpleClose();
    }
}
