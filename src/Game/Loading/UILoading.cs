namespace DEZidaz;

using System.Collections;

/// <summary>
/// Loading screen that covers the scene while a level changes, with a picture, a progress bar, and something to hear or read.
/// </summary>
public class UILoading : UI
{
    private const string LocalizedImage = "en-US";

    // Delay of the welcome, in seconds. One level may lead to the next at once, and a change of level stops all voice-overs.
    private const float WelcomeAfter = .5f;

    private static int[]? mSplashScreenIndexArray;
    private static int mCurScreenIdx;
    private static bool mShowWelcome = true;
    private static string mImagePath = "";
    private static Texture? mLocalizedLoadingTexture;
    private static SoundClip? mWelcome;

    public UIWidget? _LoadScreenBackground;
    public List<Sprite> _Screens;
    public Sprite? _WelcomeSprite;
    public Sprite? _WelcomeBackSprite;
    public List<PartnerLoadingSprite> _PartnerSprite;
    public UIProgressBar? _ProgressBar;
    public string _LoadScreenDataFileName = "RS_DATA/LoadScreenData.xml";
    public bool _GetGenderFromUserInfo = true;

    /// <summary>Voice-over for the first loading screen after the program has started.</summary>
    public SoundClip? _WelcomeVO;

    private readonly Progress mProgress = new();
    private readonly List<ClickableArea> mClickableAreas = [];
    private bool mProgressDirty;
    private bool mGetLoadingScreen = true;
    private bool mCanUpdateLoadScreen;
    private Texture? mLoadScreenImage;
    private ClickableArea? mCurrentClickableArea;
    private LoadScreen? mLoadScreen;
    private UIWidget? mTxtLoading;
    private List<LocaleString>? mLoadingTexts;
    private float mDelayBwLoadTextsInSecs;
    private bool mOwesWelcome;

    static UILoading() =>
        Stage.Resetting += () =>
        {
            mSplashScreenIndexArray = null;
            mCurScreenIdx = 0;
            mShowWelcome = true;
            mImagePath = "";
            mLocalizedLoadingTexture = null;
            mWelcome = null;
            pLocalizedTextureReady = false;
        };

    public static bool pLocalizedTextureReady { get; private set; }

    /// <summary>True while the welcome is spoken, possibly in the new level already. Other voice-overs wait for its end.</summary>
    public static bool pIsWelcoming => Speech.IsSaying(mWelcome);

    public bool pClickable { get; set; }

    /// <summary>Loads the picture for the user's language. Called during startup, once that is known.</summary>
    public static void LoadLocalizedLoadingScreen()
    {
        var language = LocaleData.pIsReady ? Utilities.GetLocaleLanguage() : "";
        if (language.Length == 0 || language == LocalizedImage || mImagePath.Length == 0)
        {
            pLocalizedTextureReady = true;
            return;
        }
        ResourceManager.Load(
            mImagePath.Replace(LocalizedImage, language),
            Loaded<Texture>.Then(picture =>
            {
                mLocalizedLoadingTexture = picture;
                pLocalizedTextureReady = true;
            }),
            ResourceType.IMAGE,
            true
        );
    }

    public void AddTask(string inTask)
    {
        if (inTask == "LevelLoad")
            BeginTexts();
        mProgress.AddTask(inTask, false);
        mProgressDirty = true;
    }

    public virtual void UpdateTask(KeyValuePair<string, float> inTask)
    {
        mProgress.UpdateTask(inTask.Key, inTask.Value, false);
        mProgressDirty = true;
    }

    /// <summary>Called before the loading screen is removed. Plays the welcome if the loading was too short for it.</summary>
    public bool DestroyLoadScreen()
    {
        Welcome();
        return true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UICursorManager.pVisibility = false;
    }

    protected override void Start()
    {
        base.Start();
        LoadScreenData.Init(_LoadScreenDataFileName, _GetGenderFromUserInfo);
        if (_Screens.Count > 0)
            mSplashScreenIndexArray ??= Utilities.GenerateShuffledInts(_Screens.Count);
        if (!mShowWelcome)
        {
            mLoadScreenImage = mLocalizedLoadingTexture;
            UpdateBackground();
        }
        else if (FindPartnerSprite() is { } sprite)
        {
            SetBackground(sprite);
        }
        else
        {
            ShowWelcomeScreen();
        }
        if (_ProgressBar != null)
            _ProgressBar.pProgress = 0;
    }

    protected override void Update()
    {
        base.Update();
        if (mGetLoadingScreen && LoadScreenData.pIsReady)
            TakeFromCatalogue();
        if (mCanUpdateLoadScreen)
        {
            mCanUpdateLoadScreen = false;
            UpdateBackground();
        }
        if (pClickable)
            FollowPointer();
        if (!mProgressDirty || _ProgressBar == null)
            return;
        mProgressDirty = false;
        mProgress.Recalculate();
        _ProgressBar.pProgress = mProgress.pProgress;
    }

