import { hosts } from './channels';

const MOBILE_SYSTEMS = ['Android', 'iPhone', 'SymbianOS', 'Windows Phone', 'iPad', 'iPod'];
const DESKTOP_SYSTEMS = [
    ['Windows NT 10.0', 'Windows 10'],
    ['Windows NT 6.2', 'Windows 8'],
    ['Windows NT 6.1', 'Windows 7'],
    ['Windows NT 6.0', 'Windows Vista'],
    ['Windows NT 5.1', 'Windows XP'],
    ['Windows NT 5.0', 'Windows 2000'],
    ['Mac', 'Mac/iOS'],
    ['X11', 'UNIX'],
    ['Linux', 'Linux'],
];

/** The browser's name, and the text that begins with its version. */
function browserOf(agent: string): [name: string, version: string] {
    const has = (word: string) => agent.includes(word);
    const after = (word: string) => agent.slice(agent.indexOf(word) + word.length + 1);
    if (has('Opera')) return ['Opera', after(has('Version') ? 'Version' : 'Opera')];
    if (has('Trident')) return ['IE', has('MSIE') && parseFloat(after('MSIE')) !== 5 ? after('MSIE') : '11.0'];
    if (has('Chrome')) return ['Chrome', after('Chrome')];
    if (has('Safari')) return ['Safari', after(has('Version') ? 'Version' : 'Safari')];
    if (has('Firefox')) return ['Firefox', after('Firefox')];
    const [, name = '', version = ''] = /([^ ]*)\/([^ /]*)$/.exec(agent) ?? [];
    return [/[a-z]/i.test(name) ? name : navigator.appName, version];
}

/** Device, system and browser, as the logger names them. */
export class AgentInfo {
    deviceType = '';
    OSname = '';
    browserName = '';
    browserVer = '';
    /** Width of the screen: 0 narrow to 2 wide. */
    adaptType = 0;

    _init(agent = globalThis.navigator?.userAgent ?? ''): void {
        try {
            this.setDeviceAndOS(agent);
            this.setBrowser(agent);
        } catch {
            // Messages go without what is not known.
        }
    }

    setDeviceAndOS(agent: string): void {
        const mobile = (hosts.qq ?? hosts.wx)?.getSystemInfoSync().system ?? MOBILE_SYSTEMS.find(name => agent.includes(name));
        this.deviceType = mobile ? 'mobile' : 'pc';
        this.OSname = mobile ?? DESKTOP_SYSTEMS.find(([word]) => agent.includes(word))?.[1] ?? 'unknown';
    }

    setBrowser(agent: string): void {
        const host = hosts.qq ?? hosts.wx;
        const [name, version] = host ? [hosts.qq ? 'qq' : 'wx', host.getSystemInfoSync().version] : browserOf(agent);
        this.browserName = name;
        this.browserVer = /^\d/.test(version) ? version.split(/[; ]/)[0] : String(parseFloat(navigator.appVersion));
    }

    isMobile(): boolean {
        return this.deviceType === 'mobile';
    }

    setAdaptType(): void {
        this.adaptType = screen.width <= 374 ? 0 : screen.width <= 413 ? 1 : 2;
    }
}
