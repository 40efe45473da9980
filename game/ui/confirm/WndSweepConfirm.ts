import { Ins, UIMgr } from '#core';
import { ConfirmCmd, ConfirmQueue, DEPTH, SessionMgr, ui, WND, WndBase, YES_NO, type ChoiceId, type Question } from '#game';
import type { SweepConfirmSkin } from '#types';
import { TEXT } from '#texts';

/** Asks the player, who may choose not to be asked the same again. Callers use `askOrAct`, or ask `needCheck` first. */
export class WndSweepConfirm extends WndBase<SweepConfirmSkin> {
    static get Ins(): WndSweepConfirm {
        return Ins(WndSweepConfirm);
    }
    static wnd = { id: WND.confirmWithCheckBox, skin: 'SweepConfirmSkin', zVal: DEPTH.confirmWithCheckBox, need_black: true };

    private readonly queue = new ConfirmQueue();
    private id: ChoiceId | undefined;
    private isShowDiscount = false;
    private isCheck = true;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_Yes', this.OnBtn_OK);
        this.AddEvt('Btn_Yes2', this.OnBtn_OK);
        this.AddEvt('Btn_No', this.OnBtn_Cancel);
        this.AddEvt('check', this.checkClick);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            command = this.queue.current;
        if (!skin || !command) return;
        const isQuestion = command.Style === YES_NO;
        ui.showInLayout(skin.Btn_No, isQuestion);
        ui.showInLayout(skin.Btn_Yes, isQuestion);
        ui.showInLayout(skin.Btn_Yes2, !isQuestion);
        ui.SetText(skin.Txt_Title, command.Title ?? ui.text(TEXT.notice));
        ui.SetTextFlow(skin.Txt_info, command.Content);
        ui.SetSelected(skin.check, this.isCheck);
        ui.ShowCtrl(skin.zhekou, this.isShowDiscount);
    }

    override OnClosed(): void {
        super.OnClosed();
        for (const it of this.queue.takeAll()) it.OnDefault();
    }

    /** @param showDiscount shows that it is cheaper now @param ticked whether the box is ticked at first */
    OpenWindow(command: ConfirmCmd, key: ChoiceId, showDiscount = false, ticked = true): void {
        if (command.isTwice) return;
        this.queue.add(command);
        this.id = key;
        this.isShowDiscount = showDiscount;
        this.isCheck = ticked;
        UIMgr.Ins.OpenWindow(WND.confirmWithCheckBox);
    }

    openFor(text: Question, key: ChoiceId, onOK: (arg?: any) => unknown, context: unknown = null, style: number = YES_NO): void {
        const command = new ConfirmCmd(text, style);
        command.SetOKCB(context, onOK);
        this.OpenWindow(command, key);
    }

    /** Asks, or acts at once if the player has switched this question off. @param ticked whether the box is ticked at first */
    askOrAct(text: Question, key: ChoiceId, act: () => unknown, ticked = true): void {
        if (!this.needCheck(key)) return void act();
        const command = new ConfirmCmd(text, YES_NO);
        command.SetOKCB(null, act);
        this.OpenWindow(command, key, false, ticked);
    }

    OnBtn_OK(): void {
        const { current } = this.queue;
        if (current && !current.isMeant) return;
        if (current && !current.isCurrent()) return current.Content ? this.OnUpdateUI() : this.OnBtn_Cancel();
        const done = this.queue.next();
        this.OnBtn_Close();
        done?.OnOK();
    }

    OnBtn_Cancel(): void {
        const done = this.queue.next();
        this.SimpleClose();
        done?.OnCancel();
    }

    private OnBtn_Close(): void {
        // The tick counts only with a yes: a player who has declined is asked again before he pays.
        if (this.id) SessionMgr.Ins.setSession(this.id, !this.isCheck);
        this.SimpleClose();
    }

    private checkClick(): void {
        this.isCheck = ui.IsSelected(this.curSkin?.check);
    }

    /** False once the player doesn't want to be asked this any more: then act at once. */
    needCheck(key: ChoiceId): boolean {
        return SessionMgr.Ins.getSession(key) ?? true;
    }
}
