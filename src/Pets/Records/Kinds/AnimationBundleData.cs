namespace DEZidaz.Pet;

/// <summary>More clips for a kind, and where they lie.</summary>
[SceneRecord]
public class AnimationBundleData
{
    public string _Type = "";
    public string _Path = "";
}
