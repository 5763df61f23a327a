namespace DEZidaz;

/// <summary>The bar that leads from a game to other places.</summary>
public class UINavigation : UI;
