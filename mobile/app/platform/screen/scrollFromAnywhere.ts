// On a phone, the application fills the window.
export {};
