import { player } from '#engine';
import { TapMeaning } from '#core';
import { ReconnetMgr, ui } from '#game';
import { TEXT } from '#texts';

type Callback = (arg?: any) => unknown;
/** Marked-up text. Of a question that pays, what makes it: see `askToPay`. */
export type Question = string | (() => string);

/** The buttons of a dialog: a notice has one, a question two. */
export const OK_ONLY = 0;
export const YES_NO = 1;
/** The "don't ask again" boxes, by the window that keeps the choice. */
export const ASK_BOX = { amuletProtection: 5, petRebirth: 7 } as const;
/** Has "use" and "don't use" on the buttons, and does nothing when it is dismissed. */
export const USE_OR_NOT = 1;

/** A question to the player, or a notice that must be read. */
export class ConfirmCmd {
    /** The last one that was answered with yes. */
    private static last?: ConfirmCmd;

    /** What its dialog shows beside the text: see `OpenWindow` there. */
    extras: { isShowCheck?: number; isGMrecruit?: boolean; txtType?: number; isPetReBirth?: number; isTicked?: boolean } = {};
    private canBeRemoved = false;
    private cbOKObj: unknown = null;
    private cbOKFunc: Callback | null = null;
    private cbOKParam: unknown;
    private cbCancelObj: unknown = null;
    private cbCancelFunc: Callback | null = null;
    private cbCancelParam: unknown;

    private txtContent: string;
    /** What the player has tapped to be asked, and the number of the tap that said yes. */
    private readonly asker = player.touch.tapped;
    private yes = 0;

    /** @param styleShow `YES_NO` or `OK_ONLY` @param mustBeTop shows before all others */
    constructor(
        private readonly question: Question,
        private readonly styleShow: number = OK_ONLY,
        private readonly txtTitle: string | null = null,
        private readonly mustBeTop = false,
    ) {
        this.txtContent = typeof question === 'string' ? question : question();
    }

    get Style(): number {
        return this.styleShow;
    }
    get Content(): string {
        return this.txtContent;
    }
    get Title(): string | null {
        return this.txtTitle;
    }
    get Top(): boolean {
        return this.mustBeTop;
    }
    get CanRemove(): boolean {
        return this.canBeRemoved;
    }

    getTxtContent(): string {
        return this.txtContent;
    }

    /** Whether the next question takes the place of this one. */
    SetRemove(flag: boolean): void {
        this.canBeRemoved = flag;
    }

    SetOKCB(context: unknown, callback: Callback | null, arg?: unknown): void {
        this.cbOKObj = context;
        this.cbOKFunc = callback;
        this.cbOKParam = arg;
    }

    isFor(context: unknown): boolean {
        return this.cbOKObj === context;
    }

    SetCancelCB(context: unknown, callback: Callback | null, arg?: unknown): void {
        this.cbCancelObj = context;
        this.cbCancelFunc = callback;
        this.cbCancelParam = arg;
    }

    /** Whether both questions would do the same, whatever they say. Notices do nothing: only their text counts. */
    IsSimLike(other: ConfirmCmd): boolean {
        const isNotice = !this.cbOKFunc && !this.cbCancelFunc;
        return (
            (!isNotice || this.txtContent === other.txtContent) &&
            this.cbOKObj === other.cbOKObj &&
            this.cbOKFunc === other.cbOKFunc &&
            this.cbOKParam === other.cbOKParam &&
            this.cbCancelObj === other.cbCancelObj &&
            this.cbCancelFunc === other.cbCancelFunc &&
            this.cbCancelParam === other.cbCancelParam
        );
    }

    /** The same was asked there before, and what the yes has paid for is still on its way. The player has then been told. */
    get isTwice(): boolean {
        const { last } = ConfirmCmd;
        return !!last?.yes && last.asker === this.asker && last.txtContent === this.txtContent && ReconnetMgr.Ins.isUnderWay(last.yes);
    }

    /** Whether the text is fixed: it can't follow a change, so a yes to it must not pay. */
    get isPlain(): boolean {
        return typeof this.question === 'string';
    }

    /** The yes of a finger that taps on and on was meant for something else: such a question stays. */
    get isMeant(): boolean {
        return this.styleShow === OK_ONLY || TapMeaning.Ins.accept(this.txtContent);
    }

    /** What the question names still holds. If not, the player is told, and `Content` is what holds now: nothing if the offer is over. */
    isCurrent(): boolean {
        const now = typeof this.question === 'string' ? this.question : this.question();
        if (now === this.txtContent) return true;
        this.txtContent = now;
        return ui.refuse(now ? TEXT.offerChanged : TEXT.stateChanged);
    }

    OnOK(): void {
        ConfirmCmd.last = this;
        this.yes = player.touch.tap;
        this.cbOKFunc?.call(this.cbOKObj, this.cbOKParam);
    }

    OnCancel(): void {
        this.cbCancelFunc?.call(this.cbCancelObj, this.cbCancelParam);
    }

    /** The dialog went without an answer. A notice counts as read. */
    OnDefault(): void {
        if (this.cbCancelFunc && (this.styleShow === OK_ONLY || this.styleShow === YES_NO)) this.cbCancelFunc.call(this.cbCancelObj);
        else if (this.styleShow === OK_ONLY) this.cbOKFunc?.call(this.cbOKObj);
    }
}
