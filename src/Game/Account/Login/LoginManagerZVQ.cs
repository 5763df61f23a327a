namespace DEZidaz;

using System.Collections;

/// <summary>
/// The login manager of this edition: the game begins once the curriculum is there and the child has been through its first
/// steps, around which the first downloads run in two passes.
/// </summary>
public class LoginManagerZVQ : LoginManager
{
    /// <summary>Of the first downloads: before the child's first steps, and after them.</summary>
    private const int Passes = 2;

    private static bool mClearApplicationTemporaryCache = true;

    public LocaleString _ProductDataErrorText = new("[Review]Server product data Error");

    /// <summary>Holds the second pass's downloads; inactive until the first steps are done.</summary>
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
            // The gear outlives scenes and would lie over the game.
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            base.GoToGame();
        }
        else if (FUEManager.pReady && !FUEManager.pIsComplete)
        {
            mGoToGame = false;
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            // A child that comes back to its first steps has been logged in behind it.
            ResourceManager.DestroyLoadScreen();
            // Without a download nobody else waits for the end of the first steps.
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
