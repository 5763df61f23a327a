namespace DEZidaz.AI;

/// <summary>An entry of a <see cref="SoundMapper"/>.</summary>
[SceneRecord]
public class SoundPair
{
    public string Name = "";
    public SoundClip? Clip;
    public bool PlayOnMobile;
}
