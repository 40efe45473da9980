import settings from '../../settings.json';
import { AgentInfo } from './agent';
import { hosts } from './channels';

type Message = Record<string, any>;

const HOOKS = ['getRequest', 'handleResponse', 'customSetInterval', 'setLocalStorage', 'getLocalStorage', 'onError'] as const;

export interface LoggerConfig extends Partial<Pick<DcLogger, (typeof HOOKS)[number]>> {
    /** Nothing is sent without it. */
    appId?: number;
    appVersion?: string;
    commonAttributes?: object;
    channel?: number | string;
    channeldesc?: string;
    /** The promotion that the player came by. */
    tulvochannel?: number | string;
    /** Period of sending, in ms. */
    interval?: number;
}

const SEND_MS = 1000;
const HEARTBEAT_MS = 300000;
const DEVICE_KEY = 'ToraviDcLogger.deviceId';
/** What a heartbeat takes over from later messages. */
const ROLE_FIELDS = 'roleName roleType roleLevel roleVipLevel zone zoneName server serverName partyId gender battleScore'.split(' ');

/** The client of the publisher's data service: one request for each message, never repeated, its reply never read. */
export class DcLogger {
    _dcLoggerConfig: LoggerConfig | null = null;
    readonly _dcLog: Message[] = [];
    readonly _AgentInfo = new AgentInfo();
    heartbeat: Message | null = null;
    deviceId: string | null = null;
    startTime = Date.now();

    config(config: LoggerConfig | null): void {
        if (!config) return this._onError('config is null.');
        this.guarded(() => {
            this._AgentInfo._init();
            this._dcLoggerConfig = config;
            for (const hook of HOOKS) if (config[hook]) Object.assign(this, { [hook]: config[hook] });
            this.deviceId = this.getLocalStorage(DEVICE_KEY);
            if (!this.deviceId) this.setLocalStorage(DEVICE_KEY, (this.deviceId = this._guid()));
        });
    }

    start(): void {
        this.guarded(() => {
            this.startTime = Date.now();
            this.push({ msgType: 'device.connect', currentUrl: globalThis.location?.href });
            this.push({
                msgType: 'custom.event',
                eventBody: { eventTargetId: 'logger_load_done', eventTargetName: '統計檔加載完成' },
                eventId: 'client.event',
                eventDesc: '前端事件打點',
            });
            this.customSetInterval(() => this.consume(), this._dcLoggerConfig?.interval || SEND_MS);
            this.customSetInterval(() => this.sendHeartbeat(), HEARTBEAT_MS);
        });
    }

    end(): void {
        this.consume();
    }

    /** @param now sends all that is queued at once */
    push(message: Message, now = false): void {
        this._dcLog.push({ ...message, timestamp: timestampOf(new Date()), time: this.getPassTime() });
        if (now) this.consume();
    }

    /** The oldest message goes first, then the others from the newest back; each request names the time of the first. */
    consume(): void {
        if (!this._dcLog.length || !this._dcLoggerConfig?.appId) return;
        this.guarded(() => {
            const { time, ...first } = this._dcLog.shift()!;
            for (let message: Message | undefined = first; message; message = this._dcLog.pop()) {
                this.updateRoleInfo(message);
                if (message.msgType === 'role.login') this.sendHeartbeat();
                if (message.msgType === 'role.logout') this.heartbeat = null;
                this.send(encodeURIComponent(JSON.stringify([this.buildMessage(message)], this._replacer)), time ?? this.getPassTime());
            }
        });
    }

    updateRoleInfo(message: Message): void {
        if (message.msgType === 'role.login') this.heartbeat = { ...message, msgType: 'device.heartbeat', onlineSessionId: this._guid() };
        else if (this.heartbeat) for (const field of ROLE_FIELDS) if (message[field]) this.heartbeat[field] = message[field];
    }

    buildMessage(message: Message): Message {
        const { appId, appVersion, channel, channeldesc, tulvochannel, commonAttributes } = this._dcLoggerConfig!,
            { OSname: os, browserName, browserVer } = this._AgentInfo,
            body = globalThis.document?.body;
        return {
            ...message,
            os,
            browserName,
            browserVer,
            deviceScreen: body && `${body.clientWidth}*${body.clientHeight}`,
            msgId: this._guid(),
            msgVersion: '3.0.0',
            dataSdkVersion: '2.0.0',
            dataSdkLanguage: 'js',
            datasource: 'client',
            appId,
            appVersion,
            channel,
            channeldesc,
            tulvochannel,
            commonAttributes,
            userAgent: globalThis.navigator?.userAgent,
            deviceId: this.deviceId,
        };
    }

    send(data: string, time: number): void {
        if (!data) return;
        const origin = settings.loggerHost ? `https://${settings.loggerHost}` : (globalThis.location?.origin ?? '');
        this.getRequest(
            `${origin}/jspush?appId=${this._dcLoggerConfig!.appId}&data=${data}&df=js_batch&callback=ToraviDcLogger.handleResponse&time=${time}`,
        );
    }

    sendHeartbeat(): void {
        if (this.heartbeat) this._dcLog.push(this.heartbeat);
    }

    getPassTime(): number {
        return Date.now() - this.startTime;
    }

    // What a configuration may replace

    getRequest(url: string): void {
        const host = hosts.qq ?? hosts.wx;
        if (host) host.request({ url, method: 'GET', dataType: 'text', header: { 'content-type': 'application/x-www-form-urlencoded' } });
        else globalThis.fetch?.(url, { mode: 'no-cors' }).catch(() => {});
    }

    /** The service wants a callback named in each request. */
    handleResponse(_reply: unknown): void {}

    customSetInterval(call: () => void, ms: number): void {
        setInterval(call, ms);
    }

    setLocalStorage(key: string, value: string): void {
        const host = hosts.qq ?? hosts.wx;
        this.guarded(() => (host ? host.setStorageSync(key, value) : localStorage.setItem(key, value)));
    }

    getLocalStorage(key: string): string {
        const host = hosts.qq ?? hosts.wx;
        return this.guarded(() => (host ? host.getStorageSync(key) : localStorage.getItem(key))) ?? '';
    }

    onError(_error: unknown): void {}

    // Helpers

    private guarded<T>(call: () => T): T | void {
        try {
            return call();
        } catch (e) {
            this._onError(e);
        }
    }

    private _onError(error: unknown): void {
        try {
            this.onError(error);
        } catch {
            // Reports never stop the game.
        }
    }

    private _replacer(_key: string, value: unknown): unknown {
        return value === '' || value === null ? undefined : value;
    }

    private _guid(): string {
        return [3, 1, 1, 3].map(_s4n).join('-');
    }
}

/** Groups of four random hexadecimal digits. */
const _s4n = (groups: number) => Array.from({ length: groups * 4 }, () => Math.floor(Math.random() * 16).toString(16)).join('');

/** Local time as "2027-01-06 12:00:05.42"; the milliseconds have no leading zeros. */
function timestampOf(date: Date): string {
    const padded = (...numbers: number[]) => numbers.map(n => String(n).padStart(2, '0'));
    const day = padded(date.getFullYear(), date.getMonth() + 1, date.getDate()).join('-');
    return `${day} ${padded(date.getHours(), date.getMinutes(), date.getSeconds()).join(':')}.${date.getMilliseconds()}`;
}
