namespace DEZidaz.Pet;

/// <summary>The sound of a movement: 0 is heard everywhere alike, 1 from where the pet is.</summary>
[SceneRecord]
public class SFXMap
{
    public string _AnimName = "";
    public string _ClipResName = "";
    public SoundClip? _ClipRes;
    public float _SpatialBlend = 1;
}
