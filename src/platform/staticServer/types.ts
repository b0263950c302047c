export interface RunningServer {
  /** The URL of the served directory. */
  url: string;
  /** Ends this server only, also when another one has replaced it. */
  stop(): Promise<void>;
}

export interface StaticServer {
  /** Call while online: fetches whatever `start` needs to work without a connection. */
  prepare(): Promise<void>;
  /** Serves a directory, given as a plain path, to this device only. Stops the previous server. */
  start(directory: string): Promise<RunningServer>;
}
