import { cpSync, readFileSync, rmSync } from 'node:fs';
import { SCRIPTS } from '../build/bundle';
import { deliver, MADE } from '../build/deliver';
import { writeIfChanged } from '../build/files';
import { buildResources } from '../build/main';
import { keepRelease, lastRelease } from '../build/release';

const DIR = 'build/releases';

/** Releases of the built game in a folder of their own, in which files may be others than in the sources. */
export class Releases {
    readonly dist = `${DIR}/dist`;

    private constructor(private readonly resources: Awaited<ReturnType<typeof buildResources>>) {}

    static async begin(): Promise<Releases> {
        rmSync(DIR, { recursive: true, force: true });
        cpSync(MADE, `${DIR}/made`, { recursive: true });
        return new Releases(await buildResources());
    }

    /** Changes a skin or a picture in the next release. */
    change(file: string, content: string | Buffer): void {
        writeIfChanged(`${DIR}/made/${file}`, content);
    }

    /** Returns the published files. */
    async publish(moreCode = ''): Promise<string[]> {
        const [core, main, ext] = Object.values(SCRIPTS).map(name => readFileSync(`build/page/${name}`, 'utf8'));
        await deliver(this.dist, { core, main: main + moreCode, ext, ...this.resources }, 'resource', `${DIR}/made`);
        keepRelease(this.dist);
        return lastRelease(this.dist).files;
    }

    remove(): void {
        rmSync(DIR, { recursive: true, force: true });
    }
}
