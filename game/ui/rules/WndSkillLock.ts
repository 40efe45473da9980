import { Ins } from '#core';
import { WND, WndRule } from '#game';

const STR_CONDITION = 38990020;

/** Says why a skill of an amulet doesn't work yet. */
export class WndSkillLock extends WndRule {
    static override get Ins(): WndSkillLock {
        return Ins(WndSkillLock);
    }
    static override wnd = { ...WndRule.wnd, id: WND.amuletSkillLock };

    openFor(reason: string): void {
        this.OpenFor(STR_CONDITION, reason);
    }
}
