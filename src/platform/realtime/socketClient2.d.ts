/** The package has no types. What the app uses of it is the same as in version 4. */
declare module 'socket.io-client-2' {
  export { io as default } from 'socket.io-client';
}
