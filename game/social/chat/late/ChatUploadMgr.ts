import { Event, HttpRequest } from '#engine';
import { ilog, Ins, md5 } from '#core';
import {
    ATTR,
    BuildSettings,
    Config,
    getTimeServer2YYMMDDHHMMSS,
    OnUrlErr,
    ownAttr,
    ownName,
    PLATFORM_ACTION,
    SDKProxy,
    SerTimeMgr,
    VqConnectServer,
} from '#game';
import { VQBuddyInfoMgr, VQBuddySdkInfoMgr } from '#late';

/** Kinds of lines that are copied; the last one goes to a single player. */
export const UPLOAD = { world: 2, crossServer: 3, private: 4 } as const;

/** What a platform calls the kinds 0 to 5, by the way in which it wants reports. The first stands for kinds without a name. */
const PLATFORM_KINDS: Record<number, readonly number[] | undefined> = {
    1: [0, 2, 3, 4, 1],
    2: [9, 6, 4, 2, 1, 7],
    3: [3, 5, 3, 4, 1],
};

/** Copies what the player says to the chat monitor, and to platforms that ask for it. */
export class ChatUploadMgr {
    static get Ins(): ChatUploadMgr {
        return Ins(ChatUploadMgr);
    }

    /** @param receiver of a private line */
    uploadChat(kind: number, text: string, receiver = 0): void {
        this.uploadChat2VQ(kind, text);
        this.uploadChat2SDK(kind, text, receiver);
    }

    uploadChat2VQ(kind: number, text: string): void {
        const server = VqConnectServer.Ins,
            group = Config.GetGsCode(),
            gsId = server.GetSvrID(),
            timestamp = String(getTimeServer2YYMMDDHHMMSS()).padStart(12, '0');
        const fields = {
            p: Config.AS_PRODUCT,
            sdk_type: Config.CUR_SDK_TYPE,
            gs_group: group,
            gs_id: gsId,
            sdk_uid: server.SDK_UID,
            user_id: ownAttr(ATTR.id),
            username: ownName(),
            chat_type: kind,
            chat: text,
            uid: server.UID,
            token: server.TOKEN,
            timestamp,
            sign: md5(`${group}${gsId}${server.SDK_UID}${timestamp}`),
        };
        try {
            const request = new HttpRequest();
            const tell = () => request.response && ilog.Print(`upload chat: ${request.response}`);
            request.addEventListener(Event.COMPLETE, tell);
            request.addEventListener(Event.IO_ERROR, tell);
            request.open(`${Config.address(BuildSettings.chatMonitorHost, 'https:')}/php/add_chat.php`, 'POST');
            request.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
            request.send(
                Object.entries(fields)
                    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
                    .join('&'),
            );
        } catch {
            OnUrlErr();
        }
    }

    uploadChat2SDK(kind: number, text: string, receiver = 0): void {
        const kinds = PLATFORM_KINDS[Config.ChatReportType];
        if (!kinds) return;
        const player = receiver ? VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(receiver) : null,
            account = player && VQBuddySdkInfoMgr.Ins.GetUserSdkInfo(receiver);
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.reportChat, {
            msg: text,
            type: kinds[kind] || kinds[0],
            time: SerTimeMgr.Ins.NowRelSec,
            toch: account?.sdkType ?? 0,
            tonick: player?.uName ?? '',
            to_role_name: player?.uName ?? '',
            touid: account?.mSdkUid ?? '',
        });
    }
}
