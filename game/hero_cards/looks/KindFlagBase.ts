import {
    FlagBase,
    JOB_GROWTH_LINES,
    MainCommon,
    s_card,
    s_sys_open_limit,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    type CardInfo,
    type s_card_item,
} from '#game';

/** The cards that the table has of some kinds. */
export const cardRowsOf = (...kinds: number[]): s_card_item[] => kinds.flatMap(kind => s_card.Ins.views(s_card.Ins.QueryByType(kind)));

export const activationItemsOf = (...kinds: number[]): number[] => cardRowsOf(...kinds).flatMap(row => row.activate_item || []);

/** The card that carries a kind's rank. */
export const mainCardOf = (kind: number): CardInfo | null => VQCardInfoMgr.Ins.GetCardInfoById(VQUserCardInfoMgr.Ins.GetCardInit(kind));

/** The system that opens a growth line; the other lines have no bar. */
export const lineSystemOf = (kind: number): number | undefined => JOB_GROWTH_LINES.find(line => line.kind === kind)?.system;

export function hasLineLevel(kind: number): boolean {
    const system = lineSystemOf(kind);
    return !system || MainCommon.CheckTeamLev(s_sys_open_limit.Ins.getLev(system));
}

/** Base of the red dots whose first key is a card kind. */
export abstract class KindFlagBase extends FlagBase {
    protected abstract readonly kinds: readonly number[];

    /** Sets the keys of one kind. */
    protected abstract updateKind(kind: number): void;

    override UpdateOp(): void {
        this.Reset();
        for (const kind of this.kinds) this.updateKind(kind);
    }
}
