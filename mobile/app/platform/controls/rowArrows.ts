// On a phone, a finger moves the rows.
export {};
