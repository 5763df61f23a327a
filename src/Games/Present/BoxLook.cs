namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>What a box says of its pet.</summary>
public enum BoxLook
{
    /// <summary>The way was right.</summary>
    Right,
    Asleep,

    /// <summary>Below the pointer.</summary>
    Hovered,

    /// <summary>It could be this one.</summary>
    Hint,

    /// <summary>The mouse looks from here.</summary>
    Speaking,
    Normal,
    Wrong,
}
