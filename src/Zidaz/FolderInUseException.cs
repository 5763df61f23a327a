namespace Zidaz.Program;

/// <summary>Another game keeps its data there.</summary>
internal sealed class FolderInUseException(string folder) : IOException($"{folder} is in use.");
