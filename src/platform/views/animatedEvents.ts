// No-op on phones, which have the native driver.
export {};
