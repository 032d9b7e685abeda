/**
 * Replaces the headers that React Navigation prepares for each stack and each screen in
 * browsers. Our screens have their own ones. This can go when it renders nothing for
 * screens without a header.
 */
export const HeaderContainer = () => null;
