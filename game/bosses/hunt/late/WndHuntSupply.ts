import { Ins, Observer } from '#core';
import {
    AddRmbMgr,
    EVT_HUNT_SHOP_LOG,
    EVT_SHOP_GOODS,
    MainCommon,
    partN,
    s_gift,
    s_rmbpackage_lev,
    s_shop,
    SECOND_MS,
    ui,
    VQShopMgr,
    WND,
    WndBase,
} from '#game';
import { HuntSupplyFlag, HuntSupplyMgr, MsgGuild, packageContents, s_guild_job, s_guild_supply_shop } from '#late';
import type { HuntSupplySkin } from '#types';
import { TEXT } from '#texts';

/** The shop in which each supply stands. */
const SUPPLY_SHOPS: Readonly<Record<number, number>> = { 1: 185, 2: 186 };
/** The supply that is limited for the whole guild, too. */
export const GUILD_SUPPLY = 2;
const LOG_ROWS = 3;

/** A supply with its goods, and how often they were bought. */
export function supplyOf(type: number) {
    const row = s_guild_supply_shop.Ins.Query(type),
        shop = SUPPLY_SHOPS[type],
        goods = row && s_shop.Ins.Query(shop)?.find(it => it.goodID === row.shop_id);
    if (!row || !goods) return undefined;
    const bought = VQShopMgr.Ins.GetShopByType(shop)?.GetShopItemEx(row.shop_id)?.hasByeNum ?? 0,
        byGuild = HuntSupplyMgr.Ins.getBuyLog().length,
        isGuildSupply = type === GUILD_SUPPLY;
    const isBought = goods.canbyeNum > 0 && goods.canbyeNum <= bought;
    return {
        row,
        goods,
        isBought,
        isSoldOut: isBought || (isGuildSupply && byGuild >= row.guild_buy_limit),
        limit: isGuildSupply ? `${byGuild}/${row.guild_buy_limit}` : `${bought}/${goods.canbyeNum}`,
        pack: s_rmbpackage_lev.Ins.Query(row.lev),
    };
}

/** Two paid packages for hunters, one for the player and one for the guild. */
export class WndHuntSupply extends WndBase<HuntSupplySkin> {
    static get Ins(): WndHuntSupply {
        return Ins(WndHuntSupply);
    }
    static wnd = { id: WND.huntSupplies, skin: 'HuntSupplySkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const type of [1, 2]) ui.AddClickCTEvt(partN(this.curSkin, 'g', type)?.get, () => this.onGet(type));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_HUNT_SHOP_LOG, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        // The sale may end under the player's eyes.
        this.every(SECOND_MS, () => HuntSupplyMgr.Ins.CheckTime(true) || this.SimpleClose());
        const goods = s_guild_supply_shop.Ins.Query(GUILD_SUPPLY)?.shop_id;
        if (goods) MsgGuild.EliteShopBuyLogListReq(goods).send();
        HuntSupplyFlag.Ins.updFlag();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        for (const type of [1, 2]) this.showShop(type);
        this.showLog();
    }

    private showShop(type: number): void {
        const group = partN(this.curSkin, 'g', type),
            supply = supplyOf(type);
        if (!group || !supply) return;
        const { goods, row, isBought, isSoldOut, limit, pack } = supply;
        ui.SetText(group.name, goods.title);
        ui.SetStr(group.period, type === GUILD_SUPPLY ? TEXT.huntSupplyGuildLimit : TEXT.huntSupplyDailyLimit);
        ui.SetText(group.limit, limit);
        MainCommon.ShowGiftAuto(packageContents(row.lev, goods.itemObj), group, 'item');
        ui.ShowCtrl(group.extra_g, row.extra_gift > 0);
        ui.SetStr(group.extra_text, TEXT.huntSupplyForAllMembers);
        if (row.extra_gift) MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(row.extra_gift), group, 'extra_item');
        ui.SetBtnText(
            group.get,
            isSoldOut
                ? ui.text(isBought ? TEXT.packageBought : TEXT.huntSupplySoldOut)
                : ui.text(TEXT.huntSupplyPrice, pack?.rmb_by_yuan ?? 0),
        );
        ui.toggleAbleShow(group.get, !isSoldOut, TEXT.huntSupplyLimitReached);
    }

    private showLog(): void {
        const log = HuntSupplyMgr.Ins.getBuyLog();
        for (let n = 1; n <= LOG_ROWS; n++) {
            const line = partN(this.curSkin, 'buy_log', n),
                bought = log[n - 1];
            ui.ShowCtrl(line?.G1, !!bought);
            ui.ShowCtrl(line?.G2, !bought);
            if (!bought) continue;
            ui.SetText(line?.user_name, bought.szName);
            ui.SetText(line?.guild_job, s_guild_job.Ins.GetJobName(bought.u16Job));
        }
    }

    private onGet(type: number): void {
        const supply = supplyOf(type),
            { pack } = supply ?? {};
        if (!supply || supply.isSoldOut) return void ui.refuse(TEXT.huntSupplyLimitReached);
        if (pack) AddRmbMgr.Ins.PrepareToBuy2(pack.id);
    }
}
