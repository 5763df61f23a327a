namespace DEZidaz.Pet.Hatching;

/// <summary>Puzzles that can precede the hatching.</summary>
public enum HatchingGame
{
    TANGRAM,
    SHAPE_PUZZLE,
}
