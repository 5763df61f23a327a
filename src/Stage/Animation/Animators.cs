namespace Zidaz;

/// <summary>Samples all players and state machines.</summary>
internal static class Animators
{
    /// <summary>Takes up what was played or triggered since the last sampling; no time passes.</summary>
    public static void TakeUp() { }

    public static void Sample() { }
}
