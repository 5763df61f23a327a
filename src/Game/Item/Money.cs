namespace DEZidaz;

/// <summary>The two currencies of the game: a new child has none of either.</summary>
public class Money
{
    static Money() => Stage.Resetting += Reset;

    public static bool pIsReady { get; private set; }

    public static void Init() => pIsReady = true;

    public static void Reset() => pIsReady = false;
}
