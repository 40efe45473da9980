import { type DisplayObject } from '#engine';
import { Ins, Observer, UIEffect, WND_INFO } from '#core';
import {
    EVT_EQUIP_POSITIONS,
    EVT_ITEMS,
    FLAG,
    Flag,
    MainCommon,
    ROLE_DOT,
    s_sys_open_limit,
    SYSTEM,
    ui,
    WND,
    WndRoleHeroTblBase,
} from '#game';

/** The weapon's page also leads to these. */
const LINE_DOTS = [ROLE_DOT.treasures, ROLE_DOT.wing, ROLE_DOT.mount];
const POSITION_FLAGS = [FLAG.equip, FLAG.equipEnhance, FLAG.newJewelEqp, FLAG.newJewelLev];

interface Feature {
    part: 'dress' | 'touxian' | 'yuanshen' | 'bt_weapon' | 'bt_xiancao' | 'drug';
    system?: number;
    flag?: [id: number, ...keys: number[]];
    /** The button shows only once this window exists. */
    needs?: number;
    open: () => void;
}

const FEATURES: Feature[] = [
    { part: 'dress', system: SYSTEM.wardrobe, flag: [FLAG.fashion], open: () => ui.openFor(WND.wardrobe) },
    { part: 'touxian', system: SYSTEM.headRank, flag: [FLAG.headRing], open: () => ui.openFor(WND.headRank) },
    { part: 'yuanshen', system: SYSTEM.spirit, flag: [FLAG.soul], open: () => ui.openFor(WND.spirit) },
    { part: 'bt_weapon', flag: [FLAG.role, ...LINE_DOTS], open: () => ui.openFor(WND.navigation, 5, 2) },
    { part: 'bt_xiancao', system: SYSTEM.maid, flag: [FLAG.cardMaid], open: () => ui.openFor(WND.navigation, 10, 1) },
    { part: 'drug', system: SYSTEM.drug, needs: WND.firstDrugPage, open: () => ui.openFor(WND.navigation, 7, 1) },
];

const isOpen = (system: number | undefined, showTip = false) => !system || s_sys_open_limit.Ins.checkOpen(system, showTip);

/** Loops an effect on a part while it has something to offer. Returns `isOn`. */
function glow(part: DisplayObject | undefined, effect: string, isOn: boolean): boolean {
    if (isOn) UIEffect.AddEffectFront(part, effect);
    else UIEffect.DelSeqAni(part);
    return isOn;
}

/** The hero's page of the role window: adds the strip of his features, and the red dots. */
export class WndRoleHeroTbl extends WndRoleHeroTblBase {
    static get Ins(): WndRoleHeroTbl {
        return Ins(WndRoleHeroTbl);
    }
    static wnd = { id: WND.roleHero, skin: 'RoleHeroSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const { part, system, open } of FEATURES) this.AddEvt(part, () => isOpen(system, true) && open());
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        for (const { part, system, flag: [id, ...keys] = [] } of FEATURES)
            if (id)
                this.bindDot(
                    skin?.[part].flag,
                    id,
                    () => isOpen(system) && (keys.length ? keys.some(key => Flag.Get(id, key)) : Flag.GetAll(id)),
                );
        for (const { pos, cell } of this.positions)
            this.bindDot(cell?.red, POSITION_FLAGS, () =>
                glow(
                    cell,
                    'ui_up',
                    POSITION_FLAGS.some(id => Flag.Get(id, pos)),
                ),
            );
        this.bindDot(skin?.role_lev_red, FLAG.role, () => glow(skin?.levUp, 'jingyan_sj1', !!Flag.Get(FLAG.role, ROLE_DOT.level)));
        this.bindDot(skin?.ring_red, FLAG.weddingRing, () => WND_INFO[WND.weddingRing] && Flag.GetAll(FLAG.weddingRing));
        for (const event of [EVT_ITEMS, EVT_EQUIP_POSITIONS]) this.listen(Observer, event, this.showChange);
    }

    protected override OnUpdateAttr(): void {
        super.OnUpdateAttr();
        this.onScrollIcon();
        this.showChange();
    }

    private onScrollIcon(): void {
        const systems = s_sys_open_limit.Ins;
        for (const { part, system, needs } of FEATURES) {
            if (!system) continue;
            MainCommon.SetLockLevButton(this.curSkin?.[part], systems.getLev(system), systems.getDay(system));
            ui.ShowCtrl(this.curSkin?.[part], systems.checkPreview(system) && (!needs || !!WND_INFO[needs]), true);
        }
    }

    private showChange(): void {
        ui.ShowCtrl(this.curSkin?.change_g, glow(this.curSkin?.change, 'tyanniu1', this.betterPieces().length > 0));
    }
}
