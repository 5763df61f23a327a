namespace DEZidaz;

/// <summary>Stored record of a companion, as far as the game needs it.</summary>
public interface ICompanionRecord
{
    /// <summary>Item ID of the saddle, which changes how the companion flies; 0 for none.</summary>
    int pSaddleID { get; }

    /// <summary>True while its egg is hatching.</summary>
    bool pIsHatching { get; }

    /// <summary>Rank as a pet, starting at 1.</summary>
    int pRankID { get; }
}
