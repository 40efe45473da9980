import { Ins } from '#core';
import { VQDataMgrBase } from '#game';

export class VQBox {
    x = 0;
    y = 0;
    w = 0;
    h = 0;
}

/** Describes one action of a look. Distances are in px, times in ms. */
export class VQActionInfo {
    /** Room that the figure takes meanwhile. */
    boxRole = new VQBox();
    /** The animation that is played for it. */
    relAction?: string;
    /** Plays on each target that a flying thing hits. */
    hitEffect?: string;
    hitEffectScale?: number;
    /** At this share of the target's height. */
    hitEffectPF?: number;
    /** Turned at random. */
    hitEffectRand?: boolean;
    /** Moves with the target. */
    hitEffectFlw?: boolean;
    hitType?: number;
    /** Knock-back: how far, and the times to get there, stay and return. */
    hitBack?: number;
    hitBackT?: number;
    hitBackHT?: number;
    hitBackRT?: number;
    /** An arrow flies as it is drawn. */
    arrowNoRotaion?: boolean;
    kEvt?: [frame: number, upX: number, upY: number, downX: number, downY: number][];
}

export type ActionSet = Readonly<Record<string, VQActionInfo | undefined>>;

const COMMENT = 'desc';
const entries = (it: object): [string, any][] => Object.entries(it).filter(([key]) => key !== COMMENT);

/** The descriptors of all actions, by look and action. */
export class VQActionInfoMgr extends VQDataMgrBase {
    static get Ins(): VQActionInfoMgr {
        return Ins(VQActionInfoMgr);
    }

    override dicData: Record<string, Record<string, VQActionInfo> | undefined> = {};
    private readonly defActInfo: ActionSet = Object.freeze({});

    override Init(key: string): boolean {
        const looks = this.getRes(key);
        if (!looks) return false;
        for (const [look, actions] of entries(looks))
            for (const [action, members] of entries(actions)) {
                const info: Record<string, any> = new VQActionInfo();
                for (const [name, value] of entries(members))
                    info[name] = typeof value === 'object' && !Array.isArray(value) ? Object.assign(info[name] ?? {}, value) : value;
                (this.dicData[look] ??= {})[action] = info as VQActionInfo;
            }
        return this.OnInitDone(key);
    }

    /** The actions of a look; an unknown look has none. */
    Query(look: string): ActionSet {
        return this.dicData[look] ?? this.GetDefault();
    }

    QueryAction(look: string, action: string): VQActionInfo | undefined {
        return this.dicData[look]?.[action];
    }

    GetDefault(): ActionSet {
        return this.defActInfo;
    }
}
