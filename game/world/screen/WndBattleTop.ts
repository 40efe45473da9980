import { Ins, SIZE_RULE, UIMgr } from '#core';
import { MainCommon, ui, VQAttrObserver, VQCardInfoMgr, VQComAttrMgr, WndBase } from '#game';
import type { BattleTopSkin } from '#types';

const ATTR = { name: 200000003, look: 200000004, level: 100000006, vip: 100000004, power: 100000018, money: 101, emoney: 100, gift: 102 };
const WND_PLAYER = 679,
    WND_GOLD = 242,
    WND_CONVERT = 231;

/** The bar over the map: who the player is and what he owns. */
export class WndBattleTop extends WndBase<BattleTopSkin> {
    static get Ins(): WndBattleTop {
        return Ins(WndBattleTop);
    }
    static wnd = { id: 610, skin: 'BattleTopSkin', zVal: 5010, stays: true, adapter: SIZE_RULE.stage };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('game_setting', () => ui.openFor(WND_PLAYER, 1));
        this.AddEvt('add_money', () => ui.openFor(WND_GOLD, 1));
        this.AddEvt('add_gift', () => UIMgr.Ins.OpenWindow(WND_CONVERT));
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of Object.values(ATTR)) this.listen(VQAttrObserver, id, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            attrs = VQComAttrMgr.Ins,
            amount = (id: number) => MainCommon.MoneyFormate(attrs.QueryAmount(id));
        ui.SetText(skin?.user_name, attrs.Query(ATTR.name, '', 0));
        ui.SetText(skin?.lev, `Lv.${VQCardInfoMgr.Ins.GetHeroInfo()?.Lev ?? -1}`);
        ui.SetText(skin?.battle_power, `戰力 ${amount(ATTR.power)}`);
        for (const part of ['money', 'emoney', 'gift'] as const) ui.SetText(skin?.[part], amount(ATTR[part]));
        MainCommon.showSelfRoleTopEff(skin?.eff);
    }
}
