export type ApplicationState = 'active' | 'inactive' | 'background';

export interface AppState {
  current(): ApplicationState;
  subscribe(listener: (state: ApplicationState) => void): () => void;
}
