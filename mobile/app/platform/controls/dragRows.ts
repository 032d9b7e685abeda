// On phones, fingers drag rows, and a mouse does the same.
export {};
