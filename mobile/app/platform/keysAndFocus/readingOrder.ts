// Phones read what is on screen from top to bottom.
export {};
