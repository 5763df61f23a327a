namespace Zidaz;

/// <summary>Where a walker was touched during a move.</summary>
[Flags]
public enum WalkerSides
{
    None = 0,
    Around = 1,
    Above = 2,
    Below = 4,
}
