namespace DEZidaz;

/// <summary>One step of a <see cref="SplineControlModifier"/>.</summary>
[SceneRecord]
public class SplineControlData
{
    /// <summary>The speed to which the step leads.</summary>
    public float _Speed;

    /// <summary>Seconds; 0 leaves the step out.</summary>
    public float _Duration;
    public Sound? _Sound;

    /// <summary>The mover turns as this object stands.</summary>
    public SceneObject? _LookAtMarker;
    public float _LookAtTweenDuration;
    public SceneObject? _MessageObject;

    /// <summary>Hears the modifier, which it can ask to go on.</summary>
    public string _MessageFunctionName = "";

    /// <summary>Waits at the end of the step until the receiver resumes it.</summary>
    public bool _PauseStep;
}
