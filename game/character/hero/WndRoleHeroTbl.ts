import { type DisplayObject } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    anyDotLit,
    BsnsSerInfoMgr,
    CARD_KIND,
    EVT_ACTIVITY_LIST,
    EVT_EQUIP_POSITIONS,
    EVT_ITEMS,
    Flag,
    FLAG,
    flagOfDot,
    MainCommon,
    NAV_PAGE,
    OTHER_MASTERS,
    ROLE_DOT,
    s_sys_open_limit,
    SYSTEM,
    TREASURE_TAB,
    ui,
    WND,
    WndRoleHeroTblBase,
    type Dot,
} from '#game';

/** The weapon's page also leads to these. */
const LINE_DOTS = [ROLE_DOT.treasures, ROLE_DOT.wing, ROLE_DOT.mount].map((key): Dot => [FLAG.role, key]);
/** What a tap on a worn piece leads to. Better pieces show at the button that puts them on. */
const POSITION_FLAGS = [FLAG.equipEnhance, FLAG.newJewelEqp, FLAG.newJewelLev];
/** Marks that show while one of these activities runs. */
const ACTIVITY_MARKS = [
    ['fa_1', [2004, 152, 183]],
    ['fa_2', [2003, 151, 182]],
] as const;

interface Feature {
    part: 'dress' | 'touxian' | 'yuanshen' | 'bt_weapon' | 'bt_xiancao' | 'drug';
    system: number;
    dots?: Dot[];
    /** Shown before the system is announced. */
    isAlwaysShown?: boolean;
    /** The button shows only once this window exists. */
    needs?: number;
    open: () => void;
}

const FEATURES: Feature[] = [
    { part: 'dress', system: SYSTEM.wardrobe, dots: [FLAG.fashion], open: () => ui.openFor(WND.wardrobe) },
    { part: 'touxian', system: SYSTEM.headRank, dots: [FLAG.headRing], open: () => ui.openFor(WND.headRank) },
    { part: 'yuanshen', system: SYSTEM.spirit, dots: [FLAG.soul], open: () => ui.openFor(WND.spirit) },
    {
        part: 'bt_weapon',
        system: SYSTEM.godWeapon,
        isAlwaysShown: true,
        dots: [...LINE_DOTS, [FLAG.spCard, CARD_KIND.beast]],
        open: () => ui.openFor(WND.navigation, NAV_PAGE.treasures, TREASURE_TAB.godWeapon),
    },
    {
        part: 'bt_xiancao',
        system: SYSTEM.maid,
        dots: [FLAG.cardMaid, [FLAG.spCard, CARD_KIND.lineage]],
        open: () => ui.openFor(WND.navigation, NAV_PAGE.maids),
    },
    { part: 'drug', system: SYSTEM.drug, needs: WND.firstDrugPage, open: () => ui.openFor(WND.navigation, NAV_PAGE.drugs) },
];

const isOpen = (system: number, showTip = false) => s_sys_open_limit.Ins.checkOpen(system, showTip);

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
        for (const { part, system, dots } of FEATURES)
            if (dots) this.bindDot(skin?.[part].flag, dots.map(flagOfDot), () => isOpen(system) && anyDotLit(dots));
        for (const { pos, cell } of this.positions)
            this.bindDot(cell?.red, POSITION_FLAGS, () =>
                glow(
                    cell?.up,
                    'ui_up',
                    POSITION_FLAGS.some(id => Flag.Get(id, pos)),
                ),
            );
        for (const [part, master] of OTHER_MASTERS) this.bindDot(skin?.[part].flag, FLAG.master, () => Flag.Get(FLAG.master, master));
        this.bindDot(skin?.role_lev_red, FLAG.role, () => glow(skin?.levUp, 'jingyan_sj1', !!Flag.Get(FLAG.role, ROLE_DOT.level)));
        this.bindDot(skin?.ring_red, FLAG.weddingRing);
        for (const event of [EVT_ITEMS, EVT_EQUIP_POSITIONS]) this.listen(Observer, event, this.showChange);
        this.listen(Observer, EVT_ACTIVITY_LIST, this.showActivityMarks);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showActivityMarks();
    }

    private showActivityMarks(): void {
        for (const [part, types] of ACTIVITY_MARKS)
            ui.ShowCtrl(
                this.curSkin?.[part],
                types.some(type => BsnsSerInfoMgr.Ins.ShowIcon(type)),
            );
    }

    protected override OnUpdateAttr(): void {
        super.OnUpdateAttr();
        this.onScrollIcon();
        this.showChange();
    }

    private onScrollIcon(): void {
        const systems = s_sys_open_limit.Ins;
        for (const { part, system, needs, isAlwaysShown } of FEATURES) {
            MainCommon.SetLockLevButton(this.curSkin?.[part], systems.getLev(system), systems.getDay(system));
            ui.showInLayout(this.curSkin?.[part], (isAlwaysShown || systems.checkPreview(system)) && (!needs || ui.isBuilt(needs)));
        }
    }

    private showChange(): void {
        ui.ShowCtrl(this.curSkin?.change_g, glow(this.curSkin?.change, 'tyanniu1', this.betterPieces().length > 0));
    }
}
