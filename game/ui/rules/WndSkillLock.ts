import { Ins } from '#core';
import { WndRule } from '#game';

const STR_CONDITION = 38990020;

/** Says why a skill of an amulet doesn't work yet. */
export class WndSkillLock extends WndRule {
    static override get Ins(): WndSkillLock {
        return Ins(WndSkillLock);
    }
    static override wnd = { ...WndRule.wnd, id: 978 };

    openFor(reason: string): void {
        this.OpenFor(STR_CONDITION, reason);
    }
}
