namespace DEZidaz.Pet;

/// <summary>Actions that a character performs with an object; each lasts as long as its clip.</summary>
public enum Character_Action
{
    noAction = -1,
    eat,
    drink,
    talk,
    userAction1,
    userAction2,
    userAction3,
    userAction4,
    userAction5,
    userAction6,
    userAction7,
    userAction8,
}
