import { Ins, SIZE_RULE, UIEffect, type SimplePt } from '#core';
import { DEPTH, PlayerMainMgr, ui, WND, WndBase } from '#game';
import type { UIBottomSkin } from '#types';
import { TEXT } from '#texts';

/** The kind of run that seeks a place, and no fight. */
const PATH_FINDING = 10;
/** In px of the map. */
const NEAR = 250;
const CHECK_MS = 500;

/** Each marker's effect, and its words. */
const MARKERS = { ui_zdsq: TEXT.fightingByItself, xunlu: TEXT.walkingByItself, xunlu2: TEXT.arrivingSoon };
type Marker = keyof typeof MARKERS;

/** The marker that says what the team does by itself: it fights, seeks its way, or has arrived. */
export class WndUIBottom extends WndBase<UIBottomSkin> {
    static get Ins(): WndUIBottom {
        return Ins(WndUIBottom);
    }
    static wnd = { id: WND.autoFightMarker, skin: 'UIBottomSkin', zVal: DEPTH.marker, stays: true, adapter: SIZE_RULE.stage };

    private marker: Marker | null = null;
    private pt: SimplePt | null = null;

    get showEffect(): boolean {
        return !!this.marker;
    }

    override OnInit(): void {
        super.OnInit();
        this.every(CHECK_MS, this.showPoint);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const fight = this.curSkin?.fight;
        ui.ShowCtrl(fight, this.showEffect);
        if (this.marker && UIEffect.GetEffect(fight, this.marker)) return;
        UIEffect.DelSeqAni(fight);
        if (!this.marker) return;
        UIEffect.AddEffectFront(fight, this.marker);
        ui.SetStr(this.curSkin?.doing, MARKERS[this.marker]);
    }

    /** @param point where the team walks to */
    ShowEffect(kind = 0, point: SimplePt | null = null): void {
        this.pt = point && { x: point.x, y: point.y };
        this.show(kind === PATH_FINDING ? 'xunlu' : 'ui_zdsq');
    }

    HideEffect(): void {
        this.pt = null;
        this.show(null);
    }

    private showPoint(): void {
        const { pt } = this,
            hero = pt && PlayerMainMgr.Ins.hero;
        if (hero && Math.hypot(pt.x - hero.worldX, pt.y - hero.worldY) <= NEAR) this.marker = 'xunlu2';
        this.OnUpdateUI();
    }

    private show(marker: Marker | null): void {
        this.marker = marker;
        this.OnUpdateUI();
    }
}
