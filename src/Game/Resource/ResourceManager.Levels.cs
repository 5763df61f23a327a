namespace DEZidaz;

using System.Collections;

/// <summary>
/// Level changes. All sounds stop, the loading screen appears, the old level is released in a small scene named "Transition", and the new
/// one is downloaded and loaded. The startup code of the new level removes the loading screen.
/// </summary>
public static partial class ResourceManager
{
    public const string LOAD_PROGRESS_TASK = "LevelLoad";

    /// <summary>Second half of the loading screen's bar: what the new level loads before it is ready.</summary>
    public const string READY_PROGRESS_TASK = "CommonLevel";

    private const string LoadScreenName = "PfUILoadScreen";

    private static string? mCurrentLevel;
    private static SceneObject? mLevelProgress;
    private static BundleResource? mCurrentLevelResource;
    private static BundleResource? mLastLevelResource;
    private static string mLevelAdditiveToLoad = "";
    private static string mFallbackLevel = "";
    private static bool mLoadingLevel;

    // True after a level has failed to load. The child is told as soon as another level is shown.
    private static bool mHasFailed;

    public static event ResourceLoadLevelStarted? LoadLevelStarted;

    /// <summary>Raised with the name of the previous level when the loading screen disappears.</summary>
    public static event ResourceLoadLevelStarted? LoadLevelCompleted;

    public static string pCurrentLevel => mCurrentLevel ??= Stage.Scene.Name;
    public static string pLastLevel { get; private set; } = "";

    /// <summary>Level that is being loaded, until its scene has had its first tick; otherwise empty.</summary>
    public static string pLevelToLoad { get; private set; } = "";
    public static bool pLevelLoading => pLevelToLoad.Length > 0;
    public static bool pIsTransition { get; private set; }
    public static bool pLevelAdditiveLoading => mLevelAdditiveToLoad.Length > 0;
    public static bool pLevelLoadingScreen => mLevelProgress != null;

    /// <summary>Name of the login scene if its files are damaged, otherwise empty. The game can't continue without it.</summary>
    public static string pDamagedLevel { get; set; } = "";

    /// <summary>Skips the next reload of the level after a long time in the background.</summary>
    public static bool pForceDisableLevelReload { get; set; }

    /// <summary>Starts a level change. Ignored while another one is in progress.</summary>
    public static void LoadLevel(string inLevel)
    {
        if (pLevelLoading)
            return;
        SoundChannel.KillAll();
        pLevelToLoad = inLevel;
        if (!mHasFailed)
            mFallbackLevel = pCurrentLevel;
        if (mLevelProgress == null)
            ShowLoadScreen();
        AddLoadProgressTask(LOAD_PROGRESS_TASK);
        AddLoadProgressTask(READY_PROGRESS_TASK);

        Tell(LoadLevelStarted, inLevel);
        ReleaseResources(true);
        WWWAsync.KillAsyncLoads();
        if (pCurrentLevel != inLevel)
            pLastLevel = pCurrentLevel;
        pIsTransition = true;
        Stage.LoadScene("Transition");
    }

    /// <summary>Called when the transition scene starts: releases the archives of the old level.</summary>
    public static void ProcessTransitionLevel()
    {
        ZVDebug.Assert(pLevelLoading, "Level to load is null when calling ProcessTransitionLevel!");
        ForceRelease(ref mLastLevelResource);
        ForceRelease(ref mCurrentLevelResource);
        UnloadUnusedAssets(true);
    }

    /// <summary>Called at the end of the transition scene: loads the new level.</summary>
    public static void TransitionToLevel()
    {
        pIsTransition = false;
        ProcessLoadLevel(pLevelToLoad);
    }

    public static void UpdateLoadProgress(string inTask, float inProgress)
    {
        if (mLevelProgress != null)
            mLevelProgress.Send("UpdateTask", new KeyValuePair<string, float>(inTask, inProgress));
    }

    public static void AddLoadProgressTask(string inTask)
    {
        if (mLevelProgress != null)
            mLevelProgress.Send("AddTask", inTask);
    }

