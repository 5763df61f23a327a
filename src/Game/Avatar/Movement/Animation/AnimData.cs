namespace DEZidaz.Avatar;

/// <summary>Moment of a clip at which an event is sent, with data for the receiver.</summary>
[SceneRecord]
public class AnimData
{
    /// <summary>Seconds from the start of the clip.</summary>
    public float _Time;
    public string _DataString = "";
    public int _ID;
}
