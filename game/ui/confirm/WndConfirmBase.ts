import { UIMgr } from '#core';
import { ASK_BOX, ConfirmCmd, ConfirmQueue, s_card_rebirth, s_item_type, ui, USE_OR_NOT, WND, WndBase, YES_NO, type Question } from '#game';
import type { ConfirmSkin } from '#types';
import { TEXT } from '#texts';

type Callback = (arg?: any) => unknown;

/** Shows what its queue holds, one after the other. */
export class WndConfirmBase extends WndBase<ConfirmSkin> {
    protected readonly wndID: number = 0;
    private readonly queue = new ConfirmQueue();

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_Yes', this.OnBtn_OK);
        this.AddEvt('Btn_Yes2', this.OnBtn_OK);
        this.AddEvt('Btn_No', this.OnBtn_Cancel);
        this.AddEvt('check', this.onDisclaimerChange);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            command = this.queue.current;
        if (!skin || !command) return;
        const isQuestion = command.Style === YES_NO,
            { isShowCheck, isGMrecruit, txtType, isPetReBirth, isTicked } = command.extras;
        ui.showInLayout(skin.Btn_No, isQuestion);
        ui.showInLayout(skin.Btn_Yes, isQuestion);
        ui.showInLayout(skin.Btn_Yes2, !isQuestion);
        ui.SetBtnText(skin.Btn_No, ui.text(txtType === USE_OR_NOT ? TEXT.dontUse : TEXT.cancel));
        ui.SetBtnText(skin.Btn_Yes, ui.text(txtType === USE_OR_NOT ? TEXT.use : TEXT.ok));
        ui.SetText(skin.Txt_Title, command.Title ?? ui.text(TEXT.notice));
        ui.SetTextFlow(skin.Txt_info, command.Content);
        ui.showInLayout(skin.check, !!isShowCheck);
        ui.SetSelected(skin.check, !!isTicked);
        ui.showInLayout(skin.recruit_G, !!isGMrecruit);
        ui.showInLayout(skin.yjby_g, !!isPetReBirth);
        if (isPetReBirth) this.showRebirthPrice(skin.yjby_g, isPetReBirth);
    }

    private showRebirthPrice({ item, item_num, item_type }: ConfirmSkin['yjby_g'], pet: number): void {
        const rebirth = s_card_rebirth.Ins.QueryBycardType(pet),
            price = rebirth && s_item_type.Ins.Query(rebirth.costType);
        if (!price) return;
        ui.SetImgEx(item, rebirth.costType);
        ui.SetText(item_num, price.emoney_price * rebirth.costNum);
        ui.SetImgEx(item_type, price.emoney_type);
    }

    override OnClosed(): void {
        super.OnClosed();
        // When the dialog is closed from outside, its questions count as answered: later nobody would know what they are about.
        for (const it of this.queue.takeAll()) this.dismiss(it);
    }

    /**
     * Asks a question; one that would do the same as another in the queue is left out.
     * @param isShowCheck the box below the text (`ASK_BOX`), 0 for none @param txtType `USE_OR_NOT`, or 0
     * @param isPetReBirth card type; shows what the items of one rebirth cost
     */
    OpenWindow(command: ConfirmCmd, isShowCheck = 0, isGMrecruit = false, txtType = 0, isPetReBirth = 0): void {
        if (this.waits(it => it.IsSimLike(command)) || command.isTwice) return;
        command.extras = { isShowCheck, isGMrecruit, txtType, isPetReBirth };
        this.queue.add(command);
        UIMgr.Ins.OpenWindow(this.wndID);
    }

    private waits(test: (it: ConfirmCmd) => boolean): boolean {
        // No question waits in a dialog that was closed before it was shown.
        if (!UIMgr.Ins.IsWndOpn(this.wndID)) this.queue.takeAll();
        return this.queue.some(test);
    }

    /** @param style `YES_NO` or `OK_ONLY` */
    openFor(
        text: Question,
        style: number = YES_NO,
        context: unknown = null,
        onOK: Callback | null = null,
        onCancel: Callback | null = null,
    ): void {
        const command = new ConfirmCmd(text, style);
        if (onOK) command.SetOKCB(context, onOK);
        if (onCancel) command.SetCancelCB(context, onCancel);
        this.OpenWindow(command);
    }

    /** Asks a question, unless one with the same text waits. */
    openForFilter(text: Question, ...rest: [style?: number, context?: unknown, onOK?: Callback | null, onCancel?: Callback | null]): void {
        const content = typeof text === 'string' ? text : text();
        if (content && !this.waits(it => it.Content === content)) this.openFor(text, ...rest);
    }

    /** Whether a question that was asked with this context waits for its answer. */
    asks(context: object): boolean {
        return this.waits(it => it.isFor(context));
    }

    /** Takes back the questions that were asked with this context: what they are about is over. */
    withdraw(context: object): void {
        if (this.queue.withdraw(context)) this.showCurrent();
    }

    OnBtn_OK(): void {
        const { current } = this.queue;
        if (current && !current.isMeant) return;
        if (!current || current.isCurrent())
            this.answer(it => {
                this.keepChoice(it);
                it.OnOK();
            });
        else if (current.Content) this.OnUpdateUI();
        else this.answer(it => it.OnCancel());
    }

    OnBtn_Cancel(): void {
        this.answer(it => {
            // With `USE_OR_NOT` the other button is an answer, too.
            if (it.extras.txtType === USE_OR_NOT) this.keepChoice(it);
            it.OnCancel();
        });
    }

    override SimpleClose(): void {
        this.answer(it => this.dismiss(it));
    }

    private dismiss(command: ConfirmCmd): void {
        if (command.extras.txtType !== USE_OR_NOT) command.OnDefault();
    }

    /** The answer may ask the next question. */
    private answer(how: (it: ConfirmCmd) => void): void {
        const done = this.queue.next();
        if (done) how(done);
        this.showCurrent();
    }

    private showCurrent(): void {
        if (this.queue.current) this.OnUpdateUI();
        else this.DoCloseWnd();
    }

    DoCloseWnd(): void {
        UIMgr.Ins.CloseWindow(this.wndID);
        // The offline report may lie beneath: a player who has answered goes on playing.
        UIMgr.Ins.CloseWindow(WND.offlineReport);
    }

    private onDisclaimerChange(): void {
        const { current } = this.queue;
        if (current) current.extras.isTicked = ui.IsSelected(this.curSkin?.check);
    }

    /** The window that asked keeps a ticked "don't ask again". */
    private keepChoice({ extras: { isShowCheck, isTicked } }: ConfirmCmd): void {
        if (!isTicked) return;
        if (isShowCheck === ASK_BOX.amuletProtection) ui.callWndFn(WND.amuletWorkshop, 'setOnShowConfirm', false);
        if (isShowCheck === ASK_BOX.petRebirth) ui.callWndFn(WND.petRebirth, 'setOnShowConfirmOneKey', false);
    }
}
