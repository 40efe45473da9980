import { nativeBridge } from '#engine';
import { ATTR, Config, GetJobByLookID, getJobDesc, GetSexEx, ownAttr, reportedRole, VQComAttrMgr, VQGuildMgr, VQServerIpMgr } from '#game';
import { channelLabel, channelOnDevice } from '../../../resource/js/logger/channels';

type Message = Record<string, any>;

/** The publisher's logger, which only some pages load. */
const logger = () =>
    (globalThis as { ToraviDcLogger?: { _dcLoggerConfig: Message | null; push(message: Message, now?: boolean): void } }).ToraviDcLogger;

const GENDERS = ['', 'm', 'f'];
let isConfigured = false;

/** Tells the publisher's logger of something; it leaves with the next periodic send. */
export function vqToRaviLocEvent(msgType: string, withRole = false, data: object | null = null, ext: object | null = null): void {
    if (logger()) push({ ...(withRole ? vqToRavinLocGetRoleInfo(data) : data), msgType, ...(ext && { ext }) }, false);
}

/** Sends a custom event at once. */
export function vqToRaviLocEventBase(
    eventTargetId: string,
    eventTargetName: string,
    eventId: string,
    eventDesc: string,
    extra: object | null = null,
): void {
    if (logger()) push({ msgType: 'custom.event', eventBody: { eventTargetId, eventTargetName }, eventId, eventDesc, ...extra }, true);
}

/** Tells of a step that the player reached. */
export function vqToRaviLocTargetEvent(id: string, name: string): void {
    vqToRaviLocEventBase(id, name, 'client.event', '前端事件打点');
}

function push(message: Message, now: boolean): void {
    updToraviCfg();
    const pid = nativeBridge.option('pid') || globalThis.$_GET?.pid;
    logger()!.push({ ...message, ext: { ...message.ext, ...(pid && { pid }) } }, now);
}

/** Labels the logger's messages with the game's channel, once. */
export function updToraviCfg(): void {
    const config = logger()?._dcLoggerConfig;
    if (isConfigured || !config) return;
    isConfigured = true;
    config.channeldesc = channelLabel(channelOnDevice(Config.CUR_SDK_TYPE));
}

export function vqToRavinLocGetRoleInfo(extra: object | null = null): Message {
    const role = reportedRole(),
        { jobIdx } = GetJobByLookID(ownAttr(ATTR.look)),
        server = String(role.server),
        serverName = VQServerIpMgr.Ins.Get_s_serverip(role.server)?.name ?? '';
    return {
        accountId: role.account,
        roleId: String(role.id),
        roleName: role.name,
        roleType: jobIdx ? getJobDesc(jobIdx) : '',
        roleLevel: String(role.level),
        roleVipLevel: String(role.vipLevel),
        zone: server,
        server,
        zoneName: serverName,
        serverName,
        partyId: String(VQGuildMgr.Ins.GetMyGuildId()),
        gender: GENDERS[GetSexEx()],
        battleScore: String(VQComAttrMgr.Ins.GetBv()),
        ...extra,
    };
}
