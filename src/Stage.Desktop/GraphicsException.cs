namespace Zidaz.Desktop;

/// <summary>Thrown if this computer can't draw the game, mostly because its graphics driver lacks OpenGL 3.3.</summary>
public sealed class GraphicsException(string message) : Exception(message);
