import { s_gift, s_loop_achieve, timeLeftText, WndBase, type s_loop_achieve_item, ui } from '#game';
import { TEXT } from '#texts';

const TICK_MS = 500;

export const loopOf = ({ type, group, order }: Pick<s_loop_achieve_item, 'type' | 'group' | 'order'>) =>
    s_loop_achieve.Ins.queryItem(type, group, order);

export const loopsOfKind = (kind: number): s_loop_achieve_item[] => s_loop_achieve.Ins.itemsOfType(kind);

export const dropItemOf = (loop: s_loop_achieve_item): number => s_gift.Ins.QueryImm(loop.drop_gift)[0]?.itemtype ?? 0;

export const leftTimeText = (seconds: number): string => (seconds > 0 ? timeLeftText(seconds) : ui.text(TEXT.loopOver));

/** A window of a loop activity, which counts its time down. */
export abstract class WndLoopPage<S> extends WndBase<S> {
    override OnInit(): void {
        super.OnInit();
        this.every(TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTime();
    }

    protected abstract showTime(): void;
}
