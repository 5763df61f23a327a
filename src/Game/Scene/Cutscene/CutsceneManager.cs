namespace DEZidaz.Cutscene;

/// <summary>
/// Plays one cutscene at a time: a timeline on an object of the scene or from an archive, or a film. However it ends, the scene is restored
/// and the callback is called exactly once.
/// </summary>
[Needs(typeof(FilmPlayer))]
public partial class CutsceneManager : Component
{
    /// <summary>Screen that <see cref="SetExclusive"/> makes modal.</summary>
    public UI? _CutsceneManagerUI;

    /// <summary>Screen with the skip button.</summary>
    public CutsceneUI? _DefaultUI;

    public RawImage? _PlaybackTexture;
    public FilmMode _RenderMode = FilmMode.Texture;
    public bool _EnableDefaultUI = true;
    public Camera? _TargetCamera;
    public List<ObjectInfo> m_ObjectsToHide = [];

    private readonly List<SceneObject> mCachedObjects = [];
    private bool mIsCutSceneActive;
    private Camera? mMainCamera;
    private TimelinePlayer? mTimeline;
    private FilmPlayer mVideoPlayer = null!;

    public Action? pOnCutscenePlaybackComplete { get; set; }

    public Camera? pTargetCamera
    {
        get => _TargetCamera == null ? mMainCamera : _TargetCamera;
        set => _TargetCamera = value;
    }

    /// <summary>Progress from 0 to 100.</summary>
    public float pElapsedPercentage
    {
        get
        {
            var (done, whole) =
                mTimeline != null
                    ? (mTimeline.Time, mTimeline.Duration)
                    : (mVideoPlayer.Frame, (float)mVideoPlayer.Count);
            return whole > 0 ? done * 100 / whole : 0;
        }
    }

    public bool pIsCutSceneActive
    {
        get => mIsCutSceneActive;
        set
        {
            mIsCutSceneActive = value;
            if (_DefaultUI == null)
                return;
            _DefaultUI.pVisible = value && _EnableDefaultUI;
            if (value)
                _DefaultUI.SetExclusive(Color.Clear);
            else
                _DefaultUI.RemoveExclusive();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mVideoPlayer = Get<FilmPlayer>()!;
        mVideoPlayer.Prepared += OnVideoPrepared;
        mVideoPlayer.Ended += OnVideoEnded;
        mVideoPlayer.Failed += OnVideoFailed;
        mMainCamera = Camera.Main;
        if (_DefaultUI != null)
            _DefaultUI.OnSkip += Skip;
        if (_PlaybackTexture != null)
            _PlaybackTexture.Owner.Active = false;
    }

    /// <summary>Restores the device's sleep timeout if the scene ends during a cutscene, since nothing else would.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mIsCutSceneActive)
            Device.SleepTimeout = Device.SleepAsSystem;
    }

    /// <summary>Plays a timeline on an object of the scene.</summary>
    public void Play(SceneObject? cutSceneObject, Action? callback)
    {
        if (pIsCutSceneActive)
            return;
        pOnCutscenePlaybackComplete += callback;
        if (cutSceneObject == null)
            Complete();
        else
            StartTimeline(cutSceneObject);
    }

    /// <summary>Plays an object with a timeline if the address starts with "RS_DATA", otherwise a film.</summary>
    public void Play(string url, Action? callback)
    {
        if (pIsCutSceneActive)
            return;
        pOnCutscenePlaybackComplete += callback;
        if (url.StartsWith("RS_DATA", StringComparison.Ordinal))
        {
            // With a third part, the address names an asset in an archive.
            if (url.Count(letter => letter == '/') == 2)
                ResourceManager.LoadAssetFromBundle(url, Loaded<object>.Then(this, OnCutsceneLoaded), typeof(Template));
            else
                ResourceManager.Load(url, Loaded<object>.Then(this, OnCutsceneLoaded));
            return;
        }
        pIsCutSceneActive = true;
        PlayVideo(() => mVideoPlayer.Address = AddressOf(url));
    }

    public void Play(Film? film, Action? callback)
    {
        if (pIsCutSceneActive)
            return;
        pOnCutscenePlaybackComplete += callback;
        pIsCutSceneActive = true;
        PlayVideo(() =>
        {
            mVideoPlayer.Film = film;
            mVideoPlayer.Source = FilmSource.Film;
        });
    }

    public void SetExclusive(bool isExclusive)
    {
        if (_CutsceneManagerUI == null)
            return;
        if (isExclusive)
            _CutsceneManagerUI.SetExclusive();
        else
            _CutsceneManagerUI.RemoveExclusive();
    }

    public void Pause()
    {
        if (mTimeline != null)
            mTimeline.Pause();
        else if (mVideoPlayer.IsPlaying)
            mVideoPlayer.Pause();
    }

    public void UnPause()
    {
        if (mTimeline != null)
            mTimeline.Play();
        else if (pIsCutSceneActive && !mVideoPlayer.IsPlaying)
            mVideoPlayer.Play();
    }

    /// <summary>Jumps to the end of the cutscene, which then ends as usual.</summary>
    public void Skip()
    {
        if (mTimeline != null)
            mTimeline.Time = mTimeline.Duration;
        else if (mVideoPlayer.IsPrepared)
            mVideoPlayer.Frame = mVideoPlayer.Count;
        // The film is still loading, so it ends right here.
        else if (pIsCutSceneActive)
            OnVideoEnded(mVideoPlayer);
    }

    public void SetSeek(float percentage)
    {
        var part = Math.Clamp(percentage, 0, 100) / 100;
        if (mTimeline != null)
            mTimeline.Time = mTimeline.Duration * part;
        else
            mVideoPlayer.Frame = (int)(part * mVideoPlayer.Count);
    }

    private void Complete()
    {
        var callback = pOnCutscenePlaybackComplete;
        pOnCutscenePlaybackComplete = null;
        callback?.Invoke();
    }
}