    /// <summary>Ends a level change. False if a component of the loading screen vetoes that with a method of the same name.</summary>
    public static bool DestroyLoadScreen()
    {
        Tell(LoadLevelCompleted, pLastLevel);
        UnloadUnusedAssets(true);
        if (mLevelProgress != null)
        {
            foreach (var component in mLevelProgress.Components)
                if (component.Ask(nameof(DestroyLoadScreen)) == false)
                    return false;
            ReleaseAdditiveResources();
            StageObject.Destroy(mLevelProgress);
            mLevelProgress = null;
        }
        if (mHasFailed)
            TellFailure();
        mHasFailed = false;
        return true;
    }

    /// <summary>Downloads a level's archive in advance. Returns it if it is already loaded.</summary>
    public static object? PreloadLevel(string inLevel, ResourceEventHandler? inCallback)
    {
        var address = FormatBundleURL("RS_DATA/" + inLevel);
        var held =
            mLastLevelResource?.pURL == address ? mLastLevelResource
            : mCurrentLevelResource?.pURL == address ? mCurrentLevelResource
            : null;
        if (held is { pIsLoading: false })
        {
            inCallback?.Invoke(address, ResourceLoadEvent.COMPLETE, 1, held.pResource, null);
            return held.pResource;
        }
        if (held != null)
        {
            held.AddDelegate(inCallback, null);
            return null;
        }
        mLastLevelResource?.Release(false);
        mLastLevelResource = new BundleResource(address);
        mLastLevelResource.AddDelegate(inCallback, null);
        mLastLevelResource.Load();
        return null;
    }

    /// <summary>Loads a level on top of the current one.</summary>
    public static void LoadLevelAdditive(string levelName, object? inUserData = null)
    {
        mLevelAdditiveToLoad = levelName;
        LoadAdditive(
            "RS_DATA/" + levelName,
            Loaded<object>.Then(archive =>
            {
                if (archive is not null)
                    Stage.LoadScene(levelName, add: true);
                else
                    ZVDebug.LogError($"Loading Additive level {levelName} failed", LOG_PRIORITY);
                if (mLevelAdditiveToLoad == levelName)
                    mLevelAdditiveToLoad = "";
            }),
            inUserData
        );
    }

    private static void ShowLoadScreen()
    {
        var template = LoadAssetFromResources<Template>(
            Platform.IsLowMemoryDevice() ? "PfUiLoadScreenLow" : "PfUiLoadScreen"
        );
        if (template == null)
            return;
        mLevelProgress = template.Copy();
        mLevelProgress.Name = LoadScreenName;
        mLevelProgress.Keep();
    }

    private static void ProcessLoadLevel(string level)
    {
        ReleaseResources(true);
        if (ProductConfig.pNonBundledLevels.Contains(level) || Library.HasScene(level))
        {
            ForceRelease(ref mLastLevelResource);
            mLastLevelResource = mCurrentLevelResource;
            mCurrentLevelResource = null;
            ProcessLevelLoad(level);
            return;
        }
        var address = FormatBundleURL("RS_SCENE/" + level.ToLowerInvariant());
        UpdateLoadProgress(LOAD_PROGRESS_TASK, .01f);
        ForceRelease(ref mLastLevelResource);
        mLastLevelResource = mCurrentLevelResource;
        // Reuses the archive if a prefetch has started or finished loading it.
        if (Find(address) is BundleResource known)
        {
            mLoadedResources.Remove(known);
            mCurrentLevelResource = known;
            known.pDontDestroy = false;
            known.pDownloadOnly = false;
            if (!known.pIsLoading)
            {
                ProcessLevelLoad(level);
                return;
            }
            known.AddDelegate(LoadLevelCallback, null);
            return;
        }
        mCurrentLevelResource = new BundleResource(address);
        mCurrentLevelResource.AddDelegate(LoadLevelCallback, null);
        mCurrentLevelResource.Load();
    }

    private static void LoadLevelCallback(
        string url,
        ResourceLoadEvent loadEvent,
        float progress,
        object? loaded,
        object? userData
    )
    {
        if (loadEvent == ResourceLoadEvent.PROGRESS)
            UpdateLoadProgress(LOAD_PROGRESS_TASK, progress);
        else if (loadEvent == ResourceLoadEvent.COMPLETE)
            ProcessLevelLoad(pLevelToLoad);
        else if (loadEvent == ResourceLoadEvent.ERROR)
            Recover(url);
    }

