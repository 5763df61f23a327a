namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Color schemes of a pet's box.</summary>
public enum BoxLook
{
    /// <summary>The pet lies in the right direction, or has the present.</summary>
    Right,
    Asleep,

    /// <summary>The pointer is over the pet.</summary>
    Hovered,

    /// <summary>The pet lies where the mouse points and can be tapped next.</summary>
    Hint,

    /// <summary>The mouse gives its direction from this pet.</summary>
    Speaking,
    Normal,
    Wrong,
}
