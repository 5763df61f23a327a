namespace DEZidaz;

using System.Collections;

/// <summary>The harbour village: says hello, invites a child who doesn't know what to do, and opens what lies behind the doors.</summary>
public class VillageManager : ZVBehaviour
{
    private const string OptionsKey = "OptionsAsset";
    private const string CreditsKey = "Credits";
    private const string ParentsKey = "ParentCenter";

    public SoundClip? _Music;
    public AudioSequencer _Hello;

    /// <summary>For a child who has never been here.</summary>
    public AudioSequencer _FirstHello;

    /// <summary>Said in turn to a child who does nothing.</summary>
    public AudioSequencer _Invitations;

    /// <summary>Shows with each invitation where to tap.</summary>
    public ObjectFlash? _InvitingDoor;

    /// <summary>Seconds without a touch; each further invitation waits that much longer.</summary>
    public float _InviteAfter = 15;
    public VillageFigure? _Child;
    public CameraFollow? _Camera;

    private float mIdleTime;
    private int mUnheeded;
    private bool mIsGreeted;

    protected override void Start()
    {
        base.Start();
        if (_Camera != null) _Camera.StartFollow();
        // Opened without a level around it, nobody else tells.
        if (Stage.FindFirst<CommonLevel>() == null) OnLevelReady();
    }

    protected override void Update()
    {
        mIdleTime += Clock.Delta;
        if (Inputs.AnyHeld || UI._GlobalExclusiveUI != null || ResourceManager.pLevelLoading) (mIdleTime, mUnheeded) = (0, 0);
        if (!mIsGreeted || mIdleTime < _InviteAfter * (mUnheeded + 1)) return;
        mIdleTime = 0;
        mUnheeded++;
        _Invitations.Play(null);
        if (_InvitingDoor != null) _InvitingDoor.Play();
    }

    /// <summary>The load screen is gone.</summary>
    public void OnLevelReady()
    {
        if (mIsGreeted) return;
        mIsGreeted = true;
        var music = SoundChannel.Play(_Music, "Music_Pool", true);
        if (music != null) music.pLoop = true;
        if (_Child != null) _Child.PlayGesture("Wave");
        StartRoutine(Greet());
    }

    /// <summary>The child has tapped the ground.</summary>
    public void WalkTo(Vector3 place)
    {
        if (_Child == null) return;
        _Child.WalkTo(place);
        Watch(_Child.Transform);
    }

    /// <summary>The camera goes along with something; with the child without it.</summary>
    public void Watch(Transform? moving)
    {
        if (_Camera == null) return;
        _Camera._Target = moving == null && _Child != null ? _Child.Transform : moving;
        _Camera.StartFollow();
    }

    /// <summary>The lessons, where the child stopped.</summary>
    public void OpenLands() => Map.LoadNextUnlockedMap();

    public void OpenOptions() => OpenScreen(OptionsKey);

    public void OpenCredits() => OpenScreen(CreditsKey);

    public void OpenParents() => UIAgeGate.Init(OnParentAnswerSubmitted, null);

    private IEnumerator Greet()
    {
        while (UILoading.pIsWelcoming) yield return null;
        var visited = "VillageVisited" + UserInfo.pInstance?.UserID;
        (StoredSettings.Has(visited) ? _Hello : _FirstHello).Play(null);
        StoredSettings.Set(visited, 1);
    }

    private static void OnParentAnswerSubmitted(bool isRight)
    {
        if (!isRight) return;
        if (GameConfig.GetKeyData(ParentsKey) is { Length: > 0 } level) ResourceManager.LoadLevel(level);
        else GameUtilities.LoadLoginLevel(LoginManager.pLoginAsGuest);
    }

    private static void OpenScreen(string key) => ObjectTemplateLoader.Load(GameConfig.GetKeyData(key), OnScreenLoaded, showExclusiveLoadingGear: true);

    private static void OnScreenLoaded(SceneObject? screen, object? userData)
    {
        if (screen != null && screen.Rect is { } place) place.AnchoredPosition = default;
        UICursorManager.SetCursor("Arrow", true);
    }
}
