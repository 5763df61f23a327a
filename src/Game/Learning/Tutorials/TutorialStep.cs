namespace DEZidaz;

/// <summary>Step of a tutorial: what it says and shows, what it changes, and what it waits for.</summary>
[SceneRecord]
public class TutorialStep
{
    public string _Name = "";
    public SoundClip? _VO;

    /// <summary>Path of the voice-over, "kind/bundle/clip". It is loaded when the step starts.</summary>
    public string _VO_URL = "";

    /// <summary>Animation of the character on the board.</summary>
    public string _IconName = "";

    /// <summary>True if neither the end of the voice-over nor the skip key ends the step.</summary>
    public bool _WaitForUserEvent;
    public bool _IsMobileOnly;
    public bool _IsWebOnly;
    public TutorialInterface[] _Interfaces = [];
    public TutorialInterface[] _StepEndInterfaces = [];

    /// <summary>True if a child who leaves at this step continues here.</summary>
    public bool _SaveProgress;
    public LocaleString _StepText;
    public TutorialPlayerActions[] _PlayerControls = [];
    public TutorialSceneObject[] _SceneObjectControls = [];
    public TutorialPlayerActions[] _StepEndPlayerControls = [];
    public TutorialSceneObject[] _StepEndSceneObjectControls = [];

    /// <summary>Rewards for the step. "{{CoinReward}}" in its text stands for the count of the first one.</summary>
    public TutorialReward[] _StepRewards = [];
    public bool _IsInteractiveStep;

    /// <summary>Hides the buttons of the board. The step then ends with its voice-over, unless it waits for something.</summary>
    public bool _DisableBoardButtons;

    /// <summary>Position of the board; the size is ignored. Use (0, 0) for the tutorial's own position.</summary>
    public Rect _BoardPosition;
    public TutorialStepDetails _StepDetails;
    public bool _CanSkipStep;
}
