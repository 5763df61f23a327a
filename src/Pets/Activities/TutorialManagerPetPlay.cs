namespace DEZidaz.Pet;

/// <summary>Tutorial for the first game with a pet; starts once the barn's own tutorials are complete.</summary>
public class TutorialManagerPetPlay : TutorialManager
{
    /// <summary>Number of completed lessons whose map tutorial takes precedence over this one.</summary>
    private const int DotsOfMap = 2;

    public string m_LastSceneKey = "MainMenuScene";

    /// <summary>The activity that the tutorial explains; it doesn't start if the child came for another one.</summary>
    public string _Activity = "Toys";
    public Activity.UIActivities _Tray;
    public TutorialManager? m_TutorialManagerStablesZVQ;
    public TutorialManager? m_TutorialManagerDressUpZVQ;

    static TutorialManagerPetPlay() => Stage.Resetting += () => pInstance = null;

    /// <summary>Null once the tutorial is complete.</summary>
    [Living]
    public static TutorialManagerPetPlay? pInstance
    {
        get => field.OrNull();
        private set;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        pInstance = this;
    }

    protected override void Update()
    {
        // Don't repeat the prompts about toys during another activity or while the shop is open.
        _CanRepeatOnIdle = _Tray.pSelectedActivity == _Activity && UI._GlobalExclusiveUI == null;
        base.Update();
    }

    public override void OnLevelReady()
    {
        base.OnLevelReady();
        if (Activity.UIActivities.ActivityToLoad is { Length: > 0 } chosen && chosen != _Activity)
            return;
        if (m_TutorialManagerStablesZVQ != null && !m_TutorialManagerStablesZVQ.TutorialComplete())
            return;
        if (ResourceManager.pLastLevel != GameConfig.GetKeyData(m_LastSceneKey) || TutorialComplete())
            return;
        if (m_TutorialManagerDressUpZVQ == null || m_TutorialManagerDressUpZVQ.TutorialComplete())
            UserState.AddTutorial(_TutIndexKeyName);
        else if (!MapProgressionTutorialManager.IsDotTutorialInprogress(DotsOfMap))
            PlayTutorial();
    }

    /// <summary>Ignores messages from other activities: a meal isn't the first game.</summary>
    public override void TutorialManagerAsyncMessage(string message)
    {
        if (_Tray.pSelectedActivity == _Activity)
            base.TutorialManagerAsyncMessage(message);
    }
}
