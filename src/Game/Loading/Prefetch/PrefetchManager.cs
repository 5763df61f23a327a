/*
 * Works out which asset bundles are missing on the device and downloads a few at a time. Init
 * loads the list and the manifests, PrefetchDataDownloaded fills mDue, and the manager then stays
 * in WAIT_FOR_START until StartPrefetch is called. DownloadBundles moves mCursor along mDue and
 * fills mInFlight; OnResPrefetchingEvent takes the results, and CheckCompleted ends the phase.
 * Update refills free slots, retries after errors, resumes after a lost connection and gives up at
 * a standstill. After a failure the cursor returns to 0, and bundles that are cached or still
 * running aren't requested again.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>
/// Download manager for the first start: before the first game scene, it fetches all asset bundles that the device hasn't cached yet. It
/// shows the progress, asks before a large download, and waits while the connection is lost.
/// </summary>
public partial class PrefetchManager : UI
{
    public const uint LOG_MASK = 8;

    /// <summary>
    /// Timeout in seconds: if no new data arrives for that long although the server responds, the missing bundles are left for later.
    /// </summary>
    public const float IDLE_TIME_OUT = 20;

    private const string PermissionKey = "PermissionGranted";
    private const float FirstRetryPause = 1;
    private const float LongestRetryPause = 30;

    /// <summary>Has no effect: the kind of network isn't shown, since a download at home costs nothing.</summary>
    public float _NetworkCheckTime = 1;
    public string _PrefetchListXml = "RS_DATA/PrefetchList.xml";
    public bool _ShowDownloadProgressAlways;
    public bool _DeactivateSelfOnPrefetchComplete;
    public int _BundleDownloadCount = 4;
    public float _SamplingTimeInSecs = 1;
    public float _FirstSamplingTimeInSecs = 1;
    public LocaleString _OfflineFailedText = new(
        "You lost your Internet connection! Please connect to the Internet to continue downloading."
    );
    public LocaleString _OnlineFailedText = new(
        "You couldn't connect to the Ferncastle. Please try to connect again later."
    );
    public Color _MaskColor = new(.5f, .5f, .5f, .5f);
    public SceneObject? _Splash;
    public LocaleString _MinuteText = new("minute");
    public LocaleString _MinutesText = new("minutes");
    public LocaleString _DownLoadComplete = new("Download Complete");
    public LocaleString _PrefetchPermissionText = new();

    private readonly List<BundleDownloadProgress> mInFlight = [];
    /// <summary>
    /// Names of the bundles that are complete. As it is a set, a completion that is reported twice
    /// raises pCompletedCount once.
    /// </summary>
    private readonly HashSet<string> mFinished = [];
    private PrefetchList? mList;
    private AssetVersion[] mDue = [];
    /// <summary>
    /// Index of the next entry of mDue to look at. A value of 0 has a meaning of its own in
    /// DownloadBundles: a new pass with a fresh count.
    /// </summary>
    private int mCursor;
    private bool mPaused;
    private ErrorType mError;
    private PrefetchState mPrefetchState;
    private double mWatchdog = double.MaxValue;
    private double mRetryAt;
    private float mRetryPause = FirstRetryPause;

    static PrefetchManager() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pOnPrefetchingStart = null;
            pOnPrefetchingDone = null;
            OnCallback = null;
        };

    public delegate void PrefetchStartEvent();

    public delegate void PrefetchDoneEvent();

    /// <summary>Phases of the first download, in their order.</summary>
    public enum PrefetchState
    {
        NONE,
        PREFETCH_DATA_DOWNLOADING,
        WAIT_FOR_START,
        BUNDLE_DOWNLOADING,
        WAIT,
        DONE,
    }

    public enum ErrorType
    {
        NONE,
        BUNDLE_CACHED_FAILED,
        PREFETCH_XML_FAILED,
    }

    public static PrefetchStartEvent? pOnPrefetchingStart { get; set; }
    public static PrefetchDoneEvent? pOnPrefetchingDone { get; set; }

    /// <summary>Called by the screen that asks for permission, once the answer has been handled.</summary>
    public static Action? OnCallback { get; set; }

    public static PrefetchManager? pInstance { get; private set; }

    public static bool pIsReady => pInstance.OrNull() is { mPrefetchState: PrefetchState.DONE };

    /// <summary>
    /// Relies on the order of the enum members: the phases after PREFETCH_DATA_DOWNLOADING count as
    /// true, so a new phase must be inserted with care.
    /// </summary>
    public static bool pIsVersionDownloadComplete =>
        pInstance != null && pInstance.mPrefetchState > PrefetchState.PREFETCH_DATA_DOWNLOADING;

    public static bool pError => pInstance != null && pInstance.mError != ErrorType.NONE;

    /// <summary>
    /// Is -1 while no list has been evaluated, and when the list was evaluated without a
    /// connection.
    /// </summary>
    public int pCompletedCount { get; private set; } = -1;
    public int pDownloadBundleCount => mDue.Length;

    /// <summary>Total size of the bundles to download, in kilobytes.</summary>
    public float pTotalBundlesSize { get; set; }

    public PrefetchState pPrefetchState
    {
        get => mPrefetchState;
        set
        {
            // Setting the same phase again does nothing, so ShowMovie runs once on entering DONE.
            // The field is already set by then, which matters to an override of OnMoviePlayed that
            // checks pIsReady.
            if (mPrefetchState == value)
                return;
            mPrefetchState = value;
            if (value != PrefetchState.DONE)
                return;
            Device.SleepTimeout = Device.SleepAsSystem;
            ShowMovie();
        }
    }

    public bool pPaused
    {
        get => mPaused;
        set
        {
            // Once all bundles are counted, there is nothing to pause. Pausing stops new downloads
            // through CanFetchMore; those in flight go on.
            if (mPaused == value || pCompletedCount >= mDue.Length)
                return;
            mPaused = value;
            // Time spent in the pause mustn't count as idle, so the timeout starts anew.
            mWatchdog = Clock.Real + IDLE_TIME_OUT;
            if (!value)
                DownloadBundles();
        }
    }

    private bool CanFetchMore => !mPaused && mCursor < mDue.Length && mInFlight.Count < _BundleDownloadCount;

    public static void Init(bool ignoreGetAssetVersion, string prefetchXML)
    {
        if (pIsReady || pInstance == null)
            return;
        if (prefetchXML.Length > 0)
            pInstance._PrefetchListXml = prefetchXML;
        pInstance.StartDownloadingPrefetchData();
    }

    public static void ShowDownloadProgress()
    {
        if (pInstance != null)
            pInstance.ShowProgress();
    }

    public static void Show(bool isVisible)
    {
        if (pInstance == null)
            return;
        pInstance.pVisible = isVisible;
        pInstance.ShowSplash(isVisible);
        if (isVisible && pError)
            pInstance.ShowErrorDB();
    }

    public static void Kill()
    {
        if (pInstance != null)
            Destroy(pInstance.Owner);
    }

    public virtual void StartDownloadingPrefetchData()
    {
        mError = ErrorType.NONE;
        pPrefetchState = PrefetchState.PREFETCH_DATA_DOWNLOADING;
        var address = Utilities.AppendToFilename(
            _PrefetchListXml,
            "_" + (ProductSettings.pInstance?._ProductName ?? "")
        );
        ResourceManager.Load(address, Loaded<string>.Then(text => PrefetchListEventHandler(address, text)));
    }

    public virtual void StartPrefetch()
    {
        // A call in another phase has no effect, so a second call can't restart a running
        // download.
        if (mPrefetchState != PrefetchState.WAIT_FOR_START)
            return;
        mPaused = false;
        mError = ErrorType.NONE;
        // With nothing to fetch, it goes straight to DONE and ShowMovie, without raising
        // pOnPrefetchingStart.
        if (mDue.Length == 0)
        {
            pPrefetchState = PrefetchState.DONE;
            return;
        }
        Report("download");
        DownloadBundles();
        pOnPrefetchingStart?.Invoke();
    }

    /// <summary>Called when everything has been downloaded.</summary>
    public virtual void OnMoviePlayed() { }

    /// <summary>Cancels the running downloads after a failure.</summary>
    public void TerminateDownload()
    {
        if (mError != ErrorType.BUNDLE_CACHED_FAILED)
            return;
        foreach (var download in mInFlight)
            ResourceManager.GiveUp(download._URL);
        mInFlight.Clear();
    }

    /// <summary>Coroutine that pings the content server, and resumes a failed download if it responds.</summary>
    public IEnumerator TestConnection()
    {
        if (ProductConfig.pInstance == null)
            yield break;
        var request = new WebRequest(ProductConfig.pInstance.ContentServerURL.TrimEnd('/')).Send();
        yield return request;
        // The result of the ping is stored in the static flag; OnDBClose then asks
        // IsConnectedToWWW itself before it resumes.
        Utilities._ConnectedToInternet = request.Error == null;
        if (Utilities._ConnectedToInternet && mError == ErrorType.BUNDLE_CACHED_FAILED)
            OnDBClose();
    }

    protected static void Report(string status) =>
        AnalyticAgent.LogEvent("SCREEN_PREFETCH", new Dictionary<string, object> { ["Status"] = status });

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Utilities.GivesWay(this, pInstance))
            return;
        pInstance = this;
        if (ProductConfig.pInstance is { UseNewFUE: false })
            Owner.Keep();
    }

    protected override void Start()
    {
        base.Start();
        FindWidgets();
        ShowSplash(false);
        pVisible = false;
    }

    protected override void Update()
    {
        if (mPrefetchState == PrefetchState.DONE)
        {
            if (_DeactivateSelfOnPrefetchComplete)
                Owner.Active = false;
            return;
        }
        base.Update();
        var isOnline = Utilities.IsConnectedToWWW();
        // The timeout is checked before the retry. If each attempt fails at once and nothing
        // arrives, retries come after about 1, 3, 7 and 15 seconds; the next would be due at 31,
        // but the 20 seconds of IDLE_TIME_OUT end the download first.
        if (isOnline && !mPaused && mPrefetchState == PrefetchState.BUNDLE_DOWNLOADING && Clock.Real > mWatchdog)
        {
            LeaveMissingForLater();
            return;
        }
        // A failed list is loaded from scratch. Other errors are retried in the two download
        // phases; in WAIT_FOR_START they stand until StartPrefetch or OnDBClose clears them.
        if (mError != ErrorType.NONE && isOnline && Clock.Real > mRetryAt)
        {
            if (mError == ErrorType.PREFETCH_XML_FAILED)
                StartDownloadingPrefetchData();
            else if (mPrefetchState is PrefetchState.BUNDLE_DOWNLOADING or PrefetchState.WAIT)
                OnDBClose();
            return;
        }
        if (WatchDialog(isOnline))
            return;
        // The connection is back, so the download resumes at once instead of waiting for mRetryAt.
        if (mPrefetchState == PrefetchState.WAIT && isOnline)
            OnDBClose();
        if (!isOnline && mDue.Length > 0)
        {
            if (LoseConnection())
                return;
        }
        else if (mPrefetchState == PrefetchState.BUNDLE_DOWNLOADING)
        {
            WatchArrivals();
            // A completed download doesn't start the next one itself; its slot is refilled here.
            if (mError == ErrorType.NONE && CanFetchMore)
                DownloadBundles();
        }
    }

    protected override void OnDestroy()
    {
        // A duplicate that gave way in OnCreate mustn't clear the reference to the instance that
        // remains.
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }

    private static float Kilobytes(AssetVersion entry) => entry.GetFileSize(Utilities.GetLocaleLanguage()) / 1024;

    private static bool IsValidURL(string name) =>
        new[] { "RS_DATA", "RS_SOUND", "RS_SHARED", "RS_CONTENT", "RS_SCENE" }.Any(name.Contains);

    private void PrefetchListEventHandler(string address, string? text)
    {
        if (text == null)
        {
            FailList(address);
            return;
        }
        // If this yields null, IsDue treats it like an empty list and restricts nothing by name.
        mList = Utilities.DeserializeFromXml<PrefetchList>(text);
        // The manifests tell which bundles are already cached.
        ResourceManager.LoadManifests(success =>
        {
            if (success)
                PrefetchDataDownloaded();
            else
                FailList(address);
        });
    }

    private void FailList(string address)
    {
        mError = ErrorType.PREFETCH_XML_FAILED;
        PlanRetry();
        ZVDebug.LogError("Failed to download Prefetch List : " + address);
        // A file that should have been installed with the program won't appear later.
        if (WWWAsync.IsLocalPath(ResourceManager.ParseURL(address)))
            ResourceManager.pDamagedLevel = ResourceManager.pCurrentLevel;
    }

    // Schedules an automatic retry with exponential backoff, since a child may not press the button.
    private void PlanRetry()
    {
        // The pause is used before it is doubled: 1, 2, 4, 8, 16 and then 30 seconds, as 32
        // exceeds the limit. A finished bundle or a loaded list sets it back to 1.
        mRetryAt = Clock.Real + mRetryPause;
        mRetryPause = Math.Min(mRetryPause * 2, LongestRetryPause);
    }

    private void PrefetchDataDownloaded()
    {
        mRetryPause = FirstRetryPause;
        pPrefetchState = PrefetchState.WAIT_FOR_START;
        mDue = [.. WWWAsync.pVersionList.Values.Where(IsDue)];
        pCompletedCount = 0;
        mCursor = 0;
        pTotalBundlesSize = mDue.Sum(Kilobytes);
        mFinished.Clear();
        ShowCount();
        // An empty queue doesn't lead to DONE here: the phase stays WAIT_FOR_START until
        // StartPrefetch moves it on.
        if (mDue.Length == 0)
        {
            Device.SleepTimeout = Device.SleepAsSystem;
        }
        else if (!Utilities.IsConnectedToWWW())
        {
            Fail();
            pCompletedCount = -1;
            Device.SleepTimeout = Device.SleepAsSystem;
        }
    }

    private bool IsDue(AssetVersion entry)
    {
        // A missing or empty list lets all names pass; otherwise the name must be listed exactly.
        // In both cases it must also contain one of the words in IsValidURL, be a bundle and not
        // be cached.
        if (
            IsValidURL(entry.AssetName)
            && (mList?.BundleNames is not { Length: > 0 } names || names.Contains(entry.AssetName))
        )
            return ResourceManager.IsBundle(entry.AssetName) && !ResourceManager.IsBundleCached(entry.AssetName);
        ZVDebug.Log(
            $" Skipping URL : {entry.AssetName} doesnt contain valid URL path or is not in the PrefetchList",
            LOG_MASK
        );
        return false;
    }

    private void DownloadBundles()
    {
        // Entered from another phase, such as WAIT. mInFlight has to be cleared before
        // CountLoaded, so that mMostLoaded falls back to the finished bundles. If it kept the old
        // maximum, data loaded again after a lost connection wouldn't count as arriving, and the
        // timeout could strike.
        if (mPrefetchState != PrefetchState.BUNDLE_DOWNLOADING)
        {
            mInFlight.Clear();
            mMostLoaded = CountLoaded();
            mWatchdog = Clock.Real + IDLE_TIME_OUT;
            Device.SleepTimeout = Device.NeverSleep;
            BeginHints();
        }
        pPrefetchState = PrefetchState.BUNDLE_DOWNLOADING;
        if (mCursor == 0)
            pCompletedCount = mDue.Count(entry => ResourceManager.IsBundleCached(entry.AssetName));
        // Read before the loop moves the cursor. A pass from the front has just counted the cached
        // bundles, so this call records them in mFinished without adding to pCompletedCount.
        var isFresh = mCursor == 0;
        while (CanFetchMore)
        {
            var entry = mDue[mCursor++];
            if (ResourceManager.IsBundleCached(entry.AssetName))
            {
                if (mFinished.Add(entry.AssetName) && !isFresh)
                    pCompletedCount++;
                // No event follows for a cached bundle, so completion has to be checked here.
                CheckCompleted();
            }
            else if (!mInFlight.Exists(download => download._URL == entry.AssetName))
            {
                // The entry is registered before the request, so that an event raised at once
                // would already find it.
                mInFlight.Add(new BundleDownloadProgress { _URL = entry.AssetName, _Size = Kilobytes(entry) });
                ResourceManager.PrefetchBundle(entry.AssetName, OnResPrefetchingEvent);
            }
        }
    }

    private void OnResPrefetchingEvent(
        string inURL,
        ResourceLoadEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        // Events can arrive late: after the object is destroyed, or after LeaveMissingForLater has
        // given up on bundles that were still running.
        if (this == null || mPrefetchState == PrefetchState.DONE)
            return;
        // Null if mInFlight has been cleared since the request. Progress and completion of that
        // bundle are then not recorded.
        var download = mInFlight.Find(candidate => ResourceManager.Compare(candidate._URL, inURL));
        if (download != null)
            download._Progress = inProgress;
        if (inEvent == ResourceLoadEvent.PROGRESS)
        {
            UpdateProgressUI();
        }
        else if (inEvent == ResourceLoadEvent.ERROR)
        {
            ZVDebug.LogError($"^^^^^^Prefetching {inURL} failed *******");
            if (download != null)
            {
                mInFlight.Remove(download);
                PutLast(download._URL);
            }
            // When several running bundles fail together, the first failure plans the retry; the
            // others just move to the end of the queue, so the pause is doubled once.
            if (mError != ErrorType.NONE)
                return;
            // The next pass starts at the front, skips what is cached or running, and requests the
            // rest with the failed bundle last. With A, B, C, D and a failure of B, the order
            // becomes A, C, D, B.
            mCursor = 0;
            Fail();
        }
        else if (inEvent == ResourceLoadEvent.COMPLETE && download != null)
        {
            mInFlight.Remove(download);
            mRetryPause = FirstRetryPause;
            if (mFinished.Add(download._URL))
                pCompletedCount++;
            CheckCompleted();
        }
    }

    // Moves a bundle to the end of the queue, so that one that fails repeatedly doesn't hold up the others.
    private void PutLast(string archive) =>
        mDue = [.. mDue.Where(entry => entry.AssetName != archive), .. mDue.Where(entry => entry.AssetName == archive)];

    private void CheckCompleted()
    {
        if (!Enabled)
            return;
        // Completion waits while the device is offline or an error stands. The new pass after the
        // recovery reaches this check again.
        if (Utilities.IsConnectedToWWW() && mError == ErrorType.NONE && pCompletedCount >= mDue.Length)
            pPrefetchState = PrefetchState.DONE;
        UpdateProgressUI();
    }

    private void LeaveMissingForLater()
    {
        ZVDebug.LogError("Prefetching is stuck: what is missing will be loaded when it is needed.");
        ForgetError();
        mInFlight.Clear();
        // Counts the missing bundles as complete, so that CheckCompleted can move to DONE. That
        // also needs mError to be clear, hence ForgetError above.
        pCompletedCount = mDue.Length;
        CheckCompleted();
    }

    private bool LoseConnection()
    {
        if (mPrefetchState == PrefetchState.BUNDLE_DOWNLOADING)
            pPrefetchState = PrefetchState.WAIT;
        if (mError != ErrorType.NONE || mPrefetchState != PrefetchState.WAIT)
            return false;
        mInFlight.Clear();
        WWWAsync.KillAsyncLoads();
        mCursor = 0;
        Fail();
        return true;
    }

    private void ShowMovie()
    {
        if (mMessageGroup != null)
            mMessageGroup.pVisible = false;
        pVisible = _ShowDownloadProgressAlways;
        OnMoviePlayed();
        Report("download_complete");
    }

    /// <summary>Running download of an asset bundle.</summary>
    public class BundleDownloadProgress
    {
        public string _URL = "";
        public float _Progress;
        public int _RetryCount;

        /// <summary>Size in kilobytes.</summary>
        public float _Size;
    }

    /// <summary>Names of the bundles to download. If there are none, all bundles are.</summary>
    public class PrefetchList
    {
        public string[]? BundleNames;
    }
}
