namespace DEZidaz;

/// <summary>
/// Data that is loaded for the child who plays, and cleared when it leaves. Features that the game doesn't know about register theirs when
/// the program starts: the login and each level load it and wait for it, the logout clears it.
/// </summary>
public sealed record Belonging(string pName, Action pLoad, Func<bool> pIsReady, Action pForget)
{
    public static List<Belonging> All { get; } = [];

    public static void LoadAll() => All.ForEach(one => one.pLoad());

    public static bool AreAllReady() => All.TrueForAll(one => one.pIsReady());

    public static void ForgetAll() => All.ForEach(one => one.pForget());
}
