/** Address of the version file. One from the page's address counts only when the fetch would ask this page's own origin. */
export function versionFileUrl(prefix: string): string {
    const own = globalThis.vq_idx_js ?? './vqvc.res.js';
    const asked = $_GET.vq_idx_js;
    if (!asked) return own;
    try {
        const url = decodeURIComponent(asked);
        const complete = /^(\.|http)/.test(url) ? url : prefix + url;
        return new URL(complete, location.href).origin === location.origin ? url : own;
    } catch {
        return own;
    }
}
