import { runFormatter, runPackage } from './format';
import { writeSkinTypes } from './skins';

/** Writes the types of the skins, then checks types, lint rules and formatting. */
export default function main(): number {
    writeSkinTypes();
    const codes = [
        runPackage('typescript/bin/tsc', '-p', '.'),
        runPackage('oxlint/bin/oxlint', '--quiet', '--format=unix'),
        runFormatter('--check'),
    ];
    return Math.max(...codes);
}
