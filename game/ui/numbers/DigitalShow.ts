import { BitmapText, type BitmapFont } from '#engine';
import { getScreenWidth, WorldInfoMgr } from '#core';
import { BITMAPFONT_CFG, DigitalShowManager, GetAssetData, VQConfig } from '#game';

/** What a number tells; each kind has its font, and some a motion of their own. */
export enum DIGITAL {
    hurt,
    skill,
    crit,
    heal,
    plain,
    click,
    money,
    shared,
    dodge,
    heart,
    shield,
}

const FONTS: Partial<Record<DIGITAL, string>> = {
    [DIGITAL.hurt]: 'hurt_fnt',
    [DIGITAL.skill]: 'hurt_fnt',
    [DIGITAL.crit]: 'crit_fnt',
    [DIGITAL.heal]: 'blood_fnt',
    [DIGITAL.shared]: 'hurt1_fnt',
    [DIGITAL.heart]: 'blow_heart_fnt',
    [DIGITAL.shield]: 'shield_fnt',
};

const NEW_MS = 400;
/** Width of the icons at the edges. */
const EDGE = 70;

function motionOf(kind: DIGITAL) {
    const v = VQConfig.DigitalVar;
    switch (kind) {
        case DIGITAL.skill:
            return [v.upingskill, v.scaleskill, v.disapperskill] as const;
        case DIGITAL.heal:
            return [v.upingbloodrestore, v.scalebloodrestore, v.disapperbloodrestore] as const;
        case DIGITAL.click:
            return [v.upingzg_click, v.scalezg_click, v.disapperzg_click] as const;
        case DIGITAL.money:
            return [v.uping_dro_pmoney, v.scale_drop_money, v.disapper_drop_money] as const;
        default:
            return [v.uping, v.scale, v.disapper] as const;
    }
}

/** A number that rises, grows and fades. It begins when its font is there. */
export class DigitalShow extends BitmapText {
    private kind = DIGITAL.hurt;
    private fontName = '';
    /** The text, also before the font is there. */
    wanted = '';
    private _timePass = 0;

    /** Give the number its place before: near an edge of the screen it moves away from there. */
    setNum(text: string, kind: DIGITAL): void {
        this.kind = kind;
        this.wanted = text;
        this.text = '';
        this.alpha = 1;
        this._timePass = 0;
        this.fontName = FONTS[kind] ?? 'damage_fnt';
        this.letterSpacing = BITMAPFONT_CFG[this.fontName]?.letterSpacing ?? 0;
        GetAssetData(this.fontName, this.OnGetFont, this);
    }

    private OnGetFont(font: BitmapFont | null, name: string): void {
        if (!font || name !== this.fontName) return;
        this.font = font;
        this.text = this.wanted;
        this.anchorOffsetX = this.width >> 1;
        this._timePass = 0;
        this.keepInSight();
    }

    /** The number is so new that others must not cover it yet. */
    get isNew(): boolean {
        return this._timePass < NEW_MS;
    }

    /** Keeps the number off the edges of the screen, where buttons stand. */
    private keepInSight(): void {
        // Numbers in windows stand where their part is.
        if (!(this.parent instanceof DigitalShowManager)) return;
        const half = this.width / 2 + EDGE,
            world = WorldInfoMgr.Ins;
        this.x = world.ScrToWorld_X(Math.max(half, Math.min(world.WorldToScr_X(this.x), getScreenWidth() - half)));
    }

    OnUpdate(dt: number): void {
        if (!this.text) return;
        const [up, grow, fade] = motionOf(this.kind),
            t = (this._timePass += dt);
        if (t < up.ut0) this.y -= (up.u0 / up.ut0) * dt;
        else if (t < up.ut0 + up.ut1) this.y -= (up.u1 / up.ut1) * dt;
        else if (t < up.ut0 + up.ut1 + up.ut2) this.y -= (up.u2 / up.ut2) * dt;

        const { s0, s1, s2, st0, st1 } = grow;
        this.scaleX = this.scaleY =
            t === dt ? s0 : t < st0 ? s0 + ((s1 - s0) * t) / st0 : t < st0 + st1 ? s1 + ((s2 - s1) * (t - st0)) / st1 : s2;

        const gone = t - fade.delayTime;
        if (gone >= fade.keepTime) DigitalShowManager.Ins.RemoveDigitalShow(this);
        else if (gone >= 0) this.alpha = 1 - gone / fade.keepTime;
    }

    _onDelete(): void {
        this._parent?.removeChild(this);
        this.text = this.fontName = '';
    }
}
