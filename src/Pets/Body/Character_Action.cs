namespace DEZidaz.Pet;

/// <summary>What a character does with an object until the clip for it ends.</summary>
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
