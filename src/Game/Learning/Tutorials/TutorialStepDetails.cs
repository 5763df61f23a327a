namespace DEZidaz;

/// <summary>Condition that ends a tutorial step, with its parameters.</summary>
[SceneRecord]
public class TutorialStepDetails
{
    public TutorialStepTypes _StepType;
    public ClickableUiProperties[] _WaitForClickableUi = [];
    public string[] _WaitForClickableObject = [];

    /// <summary>Name of the object to whose position the spawned object is moved.</summary>
    public string _SpawnAt = "";
    public string _SpawnObject = "";
    public string _ProximityItem1 = "";
    public string _ProximityItem2 = "";

    /// <summary>Distance for proximity checks, and the range within which awaited objects can be clicked.</summary>
    public float _ProximityDistance;
    public float _StepTimeSeconds;
    public string _AsyncMessageString = "";
    public string _RollOverCursorName = "";
    public CustomStepHandlerInterface? _CustomHandler;
}
