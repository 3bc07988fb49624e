// Where the servers of a session can be reached on its computer. No screen shows them yet.

interface Server {
  host: string;
  port: number;
}

/** A server that listens to everybody, or to its own computer only, is called by that computer's name for itself. */
const HERE = ['*', '127.0.0.1', '::1', '0.0.0.0', '::', 'localhost'];

export const serverAddress = ({ host, port }: Server) => `${HERE.includes(host) ? 'localhost' : host}:${port}`;
export const serverUrl = (server: Server) => `http://${serverAddress(server)}`;
