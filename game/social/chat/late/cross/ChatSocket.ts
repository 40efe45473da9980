import { clearTimeout, Event, setTimeout, Socket } from '#engine';
import { packFrame, unpackFrame, type ChatFrame } from '#late';

const BEAT_MS = 20000;

type Receiver = (body: any) => void;

/** A connection to the chat service. Once closed it tells nothing more. */
export class ChatSocket {
    private readonly socket = new Socket();
    private readonly answers = new Map<number, Receiver>();
    private readonly receivers = new Map<string, Receiver>();
    private asked = 0;
    private timer = 0;
    /** The last beat has come back. */
    private isAlive = true;

    /** @param onLost also when it can't be opened */
    constructor(
        url: string,
        token: string,
        private readonly onReady: () => void,
        private readonly onLost: () => void,
    ) {
        this.socket.addEventListener(Socket.CONNECT, () => this.write({ hello: token }));
        this.socket.addEventListener(Socket.CLOSE, this.lose, this);
        this.socket.addEventListener(Event.IO_ERROR, this.lose, this);
        this.socket.addEventListener(Socket.SOCKET_DATA, () => this.receive(unpackFrame(this.socket.readBytes())));
        this.socket.open(url);
    }

    /** Takes what the service sends by itself. */
    on(push: string, receiver: Receiver): void {
        this.receivers.set(push, receiver);
    }

    ask(route: string, body: object, onAnswer: Receiver): void {
        this.answers.set(++this.asked, onAnswer);
        this.write({ ask: this.asked, route, body });
    }

    close(): void {
        clearTimeout(this.timer);
        this.answers.clear();
        this.receivers.clear();
        this.isClosed = true;
        this.socket.close();
    }
    private isClosed = false;

    private lose(): void {
        if (this.isClosed) return;
        this.close();
        this.onLost();
    }

    private write(frame: ChatFrame): void {
        this.socket.writeBytes(packFrame(frame));
        this.socket.flush();
    }

    private receive({ hello, beat, answer, push, body }: ChatFrame): void {
        if (this.isClosed) return;
        if (hello) {
            this.beat();
            this.onReady();
        } else if (beat) this.isAlive = true;
        else if (answer) {
            const take = this.answers.get(answer);
            this.answers.delete(answer);
            take?.(body);
        } else if (push) this.receivers.get(push)?.(body);
    }

    private beat(): void {
        this.timer = setTimeout(
            () => {
                if (!this.isAlive) return this.lose();
                this.isAlive = false;
                this.write({ beat: 1 });
                this.beat();
            },
            null,
            BEAT_MS,
        );
    }
}
