export const demoAddress = location.origin;
