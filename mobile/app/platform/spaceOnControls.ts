// Phones bring their own keyboard control.
export {};
