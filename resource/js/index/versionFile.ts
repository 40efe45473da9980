/**
 * Address of the version file, which is run as a script. One named by the page's address must be a plain .js file of this
 * origin: a service that echoes its query would let a link run any code.
 */
export function versionFileUrl(prefix: string): string {
    const own = globalThis.vq_idx_js ?? './vqvc.res.js';
    const asked = $_GET.vq_idx_js;
    if (!asked) return own;
    try {
        const url = decodeURIComponent(asked);
        const complete = /^(\.|http)/.test(url) ? url : prefix + url;
        const { origin, pathname } = new URL(complete, location.href);
        return origin === location.origin && pathname.endsWith('.js') && !/[?#]/.test(url) ? url : own;
    } catch {
        return own;
    }
}
