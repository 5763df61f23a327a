namespace DEZidaz;

/// <summary>One thing that a tutorial says and shows, what it changes meanwhile, and what it waits for.</summary>
[SceneRecord]
public class TutorialStep
{
    public string _Name = "";
    public SoundClip? _VO;

    /// <summary>"archive/folder/clip", fetched when the step begins.</summary>
    public string _VO_URL = "";

    /// <summary>What the guide on the board does.</summary>
    public string _IconName = "";

    /// <summary>Neither the end of the voice nor the skip key ends the step.</summary>
    public bool _WaitForUserEvent;
    public bool _IsMobileOnly;
    public bool _IsWebOnly;
    public TutorialInterface[] _Interfaces = [];
    public TutorialInterface[] _StepEndInterfaces = [];

    /// <summary>A child that leaves here goes on here.</summary>
    public bool _SaveProgress;
    public LocaleString _StepText;
    public TutorialPlayerActions[] _PlayerControls = [];
    public TutorialSceneObject[] _SceneObjectControls = [];
    public TutorialPlayerActions[] _StepEndPlayerControls = [];
    public TutorialSceneObject[] _StepEndSceneObjectControls = [];

    /// <summary>"{{CoinReward}}" in the text stands for the first one's count.</summary>
    public TutorialReward[] _StepRewards = [];
    public bool _IsInteractiveStep;

    /// <summary>The step ends with its voice, unless it waits for something.</summary>
    public bool _DisableBoardButtons;

    /// <summary>Only its corner counts; 0,0 leaves the tutorial's own.</summary>
    public Rect _BoardPosition;
    public TutorialStepDetails _StepDetails;
    public bool _CanSkipStep;
}
