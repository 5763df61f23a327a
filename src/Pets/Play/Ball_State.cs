namespace DEZidaz.Pet.Activity;

/// <summary>States of the ball in a game of fetch.</summary>
public enum Ball_State
{
    none,
    onHand,
    fetched,
    followed,
    pickuped,
}