    protected override void OnDisable()
    {
        UICursorManager.pVisibility = true;
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        UICursorManager.pVisibility = true;
        if (mLoadScreen != null)
            ResourceManager.Unload(mLoadScreen.Name);
        base.OnDestroy();
    }

    private Sprite? FindPartnerSprite()
    {
        var partner = UserInfo.GetPartner();
        return partner.Length == 0
            ? null
            : _PartnerSprite.Find(entry => entry._Partner.Equals(partner, StringComparison.OrdinalIgnoreCase))?._Sprite;
    }

    private void ShowWelcomeScreen()
    {
        mShowWelcome = false;
        mOwesWelcome = true;
        CallLater(nameof(WelcomeOnTheWay), WelcomeAfter);
        if ((_WelcomeSprite.OrNull() ?? _WelcomeBackSprite.OrNull()) is { } sprite)
            SetBackground(sprite);
        else
            UpdateBackground();
    }

    // The login leads on as soon as it knows the child, which may take a while, and would cut off the welcome.
    private void WelcomeOnTheWay()
    {
        var level = ResourceManager.pLevelLoading ? ResourceManager.pLevelToLoad : ResourceManager.pCurrentLevel;
        if (level == GameConfig.GetKeyData("LoginScene"))
            CallLater(nameof(WelcomeOnTheWay), WelcomeAfter);
        else
            Welcome();
    }

    private void Welcome()
    {
        // A level that is already speaking needs no welcome.
        if (mOwesWelcome && !Speech.pIsSpeaking)
            Speech.Say(mWelcome = _WelcomeVO);
        mOwesWelcome = false;
    }

    private void UpdateBackground()
    {
        if (mLoadScreenImage != null)
        {
            SetBackground(
                Sprite.Create(
                    mLoadScreenImage,
                    new Rect(0, 0, mLoadScreenImage.Width, mLoadScreenImage.Height),
                    new Vector2(.5f, .5f)
                )
            );
        }
        else if (_Screens.Count > 0 && mSplashScreenIndexArray != null)
        {
            SetBackground(
                _Screens[mSplashScreenIndexArray[mCurScreenIdx % mSplashScreenIndexArray.Length] % _Screens.Count]
            );
            mCurScreenIdx = (mCurScreenIdx + 1) % mSplashScreenIndexArray.Length;
        }
    }

    private void SetBackground(Sprite sprite)
    {
        if (_LoadScreenBackground != null)
            _LoadScreenBackground.pSprite = sprite;
    }

    private void TakeFromCatalogue()
    {
        mGetLoadingScreen = false;
        mLoadScreen = LoadScreenData.GetLoadScreen(true);
        if (mLoadScreen == null)
            return;
        foreach (var area in mLoadScreen.Area ?? [])
            mClickableAreas.Add(new ClickableArea(new Rect(area.X, area.Y, area.Width, area.Height), area.URL ?? ""));
        pClickable = mClickableAreas.Count > 0;
        // Kept in memory, or it would be unloaded with the old scene.
        ResourceManager.Load(
            mLoadScreen.Name,
            Loaded<Texture>.Then(picture =>
            {
                if (picture != null)
                    mLoadScreenImage = picture;
                mCanUpdateLoadScreen = true;
            }),
            ResourceType.NONE,
            true
        );
    }

    private void FollowPointer()
    {
        var pointer = new Vector2(Inputs.PointerPosition.X, Screen.Height - Inputs.PointerPosition.Y);
        mCurrentClickableArea = mClickableAreas.Find(area => area._ClickableArea.Contains(pointer));
        if (mCurrentClickableArea != null)
            UICursorManager.SetCursor("Activate", true);
        else if (UICursorManager.pCursorManager != null)
            UICursorManager.SetCursor(UICursorManager.pCursorManager._DefaultCursorName, true);
        if (mCurrentClickableArea != null && Inputs.IsMousePressed(0))
            Device.OpenAddress(mCurrentClickableArea._URL);
    }

    private void BeginTexts()
    {
        mLoadingTexts = null;
        LoadingTextData.GetLoadTextData(
            LoadingTextType.SCENE_LOAD,
            ResourceManager.pLevelToLoad,
            ref mLoadingTexts,
            ref mDelayBwLoadTextsInSecs
        );
        if (mLoadingTexts is not { Count: > 0 })
            return;
        mLoadingTexts = [.. mLoadingTexts];
        Utilities.Shuffle(mLoadingTexts);
        if (mTxtLoading == null)
            mTxtLoading = FindWidget("TxtLoading");
        if (mTxtLoading != null)
            StartRoutine(ShowTexts());
    }

    private IEnumerator ShowTexts()
    {
        foreach (var text in mLoadingTexts!)
        {
            mTxtLoading!.pText = text.GetLocalizedString();
            yield return Wait.Seconds(mDelayBwLoadTextsInSecs);
        }
    }
}
