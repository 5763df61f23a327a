namespace DEZidaz;

/// <summary>Area of the loading screen that opens a web page, measured from the top left corner.</summary>
public record ClickableArea(Rect _ClickableArea, string _URL);
