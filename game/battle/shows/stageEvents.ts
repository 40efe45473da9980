// Events that stage a show: what the caster does and looks like, sound, the camera, banners.
import { ColorMatrixFilter } from '#engine';
import { CacheNew, Degree2Radian, MapMgr, Observer } from '#core';
import {
    CAMP,
    EVT_ELEMENT_SKILL_CAST,
    MapBackEffect,
    placeMapEffect,
    ROLE_ATTR,
    SoundMgr,
    VQRoleSuperSkillShow,
    VQSkillEvtBase,
    WndGodBattleSpeak,
    WndSkinBattleSpeak,
    type SkillEventKinds,
} from '#game';

/** An action that doesn't end holds no battle up. */
const MAX_ACTION = 3000;

/** Plays an action once: its name, whether the show lasts until it is over. */
class SkillEvtAction extends VQSkillEvtBase {
    private passed = 0;

    override Beg(): boolean {
        this.passed = 0;
        return this.roleOwner.SetAction(this.text(0), 1) && !!this.num(1);
    }

    override OnUpdate(dt: number): void {
        const role = this.roleOwner;
        this.passed += dt;
        this.isEnd = this.passed >= MAX_ACTION || role.ActionTag !== this.text(0) || !role.curAction.isSeqPlaying;
    }
}

/** Changes something of the caster over time: from, to, ms, whether it returns to the start afterwards. */
abstract class SkillEvtChange extends VQSkillEvtBase {
    private passed = 0;

    protected abstract apply(value: number): void;

    override Beg(): boolean {
        this.passed = 0;
        return true;
    }

    override OnUpdate(dt: number): void {
        this.passed += dt;
        this.isEnd = this.passed >= this.num(2);
        if (!this.isEnd) this.apply(this.num(0) + ((this.num(1) - this.num(0)) * this.passed) / this.num(2));
    }

    override OnRelease(): void {
        this.apply(this.num(this.num(3) ? 0 : 1));
        super.OnRelease();
    }
}

class SkillEvtFading extends SkillEvtChange {
    protected apply(alpha: number): void {
        this.roleOwner.alpha = alpha;
    }
}

/** Turns the figure around its middle. */
class SkillEvtRotate extends SkillEvtChange {
    protected apply(degrees: number): void {
        const body = this.roleOwner.getRootContainer(),
            middle = this.roleOwner.GetRelRoleH() / 2,
            angle = Degree2Radian(degrees);
        body.rotation = degrees;
        body.x = -middle * Math.sin(angle);
        body.y = middle * (Math.cos(angle) - 1);
    }
}

/** Factors of the size that the role has, with its buffs. */
class SkillEvtScale extends SkillEvtChange {
    protected apply(factor: number): void {
        const role = this.roleOwner;
        role.Scale = (role.AttrMgr.GetAttr(ROLE_ATTR.scale, 100) / 100) * role.scaleExt * factor;
    }
}

/** The factor stays while other shows change the size. */
class SkillEvtScale4Buff extends SkillEvtScale {
    protected override apply(factor: number): void {
        this.roleOwner.scaleExt = factor;
        super.apply(1);
    }
}

/** Each figure keeps its filter, since it is pooled with its role. */
const filters = new WeakMap<object, ColorMatrixFilter>();

/** Values are strengths from 0 to 1. */
abstract class SkillEvtFilter extends SkillEvtChange {
    protected abstract matrix(strength: number): number[];

    protected apply(strength: number): void {
        const body = this.roleOwner.getRootContainer(),
            filter = filters.get(body) ?? new ColorMatrixFilter();
        filters.set(body, filter);
        filter.matrix = this.matrix(strength);
        body.filters = strength ? [filter] : null;
    }
}

/** The fifth parameter is the colour. */
class SkillEvtColor extends SkillEvtFilter {
    protected matrix(strength: number): number[] {
        const [r, g, b] = [16, 8, 0].map(shift => (((this.num(4) >> shift) & 0xff) / 0xff) * strength),
            kept = 1 - strength;
        return [kept, 0, 0, 0, r, 0, kept, 0, 0, g, 0, 0, kept, 0, b, 0, 0, 0, 1, 0];
    }
}

class SkillEvtGray extends SkillEvtFilter {
    protected matrix(strength: number): number[] {
        const [r, g, b] = [0.3, 0.59, 0.11].map(share => share * strength),
            kept = 1 - strength;
        return [r + kept, g, b, 0, 0, r, g + kept, b, 0, 0, r, g, b + kept, 0, 0, 0, 0, 0, 1, 0];
    }
}

