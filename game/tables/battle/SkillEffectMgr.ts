import { Ins } from '#core';
import { _SD, RowOf, TableOf } from '#game';

export class SkillEffectData extends RowOf({
    id: 0,
    desc: '',
    main_tag: '',
    sub_tag: '',
    /** Which figures the effect is put on. */
    targets: 0,
    sX: _SD(5, 1),
    sY: _SD(6, 1),
    oX: _SD(7, 0),
    oY: _SD(8, 0),
    offX: _SD(9, 0),
    offY: _SD(10, 0),
    /** How often it plays. */
    PTimes: _SD(11, 1),
    isBack: _SD(12, 0),
}) {}

/** Where and how the effects of skills are shown. */
export class SkillEffectMgr extends TableOf(SkillEffectData) {
    static get Ins(): SkillEffectMgr {
        return Ins(SkillEffectMgr);
    }

    QueryItem(id: number): SkillEffectData | undefined {
        return this.at(id);
    }
}
