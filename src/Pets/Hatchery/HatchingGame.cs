namespace DEZidaz.Pet.Hatching;

public enum HatchingGame
{
    TANGRAM,
    SHAPE_PUZZLE,
}
