namespace Zidaz.Services;

/// <summary>Thrown if the tables don't hold enough for a set of questions.</summary>
internal sealed class NotEnoughException(string message) : Exception(message);
