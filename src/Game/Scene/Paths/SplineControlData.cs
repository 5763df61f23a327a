namespace DEZidaz;

/// <summary>One step of a <see cref="SplineControlModifier"/>.</summary>
[SceneRecord]
public class SplineControlData
{
    /// <summary>Speed at the end of the step.</summary>
    public float _Speed;

    /// <summary>In seconds; 0 skips the step.</summary>
    public float _Duration;
    public Sound? _Sound;

    /// <summary>The moving object takes on the rotation of this one.</summary>
    public SceneObject? _LookAtMarker;
    public float _LookAtTweenDuration;
    public SceneObject? _MessageObject;

    /// <summary>Message sent at the start of the step. Its argument is the modifier, which the receiver can ask to resume.</summary>
    public string _MessageFunctionName = "";

    /// <summary>Holds the object at the end of the step until the receiver resumes it.</summary>
    public bool _PauseStep;
}
