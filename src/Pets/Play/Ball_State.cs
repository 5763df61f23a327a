namespace DEZidaz.Pet.Activity;

public enum Ball_State
{
    none,
    onHand,
    fetched,
    followed,
    pickuped,
}
