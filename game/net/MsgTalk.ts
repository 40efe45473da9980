import { escapeMarkup } from '#engine';
import { Message, NetMgr, i64, text, u16, u32, u8, type Field, type InBuffer } from '#core';
import {
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    MSG_TYPE,
    OK_ONLY,
    OnLoginGSvrFail,
    ReconnetMgr,
    TALK,
    UIFlyWndMgr,
    WndChoiceServer,
    WndConfirm,
    vqToRaviLocTargetEvent,
    ui,
} from '#game';
import { TEXT } from '#texts';

const WORDS = text(u8);
const HEADER: readonly [string, Field<any>][] = [
    ['unTxtAttribute', u16],
    ['u32SenderLookface', u32],
    ['u8SenderVipLev', u8],
    ['u8SenderLev', u16],
    ['u32Timestamp', u32],
    ['u32Rserve', u32],
    ['uid', i64],
    ['szSender', WORDS],
    ['szReceiver', WORDS],
    // Messages of the system may have several lines.
    ['szTalk', { ...WORDS, read: r => r.popString(r.popUint8()) }],
];

/** Talk of the whole server, notices, commands, and the texts that refuse a login. Its packets have no sub-op. */
export class MsgTalk extends Message {
    unTxtAttribute = 0;
    u32SenderLookface = 0;
    u8SenderVipLev = 0;
    /** Two bytes on the wire. */
    u8SenderLev = 0;
    u32Timestamp = 0;
    u32Rserve = 0;
    uid = 0;
    szSender = 'sender';
    szReceiver = 'rec';
    szTalk = '';

    /** A command for the server's console. */
    static createTestTalk(talk: string): MsgTalk {
        return new MsgTalk().BuildMsg(talk, TALK.command);
    }

    BuildMsg(talk: string, kind: number, uid = 0): this {
        this.setMsgType(MSG_TYPE.Talk);
        this.unTxtAttribute = kind;
        this.uid = uid;
        this.szTalk = talk;
        for (const [name, field] of HEADER) field.write(this.out!, this[name as keyof this]);
        return this;
    }

    read(r: InBuffer): void {
        for (const [name, field] of HEADER) Object.assign(this, { [name]: field.read(r) });
    }

    static override ProcessNew(_type: number, _length: number, r: InBuffer): void {
        const talk = new MsgTalk(0);
        talk.read(r);
        const { szTalk } = talk;
        switch (talk.unTxtAttribute) {
            case TALK.system2:
            case TALK.system:
                ChatInfoMgr.Ins.AddSys(szTalk);
                talk.addLine(CHANNEL.all, CHAT_LINE.system);
                break;
            case TALK.important:
                ChatInfoMgr.Ins.AddSys(szTalk, true);
                talk.addLine(CHANNEL.all, CHAT_LINE.system);
                break;
            case TALK.experienceTeam:
                talk.addLine(CHANNEL.experienceTeam, CHAT_LINE.system);
                break;
            case TALK.world:
            case TALK.world2:
            case TALK.world3:
                talk.addLine(CHANNEL.world, CHAT_LINE.player);
                break;
            case TALK.chatOnly:
                ChatInfoMgr.Ins.AddChat('', szTalk, 0, CHANNEL.all, 0, CHAT_LINE.system);
                break;
            case TALK.declaration:
                ChatInfoMgr.Ins.AddDeclare(szTalk);
                break;
            default:
                onRefused(szTalk);
        }
    }

    private addLine(channel: number, line: number): void {
        ChatInfoMgr.Ins.AddChat(
            this.szSender,
            line === CHAT_LINE.player ? escapeMarkup(this.szTalk) : this.szTalk,
            this.u8SenderVipLev,
            channel,
            this.u32SenderLookface,
            line,
            { player: this.uid },
        );
    }
}

/** The words by which a refused login tells its reason, and what follows; the first that is found counts. */
const REFUSALS: readonly [word: string, event: string, act: () => void][] = [
    ['MAX_PLAYER', 'max_player', () => WndChoiceServer.Ins.OnConnectGameSvrFailed(TEXT.serverFull)],
    ['SERVER_BUSY', 'server_busy', () => WndChoiceServer.Ins.OnConnectGameSvrFailed(TEXT.serverBusy)],
    ['SERVER_NOW_NOT_OPEN', 'server_now_not_open', () => WndChoiceServer.Ins.OnConnectGameSvrFailed(TEXT.serverNotOpen)],
    ['LOWER_VERSION', 'lower_version', () => refuseVersion(10)],
    ['LOWER_RESVERSION', 'lower_resversion', () => refuseVersion(11)],
    [
        'LOGIN_AGAIN',
        'login_again',
        () => {
            WndChoiceServer.Ins.IsConnectRet = true;
            ReconnetMgr.Ins.ShowLoginAgain();
        },
    ],
];

function refuseVersion(textId: number): void {
    WndChoiceServer.Ins.IsConnectRet = true;
    NetMgr.Disconnect();
    WndConfirm.Ins.openFor(ui.text(textId), OK_ONLY);
}

function onRefused(talk: string): void {
    const known = REFUSALS.find(([word]) => talk.includes(word));
    if (!known && talk.includes('ANSWER')) return;
    const [word, event] = known ?? ['ANSWER', 'answer'];
    vqToRaviLocTargetEvent(`login_gsvr_fail_${event}`, `登录GSvr失败 ${word}`);
    OnLoginGSvrFail();
    if (known) return known[2]();
    WndChoiceServer.Ins.IsConnectRet = true;
    UIFlyWndMgr.Ins.openErrorTipWindow(talk);
}
