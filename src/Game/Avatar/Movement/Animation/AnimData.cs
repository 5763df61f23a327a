namespace DEZidaz.Avatar;

/// <summary>A moment of a clip, with what the receiver needs.</summary>
[SceneRecord]
public class AnimData
{
    /// <summary>Seconds into the clip.</summary>
    public float _Time;
    public string _DataString = "";
    public int _ID;
}
