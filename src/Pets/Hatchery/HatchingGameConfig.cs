namespace DEZidaz.Pet.Hatching;

/// <summary>Maps a school grade to the puzzle that precedes the hatching.</summary>
[SceneRecord]
public class HatchingGameConfig
{
    public Grade _Grade;
    public HatchingGame _Game;
}