    private static void ProcessLevelLoad(string level)
    {
        AnalyticAgent.LogEvent(AnalyticEvent.EXIT, $"{pCurrentLevel},{(int)Clock.Scene}", "");
        UpdateLoadProgress(LOAD_PROGRESS_TASK, 1);
        if (pCurrentLevel != level)
        {
            pLastLevel = pCurrentLevel;
            mCurrentLevel = level;
        }
        AnalyticAgent.LogEvent(AnalyticEvent.ENTER, level, "");
        WWWAsync.KillAsyncLoads();
        mLoadingLevel = true;
        RsAsyncMonitor.pInstance.AddTarget(Stage.LoadScene(level), level, LoadLevelAsyncCallback);
    }

    private static void LoadLevelAsyncCallback(
        string level,
        ResourceLoadEvent loadEvent,
        float progress,
        object? loaded,
        object? userData
    )
    {
        if (loadEvent == ResourceLoadEvent.PROGRESS)
            return;
        mLoadingLevel = false;
        if (loadEvent == ResourceLoadEvent.ERROR)
        {
            Recover(level);
            return;
        }
        pLevelToLoad = "";
        if (mCurrentLevelResource?.pResource is Archive archive && archive != null)
            archive.Unload(false);
    }

    // Returns to a level that works, so that the game doesn't hang if one can't be loaded.
    private static void Recover(string what)
    {
        ZVDebug.LogError("***************** Error downloading ****************" + what, LOG_PRIORITY);
        var failed = pLevelToLoad;
        pLevelToLoad = "";
        ForceRelease(ref mCurrentLevelResource);
        var back =
            mHasFailed || mFallbackLevel == failed || mFallbackLevel is "" or "Startup"
                ? GameConfig.GetKeyData("LoginScene") ?? ""
                : mFallbackLevel;
        mHasFailed = true;
        if (back != failed)
            LoadLevel(back);
        else if (Library.HasScene(failed))
            pDamagedLevel = failed;
        else
            Utilities.ShowServerError(ProductConfig._NoNetworkText, () => LoadLevel(failed), true);
    }

    // The child is back in the previous level, so the message only has to be closed.
    private static void TellFailure()
    {
        Utilities.ShowServerError(
            new LocaleString("This place isn't open yet. Let's play something else!"),
            () => { },
            true
        );
        var notice = UIErrorHandler.pInstance;
        if (notice == null)
            return;
        notice.SetPicture("icon-door");
        RoutineRunner.RunRoutine(Tell(notice));
    }

    // The level's own greeting may interrupt this line, which is then repeated for as long as the message is shown.
    private static IEnumerator Tell(UIErrorHandler notice)
    {
        if (Library.Load<SoundClip>("level-missing") is not { } line)
            yield break;
        for (var tries = 0; tries < 4 && notice != null; tries++)
        {
            var start = Clock.Game;
            yield return Speech.Say(line);
            if (Clock.Game > start + line.Length / 2)
                yield break;
            yield return Wait.Seconds(.3f);
        }
    }

    // An exception in an event handler must not stop the level change.
    private static void Tell(ResourceLoadLevelStarted? listeners, string level)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            try
            {
                ((ResourceLoadLevelStarted)listener)(level);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    private static void ForceRelease(ref BundleResource? resource)
    {
        resource?.Release(true);
        resource = null;
    }

    private static void ResetLevels()
    {
        mCurrentLevel = null;
        pLastLevel = "";
        pLevelToLoad = "";
        mLevelAdditiveToLoad = "";
        mFallbackLevel = "";
        pDamagedLevel = "";
        mLevelProgress = null;
        mCurrentLevelResource = null;
        mLastLevelResource = null;
        mLoadingLevel = false;
        mHasFailed = false;
        pIsTransition = false;
        pForceDisableLevelReload = false;
        LoadLevelStarted = null;
        LoadLevelCompleted = null;
    }
}
