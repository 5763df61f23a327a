namespace DEZidaz;

/// <summary>The rule that ends a step, and what it needs.</summary>
[SceneRecord]
public class TutorialStepDetails
{
    public TutorialStepTypes _StepType;
    public ClickableUiProperties[] _WaitForClickableUi = [];
    public string[] _WaitForClickableObject = [];

    /// <summary>Names of objects: the second is put where the first stands.</summary>
    public string _SpawnAt = "";
    public string _SpawnObject = "";
    public string _ProximityItem1 = "";
    public string _ProximityItem2 = "";

    /// <summary>Also the range within which awaited objects can be clicked.</summary>
    public float _ProximityDistance;
    public float _StepTimeSeconds;
    public string _AsyncMessageString = "";
    public string _RollOverCursorName = "";
    public CustomStepHandlerInterface? _CustomHandler;
}
