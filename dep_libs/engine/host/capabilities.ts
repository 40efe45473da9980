const agent = () => (typeof navigator === 'undefined' ? '' : navigator.userAgent || '');

/** What the engine knows of the device. */
export const capabilities = {
    get os(): string {
        const a = agent().toLowerCase();
        if (/iphone|ipad|ipod/.test(a) || (/macintosh/.test(a) && typeof navigator !== 'undefined' && navigator.maxTouchPoints > 1))
            return 'iOS';
        if (a.includes('android')) return 'Android';
        if (a.includes('windows')) return 'Windows PC';
        if (a.includes('macintosh')) return 'Mac OS';
        return a.includes('linux') ? 'Linux' : '';
    },
    get isMobile(): boolean {
        return this.os === 'iOS' || this.os === 'Android';
    },
    /** Main version of the system on an Apple phone or tablet, 0 elsewhere. */
    get iosVersion(): number {
        return this.os === 'iOS' ? Number(/(?:os |version\/)(\d+)/i.exec(agent())?.[1] ?? 0) : 0;
    },
    /** Size of the page element, after turning, that the last stage calculation used. */
    boundingClientWidth: 0,
    boundingClientHeight: 0,
};
