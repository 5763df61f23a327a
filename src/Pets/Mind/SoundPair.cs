namespace DEZidaz.AI;

[SceneRecord]
public class SoundPair
{
    public string Name = "";
    public SoundClip? Clip;
    public bool PlayOnMobile;
}
