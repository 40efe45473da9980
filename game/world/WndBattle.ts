import type { Event, RadioButton } from '#engine';
import { Ins, UIMgr, WND_INFO } from '#core';
import { s_team, ui, VQAttrObserver, VQCardInfoMgr, VQComAttrMgr, WndBase } from '#game';
import type { BattleSkin } from '#types';

const ATTR_EXP = 3,
    ATTR_LEVEL = 100000006;

/** Window behind each tab, and what it opens with. */
const PAGES: Record<number, [wnd: number, ...args: unknown[]]> = {
    2: [676, 1],
    3: [554, 1],
    4: [206, 1],
    5: [705, 5],
    6: [711, 1],
    7: [822],
};

/** The bar below the map: the ways to the large features, and the experience of the player's team. */
export class WndBattle extends WndBase<BattleSkin> {
    static get Ins(): WndBattle {
        return Ins(WndBattle);
    }
    static wnd = { id: 611, skin: 'BattleSkin', zVal: 5011, stays: true };

    /** The tab chosen last. */
    tab = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('btBattle', this.OnChangeTab);
        this.AddEvt('btBattle', () => UIMgr.Ins.CloseAllWindow());
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR_EXP, ATTR_LEVEL]) this.listen(VQAttrObserver, id, this.updTeamExp);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updTeamExp();
    }

    updTeamExp(): void {
        const hero = VQCardInfoMgr.Ins.GetHeroInfo(),
            need: number = hero ? (s_team.Ins.Query(hero.Lev)?.exp ?? 0) : 0;
        const held = VQComAttrMgr.Ins.QueryAmount(ATTR_EXP),
            bar = this.curSkin?.pro;
        ui.SetPrgInfo(bar, held, need, 0, false);
        ui.SetPrgText(bar, `${need ? Math.floor((held / need) * 100) : 0}%`);
    }

    private OnChangeTab(e: Event): void {
        this.changeTab(Number((e.currentTarget as RadioButton['group'])!.selectedValue));
    }

    changeTab(tab: number): void {
        this.tab = tab;
        const page = PAGES[tab];
        if (!page) return;
        if (!WND_INFO[page[0]]) return ui.SetSelected(this.curSkin?.btBattle, true);
        UIMgr.Ins.CloseAllWindow();
        ui.openFor(...(page as [number]));
    }
}
