import type { Service } from './services';

/** Words that a player could pass himself off as staff with. */
const BAD = /官方客服|系統公告|gamemaster/gi;

/** The word filter, and the error reports of the clients. */
export const texts: Record<string, Service> = {
    '/gobw/isbad': ({ fields }) => (fields.src?.search(BAD) >= 0 ? '1' : '0'),
    '/gobw/wfilter': ({ fields }) => (fields.src ?? '').replace(BAD, word => '*'.repeat(word.length)),

    '/log/log.php': ({ fields }) => {
        let report: Record<string, unknown> = {};
        try {
            report = JSON.parse(fields.data ?? '{}');
            report.msg = decodeURIComponent(String(report.msg));
        } catch {
            report.msg ??= fields.data;
        }
        // Control characters could write anywhere on the terminal.
        console.log(
            `Client error: ${String(report.msg)
                .replace(/[\x00-\x09\x0b-\x1f\x7f-\x9f]/g, ' ')
                .slice(0, 4000)}`,
        );
        return 'ok';
    },
};
