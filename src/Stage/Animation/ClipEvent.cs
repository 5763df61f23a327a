namespace Zidaz;

/// <summary>Animation event: a message to the player's object at a certain time, with a number, text or object as its argument.</summary>
public sealed record ClipEvent(float Time, string Message, object? Argument = null);
