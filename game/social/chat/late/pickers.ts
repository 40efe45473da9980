import type { DisplayObject, Group, TextInput, TouchEvent } from '#engine';
import { Ins, SIZE_RULE, UIMgr, VQScrObserver } from '#core';
import { BaseItemRenderer, CHAT_CFG, DEPTH, IconInfoMgr, ui, WND, WndBase } from '#game';
import { emojiCode } from '#late';
import type { BattlechatTblSkin, ChatSampleSkin, EmojiSkin, EmojiTbl as EmojiTblParts } from '#types';

/** A chat window as the pickers know it. */
interface ChatWindow {
    readonly curSkin: { username: TextInput } | null;
}
export interface IWndSampleCB extends ChatWindow {
    OnCustom(phrase: string): void;
}
export interface IWndEmojiLayer extends ChatWindow {
    addEmoji(code: string): void;
}

/** Space between a picker and the part below. */
const GAP = 20;

/** Puts a picker above a part of another window. */
function standAbove(picker: Group, part: DisplayObject | null): void {
    if (!part) return;
    const skin = picker.parent!,
        corner = part.localToGlobal(0, 0),
        { x, y } = skin.globalToLocal(corner.x, corner.y);
    picker.x = Math.min(x, skin.width - picker.width);
    picker.y = y - picker.height - GAP;
}

/** The tap that closes a picker counts for the field under it: the player goes on typing. */
function goOnTyping({ stageX, stageY }: TouchEvent, chat: ChatWindow | null): void {
    const input = chat?.curSkin?.username;
    if (input?.hitTest(stageX, stageY)) input.setFocus();
}

/** Ready-made phrases above the field to type in. */
export class WndChatSample extends WndBase<ChatSampleSkin> {
    static get Ins(): WndChatSample {
        return Ins(WndChatSample);
    }
    static wnd = { id: WND.quickPhrases, skin: 'ChatSampleSkin', zVal: DEPTH.tip, adapter: SIZE_RULE.stage, need_black: false };

    private caller: IWndSampleCB | null = null;
    private input: DisplayObject | null = null;

    OpenFor(caller: IWndSampleCB, input: DisplayObject): void {
        this.caller = caller;
        this.input = input;
        UIMgr.Ins.OpenWindow(WND.quickPhrases);
        ui.dropSecondTap();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('away', (e: TouchEvent) => {
            goOnTyping(e, this.caller);
            this.SimpleClose();
        });
        ui.InitList(this.curSkin?.custom, [], CustomTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQScrObserver, VQScrObserver.SIZE_CHG, () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin!;
        ui.SetListData(
            skin.custom,
            CHAT_CFG.quick_list.map(id => ui.text(id)),
        );
        standAbove(skin.cg, this.input);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.caller = this.input = null;
    }

    choose(phrase: string): void {
        this.caller?.OnCustom(phrase);
        this.SimpleClose();
    }
}

class CustomTbl extends BaseItemRenderer<BattlechatTblSkin, string> {
    static skin = 'battlechat_tblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this, () => WndChatSample.Ins.choose(this.data));
    }

    override OnDataChg(): void {
        ui.SetText(this.parts.rank, this.data);
    }
}

/** The emoji, above the button that opens them. */
export class WndEmoji extends WndBase<EmojiSkin> {
    static get Ins(): WndEmoji {
        return Ins(WndEmoji);
    }
    static wnd = { id: WND.emojiPicker, skin: 'EmojiSkin', zVal: DEPTH.tip, adapter: SIZE_RULE.stage, need_black: false };

    private caller: IWndEmojiLayer | null = null;
    private button: DisplayObject | null = null;

    OpenFor(caller: IWndEmojiLayer, button: DisplayObject): void {
        this.caller = caller;
        this.button = button;
        UIMgr.Ins.OpenWindow(WND.emojiPicker);
        ui.dropSecondTap();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('away', (e: TouchEvent) => {
            goOnTyping(e, this.caller);
            this.SimpleClose();
        });
        ui.InitList(this.curSkin?.face_list, IconInfoMgr.Ins.EmojiList, EmojiTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQScrObserver, VQScrObserver.SIZE_CHG, () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        standAbove(this.curSkin!.face_page, this.button);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.caller = this.button = null;
    }

    AddEmoji(code: string): void {
        this.caller?.addEmoji(code);
    }
}

class EmojiTbl extends BaseItemRenderer<EmojiTblParts, string> {
    static skin = 'emojiTbl';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this, () => WndEmoji.Ins.AddEmoji(emojiCode(this.data)));
    }

    override OnDataChg(): void {
        ui.SetImg(this.parts.emoji, this.data);
    }
}
