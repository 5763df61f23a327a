namespace DEZidaz;

/// <summary>Starts the first download in a scene without a login.</summary>
public class PrefetchStarter : Component
{
    public bool m_DestroyOnSceneExit;

    private bool mStartPrefetching;

    protected override void Start()
    {
        if (PrefetchManager.pInstance == null)
            return;
        PrefetchManager.Init(false, "");
        mStartPrefetching = true;
    }

    protected override void Update()
    {
        var prefetch = PrefetchManager.pInstance;
        if (
            !mStartPrefetching
            || prefetch == null
            || !ProductConfig.pIsReady
            || prefetch.pPrefetchState != PrefetchManager.PrefetchState.WAIT_FOR_START
            || !Utilities.IsConnectedToWWW()
        )
            return;
        mStartPrefetching = false;
        prefetch.StartPrefetch();
        PrefetchManager.ShowDownloadProgress();
    }

    protected override void OnDisable()
    {
        if (m_DestroyOnSceneExit)
            PrefetchManager.Kill();
    }
}
