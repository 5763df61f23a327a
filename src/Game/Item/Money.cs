namespace DEZidaz;

/// <summary>The two currencies of the game: a new child has none of either.</summary>
public class Money
{
    static Money() => Stage.Resetting += Reset;

    public static bool pIsReady { get; private set; }

    public static void Init() => pIsReady = true;

    public static int pGameCurrency { get; private set; }

    /// <summary>Coins that the child has earned; negative, it has spent them.</summary>
    public static void AddMoney(int amount, bool inForceUpdate) => pGameCurrency += amount;

    /// <summary>Coins that the server has counted already.</summary>
    public static void AddToGameCurrency(int amount) => pGameCurrency += amount;

    public static void Reset() => (pIsReady, pGameCurrency) = (false, 0);
}
