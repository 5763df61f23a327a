namespace Zidaz.Program;

/// <summary>Thrown if another instance of the game is using the data folder.</summary>
internal sealed class FolderInUseException(string folder) : IOException($"{folder} is in use.");
