import { classNameOf, Label, Rect, type DisplayObject, type TextRun } from '#engine';
import { CacheDelete, CacheNew, SceneMgr, UIMgr, UISkinBase, WND_INFO } from '#core';

const CLASS_COLOR = 0x0cff0c,
    DASH_COLOR = 0x00ff00;

/** Lists the windows on the screen with their classes and skins, for those at work on them. */
export class UIDebugOverlay {
    private shown: DisplayObject[] = [];

    draw(): void {
        this.clear();
        const mgr = UIMgr.Ins,
            top = mgr._children.filter(c => c instanceof UISkinBase);
        let y = 50,
            width = 0;
        const list = (skins: readonly UISkinBase[]) => {
            for (const skin of skins) {
                const label = this.add(CacheNew(Label));
                label.size = 16;
                label.touchEnabled = false;
                label.textFlow = this.describe(skin);
                label.x = 10;
                label.y = y;
                y += label.height + 2;
                width = Math.max(width, label.width);
            }
        };
        list(top);
        y += 20;
        list([...mgr.QuerySkinBuffer().values()].filter(s => mgr.IsWndOpn(s.ID) && s._parent !== mgr));
        const back = this.add(CacheNew(Rect), 0);
        back.x = 8;
        back.y = 42;
        back.width = width + 4;
        back.height = y - 40;
        back.fillColor = 0x2c2c2c;
        back.fillAlpha = 0.7;
        back.touchEnabled = false;
    }

    clear(): void {
        for (const it of this.shown) {
            it._parent?.removeChild(it);
            CacheDelete(it);
        }
        this.shown = [];
    }

    private add<T extends DisplayObject>(it: T, at = this.shown.length): T {
        const layer = SceneMgr.Ins.ScreenEffect;
        layer.addChildAt(it, layer.numChildren - this.shown.length + at);
        this.shown.push(it);
        return it;
    }

    private describe({ ID }: UISkinBase): TextRun[] {
        const info = WND_INFO[ID],
            style = { textColor: CLASS_COLOR };
        return [
            { text: info ? classNameOf(info.cls.Ins) : String(ID), style },
            { text: ' -- ', style: { textColor: DASH_COLOR } },
            { text: info?.skin ?? '', style },
        ];
    }
}
