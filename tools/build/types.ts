import { writeSkinTypes } from './skins';

/** Writes the types of the skins, which an editor needs beside the export lists. */
export default function main(): void {
    writeSkinTypes();
}
