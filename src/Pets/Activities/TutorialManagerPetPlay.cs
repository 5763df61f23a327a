namespace DEZidaz.Pet;

/// <summary>Leads through the first game with a pet, once the barn's own tutorials are over.</summary>
public class TutorialManagerPetPlay : TutorialManager
{
    /// <summary>After so many lessons the map shows its own ways.</summary>
    private const int DotsOfMap = 2;

    public string m_LastSceneKey = "MainMenuScene";

    /// <summary>What it leads through; who comes for something else is led another time.</summary>
    public string _Activity = "Toys";
    public Activity.UIActivities _Tray;
    public TutorialManager? m_TutorialManagerStablesZVQ;
    public TutorialManager? m_TutorialManagerDressUpZVQ;

    static TutorialManagerPetPlay() => Stage.Resetting += () => pInstance = null;

    /// <summary>Null once the child has been led.</summary>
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
        // It speaks of no balls while the child gives a bath or is in the shop.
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
}
