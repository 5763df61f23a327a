namespace DEZidaz;

/// <summary>What is stored of a companion, as far as the game needs it.</summary>
public interface ICompanionRecord
{
    /// <summary>The item on its back, which changes how it flies; 0 without one.</summary>
    int pSaddleID { get; }

    /// <summary>It is an egg that the child has begun with.</summary>
    bool pIsHatching { get; }

    /// <summary>Among pets; the first is 1.</summary>
    int pRankID { get; }
}
