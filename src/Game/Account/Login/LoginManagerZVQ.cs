namespace DEZidaz;

using System.Collections;

/// <summary>
/// Login manager in use: the game starts once the curriculum is loaded and the child has completed the first-use steps. Content is
/// prefetched in two passes, before and after these steps.
/// </summary>
public class LoginManagerZVQ : LoginManager
{
    /// <summary>Number of prefetching passes: one before the first-use steps, one after them.</summary>
    private const int Passes = 2;

    private static bool mClearApplicationTemporaryCache = true;

    public LocaleString _ProductDataErrorText = new("[Review]Server product data Error");

    /// <summary>Prefetches content in the second pass; inactive until the first-use steps are completed.</summary>
    public SceneObject? m_PrefetchManagerSecond;

    private bool mIsPrefetching;
    private int mPrefetchDoneCount;

    static LoginManagerZVQ() => Stage.Resetting += () => mClearApplicationTemporaryCache = true;

    public override void InitComponents()
    {
        base.InitComponents();
        OrvaloContentManager.ResetValues();
        AssignmentHandler.Clear();
        ClearApplicationTemporaryCache();
        StartRoutine(LoadLessons());
        if (pLoginAsGuest)
            UICursorManager.SetCursor("Loading", true);
    }

    public override bool CheckComponentInitCompletion() =>
        base.CheckComponentInitCompletion() && UserProductMap.pIsReady;

    public override void GoToGame()
    {
        if (!mGoToGame)
            return;
        var isOnboarding =
            FUEManager.pInstance != null && !FUEManager.pPause && !(FUEManager.pReady && FUEManager.pIsComplete);
        if ((!mIsPrefetching || mPrefetchDoneCount >= Passes) && !isOnboarding)
        {
            // The loading cursor survives scene changes and would cover the game.
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            base.GoToGame();
        }
        else if (FUEManager.pReady && !FUEManager.pIsComplete)
        {
            mGoToGame = false;
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            // A child that returns to its first-use steps was logged in behind the load screen.
            ResourceManager.DestroyLoadScreen();
            // Without a download, nothing else starts waiting for the end of the first-use steps.
            if (mPrefetchDoneCount == 0)
                OnPrefetchDone();
        }
    }

    public void OnPrefetchDone()
    {
        if (mPrefetchDoneCount++ == 0)
            StartRoutine(StartNextPrefetching());
        if (mPrefetchDoneCount >= Passes)
            OnPrefetchCompleted();
    }

    public void OnProductMapLoaded(List<UserProductMap>? userProductMaps)
    {
        if (userProductMaps is not { Count: > 0 })
            GameUtilities.Tell(this, _ProductDataErrorText.GetLocalizedString(), OnLogout);
    }

    public void OnLogout() => LoginAgain();

    public static void ClearApplicationTemporaryCache()
    {
        if (!mClearApplicationTemporaryCache)
            return;
        mClearApplicationTemporaryCache = false;
        FileUtil.DeleteFilesOnPath("/cache", null);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Speech.SoftenOthers();
        PrefetchManager.pOnPrefetchingDone += OnPrefetchDone;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PrefetchManager.pOnPrefetchingDone -= OnPrefetchDone;
    }

    private IEnumerator LoadLessons()
    {
        while (!UserInfo.pIsReady)
            yield return null;
        if (!UserProductMap.pIsReady)
            UserProductMap.Init(OnProductMapLoaded);
    }

    private IEnumerator StartNextPrefetching()
    {
        if (FUEManager.pInstance != null || FUEManager.pReady && !FUEManager.pIsComplete)
        {
            mPrefetchDoneCount = Math.Max(mPrefetchDoneCount, Passes);
            OnPrefetchCompleted();
        }
        mIsPrefetching = true;
        while (FUEManager.pInstance != null && !FUEManager.pIsComplete)
            yield return null;
        PrefetchManager.Kill();
        if (m_PrefetchManagerSecond != null)
            m_PrefetchManagerSecond.Active = true;
        OnPrefetchDone();
    }
}
