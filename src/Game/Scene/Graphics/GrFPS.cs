namespace DEZidaz;

/// <summary>
/// Adaptive graphics quality for weak machines: lowers the quality level when the frame rate stays too low, and raises it again when there
/// is headroom.
/// </summary>
public class GrFPS : Component
{
    private const int Samples = 15;
    private const int FramesInSample = 5;
    private const float Unmeasured = 100;
    private const float WithoutInstance = 30;
    private const float CeilingStep = 5;
    private const float ClipStep = 50;
    private const float Megabyte = 1048576;
    private static readonly Color Haze = new(146 / 255f, 105 / 255f, 231 / 255f);

    /// <summary>Shows frame rate, quality level and memory in the developers' view.</summary>
    public static bool _Display;
    public static bool _AutoDegradeActive = true;

    /// <summary>True once the frame rate has been too low even at the lowest level.</summary>
    public static bool _IsBelowMinimum;

    /// <summary>Seconds for which the frame rate must stay beyond a limit before the level changes.</summary>
    public float _DegradeTime = 10;

    /// <summary>Frame rate above which the level is raised.</summary>
    public float _MaximumFrameRate = 25;

    /// <summary>Frame rate up to which the level is lowered.</summary>
    public float _MinimumFrameRate = 15;

    private static GrFPS? mInstance;

    private readonly float[] mSortedAccumulatedFPS = new float[Samples];
    private float[]? mAccumulatedFPS;
    private int mNextAccumulatedIndex;
    private int mFrames;
    private float mFrameRate = Unmeasured;
    private float mDegradeTime;
    private float mUpgradeTime;
    private bool mUpgraded;

    // Level to which the terrain is adapted; -1 makes it adapt again.
    private int mCurrentQualityLevel = -1;
    private Camera? mAvatarCam;

    static GrFPS() =>
        Stage.Resetting += () =>
        {
            _Display = false;
            _AutoDegradeActive = true;
            _IsBelowMinimum = false;
            mInstance = null;
            OnQualityLevelUpdated = null;
        };

    /// <summary>Raised with the new quality level.</summary>
    public static event Action<int>? OnQualityLevelUpdated;

    /// <summary>Frames per second that the machine manages: the median of the latest samples.</summary>
    public static float pFrameRate => mInstance == null ? WithoutInstance : mInstance.mFrameRate;

    public Camera? pAvatarCam
    {
        get
        {
            if (mAvatarCam == null && AvAvatar.pAvatarCam != null)
                mAvatarCam = AvAvatar.pAvatarCam.Get<Camera>();
            return mAvatarCam;
        }
    }

    protected override void Start()
    {
        base.Start();
        mDegradeTime = mUpgradeTime = _DegradeTime;
        mInstance = this;
        Owner.Keep();
    }

    protected override void Update()
    {
        if (ResourceManager.pLevelLoadingScreen || !GameDataConfig.pIsReady)
            return;
        if (++mFrames >= FramesInSample)
            TakeSample(Quality.PictureRate);
        if (_AutoDegradeActive)
            FollowRate();
        if (Quality.Level != mCurrentQualityLevel)
            GameDataConfig.OptimizeTerrain(mCurrentQualityLevel = Quality.Level);
        if (_Display)
            ShowDisplay();
    }

    protected override void OnSceneLoaded(string name, bool added) => mCurrentQualityLevel = -1;

    private void TakeSample(float sample)
    {
        mFrames = 0;
        if (mAccumulatedFPS is null)
            Array.Fill(mAccumulatedFPS = new float[Samples], sample);
        mAccumulatedFPS[mNextAccumulatedIndex] = sample;
        mNextAccumulatedIndex = (mNextAccumulatedIndex + 1) % Samples;
        mAccumulatedFPS.CopyTo(mSortedAccumulatedFPS, 0);
        Array.Sort(mSortedAccumulatedFPS);
        mFrameRate = mSortedAccumulatedFPS[Samples / 2];
    }

    private void FollowRate()
    {
        if (mFrameRate > _MaximumFrameRate)
        {
            if ((mUpgradeTime -= Clock.Delta) > 0)
                return;
            if (GameDataConfig.MaxQualityLevel == -1 || Quality.Level < GameDataConfig.MaxQualityLevel)
                Step(1);
            mUpgraded = true;
            mUpgradeTime = _DegradeTime;
        }
        else if (mFrameRate <= _MinimumFrameRate)
        {
            if ((mDegradeTime -= Clock.Delta) <= 0)
                Degrade();
        }
        else
        {
            mDegradeTime = mUpgradeTime = _DegradeTime;
        }
    }

    private void Degrade()
    {
        if (Quality.Level == Utilities.GetQualityByName("Fastest"))
        {
            _IsBelowMinimum = true;
            return;
        }
        Step(-1);
        // The level had been raised too far, so the next attempt needs more headroom.
        if (mUpgraded)
            _MaximumFrameRate += CeilingStep;
        mDegradeTime = _DegradeTime;
        if (Quality.Level <= Utilities.GetQualityByName("Fast") && pAvatarCam != null)
            pAvatarCam.ForwardLighting = true;
    }

    private static void Step(int by)
    {
        var before = Quality.Level;
        Quality.Level += by;
        if (Quality.Level != before)
            OnQualityLevelUpdated?.Invoke(Quality.Level);
    }

    private void ShowDisplay()
    {
        DeveloperView.Label(FormattableString.Invariant($"{mFrameRate:f2}"));
        DeveloperView.Label(Quality.Names[Quality.Level]);
        DeveloperView.Label(
            FormattableString.Invariant(
                $"Free : {MobileUtilities.GetFreeMemory() / Megabyte:F2} \nInUse : {MobileUtilities.GetMemoryInUse() / Megabyte:F2} \nCPUUSage: {MobileUtilities.GetCPUTime():F2}"
            )
        );
        if (pAvatarCam != null)
            DeveloperView.Label(FormattableString.Invariant($"FarClip {pAvatarCam.Far}"));
        if (DeveloperView.Button("UP") || Inputs.IsReleased(KeyCode.Equals))
            Step(1);
        else if (DeveloperView.Button("Down") || Inputs.IsReleased(KeyCode.Minus))
            Step(-1);
        else if (pAvatarCam != null && Inputs.IsReleased(KeyCode.O))
            pAvatarCam.Far = Math.Max(ClipStep, pAvatarCam.Far - ClipStep);
        else if (pAvatarCam != null && Inputs.IsReleased(KeyCode.P))
            pAvatarCam.Far += ClipStep;
        else if (pAvatarCam != null && Inputs.IsReleased(KeyCode.L))
            SwitchFog(pAvatarCam);
    }

    private static void SwitchFog(Camera camera)
    {
        if (Stage.FindFirst<Surroundings>() is not { } around)
            return;
        around.HasFog = !around.HasFog;
        camera.Clear = around.HasFog ? CameraClear.Color : CameraClear.Sky;
        if (around.HasFog)
        {
            around.FogDensity = .015f;
            around.FogColor = Haze;
            camera.Background = Haze;
        }
    }
}
