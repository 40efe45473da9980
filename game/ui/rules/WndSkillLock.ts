import { Ins } from '#core';
import { WND, WndRule } from '#game';
import { TEXT } from '#texts';

/** Says why a skill of an amulet doesn't work yet. */
export class WndSkillLock extends WndRule {
    static override get Ins(): WndSkillLock {
        return Ins(WndSkillLock);
    }
    static override wnd = { ...WndRule.wnd, id: WND.amuletSkillLock };

    openFor(reason: string): void {
        this.OpenFor(TEXT.skillCondition, reason);
    }
}
