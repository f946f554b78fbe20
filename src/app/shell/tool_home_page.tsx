export const ToolHomePage = () => null;
