import { Ins } from '#core';
import { VQDataMgrBase } from '#game';

export type SkillEventRow = readonly [id: number, kind: number, ...params: unknown[]];

/** The events of shows. What the parameters mean stands at the class of each kind. */
export class SkillEventMgr extends VQDataMgrBase {
    static get Ins(): SkillEventMgr {
        return Ins(SkillEventMgr);
    }

    Query(eventId: number): SkillEventRow | undefined {
        return this.dicData[eventId];
    }
}
