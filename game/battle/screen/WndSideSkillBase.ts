import { clearTimeout, setTimeout } from '#engine';
import { BATTLE_GOD_SPEAK_TIME, BattleMgr, WndBase } from '#game';

export interface SkillNotice {
    skillId: number;
    /** Camp 1 has cast it. */
    bAtker: boolean;
}

/** Announces the skills of a whole side, one after the other. */
export abstract class WndSideSkillBase<S> extends WndBase<S> {
    private readonly skillArr: SkillNotice[] = [];
    /** Runs while a banner shows. */
    private timer = 0;

    /** False when the skill has no banner. */
    protected abstract showBanner(skillId: number, side: 1 | 2): boolean;
    protected abstract hideBanners(): void;

    recvEvent({ data }: { data?: SkillNotice | null }): void {
        if (!data || !this.IsSkinShow() || !BattleMgr.Ins.InUIBtlStatus()) return;
        this.skillArr.push({ skillId: data.skillId, bAtker: data.bAtker });
        if (!this.timer) this.showNext();
    }

    override OnInit(): void {
        super.OnInit();
        this.reset();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.reset();
    }

    private reset(): void {
        clearTimeout(this.timer);
        this.skillArr.length = 0;
        this.showNext();
    }

    private showNext(): void {
        this.timer = 0;
        this.hideBanners();
        const notice = this.skillArr.shift();
        if (!notice) return;
        if (this.showBanner(notice.skillId, notice.bAtker ? 1 : 2)) this.timer = setTimeout(this.showNext, this, BATTLE_GOD_SPEAK_TIME);
        else this.showNext();
    }
}
