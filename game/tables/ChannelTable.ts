import { Config, KeyTable, type Dic, type Row, type VQDataBase } from '#game';

/**
 * Base class of a table in which a channel may have rows of its own. Where it has any, in whichever file, only they count: a key that
 * they leave out has no row then.
 *
 * @param channelField names a row's channel, 0 for the rows of all others
 */
export function ChannelTable<V extends VQDataBase>(item: new (row?: Row | null) => V, channelField: keyof V) {
    return class extends KeyTable(item) {
        private readonly common = this.dicData;
        private readonly dicDataSDK: Dic<Row> = {};

        override Init(resName: string, key: string, done?: boolean): boolean {
            if (!super.Init(resName, key, done)) return false;
            this.dicData = Object.keys(this.dicDataSDK).length ? this.dicDataSDK : this.common;
            // Another file may have brought the first rows of the channel: what was looked up before no longer counts.
            this.dicObjData = {};
            return true;
        }

        override parseItem(row: Row): void {
            const channel = this.look(row)[channelField];
            if (!channel) this.common[this.keyVal(row)] = row;
            else if (channel === Config.CUR_SDK_TYPE) this.dicDataSDK[this.keyVal(row)] = row;
        }
    };
}
