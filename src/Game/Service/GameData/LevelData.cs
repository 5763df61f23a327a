/*
 * Distances for one scene, or for the scenes without an entry of their own, as chosen by
 * GameDataConfig.GetLevelData.
 */
namespace DEZidaz;

public class LevelData
{
    public string? SceneName;
    public float DisplayRemoveDistance;
    public float RaisedPetRemoveDistance;
}
