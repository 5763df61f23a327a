namespace DEZidaz.Pet.Hatching;

/// <summary>Which puzzle a grade solves before its egg opens.</summary>
[SceneRecord]
public class HatchingGameConfig
{
    public Grade _Grade;
    public HatchingGame _Game;
}
