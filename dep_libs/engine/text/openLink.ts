/** Opens an address of the web. Texts come from other players too, so nothing else is opened. */
export function openLink(address: string, target = ''): void {
    if (typeof window === 'undefined') return;
    try {
        const url = new URL(address, location.href);
        if (/^https?:$/.test(url.protocol)) window.open(url.href, target || '_blank', 'noopener');
    } catch {
        /* it is no address */
    }
}