/** The caster slides behind a window: its x, y, width and height; x and y from, then to; whether it goes afterwards; ms; delay. */
class SkillEvtMask extends VQSkillEvtBase {
    private passed = 0;

    override Beg(): boolean {
        this.passed = 0;
        this.roleOwner.updateMask(this.num(0), this.num(1), this.num(2), this.num(3));
        this.slide(0);
        return this.num(9) > 0;
    }

    override OnUpdate(dt: number): void {
        const life = this.num(9),
            delay = this.num(10);
        this.passed += dt;
        this.isEnd = this.passed >= life;
        if (this.isEnd || this.passed > delay) this.slide(this.isEnd ? 1 : (this.passed - delay) / (life - delay));
    }

    override OnRelease(): void {
        if (this.num(8)) this.roleOwner.clearMask();
        super.OnRelease();
    }

    private slide(t: number): void {
        const body = this.roleOwner.getRootContainer();
        body.x = this.num(4) + (this.num(6) - this.num(4)) * t;
        body.y = this.num(5) + (this.num(7) - this.num(5)) * t;
    }
}

/** Leaves effects on the ground where the caster passes: effect, ms, ms between two. */
class SkillEvtTrail extends VQSkillEvtBase {
    private passed = 0;
    private nextAt = 0;

    override Beg(): boolean {
        this.passed = this.nextAt = 0;
        return true;
    }

    override OnUpdate(dt: number): void {
        const role = this.roleOwner;
        if (this.passed >= this.nextAt) {
            this.nextAt = this.passed + this.num(2);
            placeMapEffect(MapBackEffect, this.text(0), role.worldX, role.worldY, role.Scale, role.Scale);
        }
        this.passed += dt;
        this.isEnd = this.passed >= this.num(1);
    }
}

/** Another figure plays an action behind the caster: look, action with its side ("d_atk"), x, y, scale. */
class SkillEvtModel extends VQSkillEvtBase {
    override Beg(): boolean {
        const scale = this.num(4) || 1;
        this.roleOwner.EffectMgr.AddEffect(this.text(0), this.num(2), this.num(3), scale, scale, 0, false, 1, true, true, this.text(1));
        return false;
    }
}

/** Strength in x and in y, ms of one swing, ms in all. */
class SkillEvtShake extends VQSkillEvtBase {
    override Beg(): boolean {
        MapMgr.Ins.ShakeScr(this.num(0), this.num(1), this.num(2), this.num(3) / this.roleOwner.frameRateSTD);
        return false;
    }
}

/** Clones and fast battles would play one sound on top of itself. */
const SOUND_GAP = 80;

class SkillSound extends VQSkillEvtBase {
    override Beg(): boolean {
        SoundMgr.Ins.playEffectLimited(this.text(0), SOUND_GAP);
        return false;
    }
}

/** A banner above the caster: a row of `s_card_superskillshow`, or a text. */
class SkillEvtClient extends VQSkillEvtBase {
    override Beg(): boolean {
        const banner = CacheNew(VQRoleSuperSkillShow);
        banner.SetOwner(this.roleOwner);
        banner.Init(this.num(0) || this.text(0));
        return false;
    }
}

/** Announces a skill of a whole side. */
abstract class SkillEvtNotice extends VQSkillEvtBase {
    protected get notice(): { skillId: number; bAtker: boolean } {
        return { skillId: this.scData.skillID, bAtker: this.roleOwner.Camp === CAMP.own };
    }
}

class SkillEvtCastGodWnd extends SkillEvtNotice {
    override Beg(): boolean {
        WndGodBattleSpeak.Ins.recvEvent({ data: this.notice });
        Observer.dispatchEvent(EVT_ELEMENT_SKILL_CAST, this.notice);
        return false;
    }
}

class SkillEvtCastSkinWnd extends SkillEvtNotice {
    override Beg(): boolean {
        WndSkinBattleSpeak.Ins.recvEvent({ data: this.notice });
        return false;
    }
}

export const STAGE_EVENTS: SkillEventKinds = {
    2: SkillEvtAction,
    8: SkillEvtShake,
    9: SkillEvtClient,
    11: SkillEvtFading,
    13: SkillEvtRotate,
    15: SkillEvtScale,
    18: SkillEvtTrail,
    25: SkillSound,
    26: SkillEvtColor,
    27: SkillEvtMask,
    28: SkillEvtGray,
    29: SkillEvtCastGodWnd,
    30: SkillEvtCastSkinWnd,
    31: SkillEvtScale4Buff,
    32: SkillEvtModel,
};
