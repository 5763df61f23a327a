namespace Zidaz;

/// <summary>A message to the player's object when a clip passes a time, with a number, text or object as argument.</summary>
public sealed record ClipEvent(float Time, string Message, object? Argument = null);
