/** Replaces the browser's Notification API, which tests can neither grant nor click. */
export const NOTIFICATIONS = `
  window.shownNotifications = [];
  window.Notification = class {
    static permission = 'granted';
    static requestPermission = async () => 'granted';
    constructor(title) {
      this.title = title;
      window.shownNotifications.push(this);
    }
    close() {
      this.isClosed = true;
    }
  };
`;
