/** Prepares an action whose payload is an empty object. */
export const noPayload = () => ({ payload: {} });
