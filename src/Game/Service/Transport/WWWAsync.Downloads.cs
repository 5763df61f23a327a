/*
 * Starts downloads by address and loads assets from open archives. Load and LoadBundle put a new
 * WWWProcess on the instance's pending list and then start it, while AsyncLoad only lists a
 * WWWAsyncOperation, which starts and ends through repeated calls of ProcessLoad.
 * InitializeAssetVersionLists fills one version list from the program's own library and another
 * from a download. MakeGetVersionCall compares the two to decide whether the program's own copy
 * will do, so its answers are meaningful only once pIsVersionDownloadComplete is true.
 */
namespace DEZidaz;

/// <summary>Downloads by address, which take into account the file versions published with the content.</summary>
public partial class WWWAsync
{
    public enum VersionsDownloadState
    {
        NONE,
        ASSET_VERSION_DOWNLOADING,
        DONE,
    }

    private static readonly Dictionary<string, AssetVersion> mVersionList = [];
    private static readonly Dictionary<string, AssetVersion> mDefaultVersionList = [];
    private static VersionsDownloadState mVersionDownloadState;
    /// <summary>
    /// Read by ProcessLoad at each tick. It holds back only loads that haven't started yet.
    /// </summary>
    private static bool mSuspendLoading;

    /// <summary>Versions that are available for download, by normalized address.</summary>
    public static IReadOnlyDictionary<string, AssetVersion> pVersionList => mVersionList;

    /// <summary>Versions that are part of the program.</summary>
    public static IReadOnlyDictionary<string, AssetVersion> pDefaultVersionList => mDefaultVersionList;

    /// <summary>
    /// Also true after a failed download, so it means that the attempt has ended, not that there
    /// are any versions.
    /// </summary>
    public static bool pIsVersionDownloadComplete => mVersionDownloadState == VersionsDownloadState.DONE;

    public static bool SkipVersionCheck() => false;

    public static IWWWAsync Load(
        string inURL,
        ResourceType inType,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inIgnoreAssetVersion,
        bool inProcessError
    )
    {
        // The transfer is on the pending list before it starts. The caller gets the same object,
        // and can follow or kill the transfer with it.
        var transfer = Queue(inURL);
        transfer.Download(
            inURL,
            inType,
            inCallback,
            inSendProgressEvents,
            inDisableCache,
            inDownloadOnly,
            inIgnoreAssetVersion,
            inProcessError
        );
        return transfer;
    }

    /// <summary>Downloads an archive, which is cached by the hash of its content.</summary>
    public static IWWWAsync LoadBundle(
        string inURL,
        Hash128? inHash,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inProcessError
    )
    {
        var transfer = Queue(inURL);
        transfer.DownloadBundle(
            inURL,
            inHash,
            inCallback,
            inSendProgressEvents,
            inDisableCache,
            inDownloadOnly,
            inProcessError
        );
        return transfer;
    }

    /// <summary>Pauses the loading of archives and assets while unused ones are being freed.</summary>
    public static void SuspendLoad(bool inSuspend) => mSuspendLoading = inSuspend;

    /// <summary>
    /// Only queues the load. The archive isn't asked for the asset until StartLoad runs, so it must
    /// still be open then.
    /// </summary>
    public static void AsyncLoad(
        string inURL,
        Archive inBundle,
        string inAssetName,
        Type inType,
        ResourceEventHandler? inCallback,
        object? inUserData
    ) =>
        pInstance.mPendingLoadList.Add(
            new WWWAsyncOperation(inURL, inBundle, inAssetName, inType, inCallback, inUserData)
        );

    /// <summary>Cancels all pending asset loads without any callbacks.</summary>
    public static void KillAsyncLoads()
    {
        // Each operation also drops its callback, so one that is still referenced elsewhere can't
        // report anything later.
        foreach (var load in pInstance.mPendingLoadList)
            load.Kill();
        pInstance.mPendingLoadList.Clear();
    }

    public static bool IsLocalPath(string filePath) => filePath.Contains("file:", StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns an asset's name without the macro for its type of content.</summary>
    public static string RemovePathFromAssetVersion(AssetVersion assetVersion)
    {
        // A macro is removed wherever it occurs, in this exact spelling: "RS_DATA/Foo.xml" becomes
        // "Foo.xml". A name without a macro is returned unchanged.
        var name = assetVersion.AssetName;
        foreach (var macro in new[] { "RS_DATA/", "RS_SHARED/", "RS_CONTENT/", "RS_SOUND/", "RS_MOVIES/" })
            name = name.Replace(macro, "");
        return name;
    }

    public static string ProcessLocale(string inURL, AssetVersion assetVersion, bool useLocalAsset) =>
        ResourceManager.ParseURL(assetVersion.GetAssetNameForLocale(Utilities.GetLocaleLanguage()), useLocalAsset);

    /// <summary>Returns the version entry for an address. The program's own copy is used if it has the same version.</summary>
    public static AssetVersion MakeGetVersionCall(string inURL, out bool useLocalAsset)
    {
        useLocalAsset = false;
        var key = VersionKey(inURL);
        // An address that isn't in the published list gets a default entry, and useLocalAsset
        // stays false.
        if (!mVersionList.TryGetValue(key, out var entry))
            return AssetVersion.CreateDefault(inURL);
        if (mDefaultVersionList.TryGetValue(key, out var builtIn))
        {
            var locale = Utilities.GetLocaleLanguage();
            var published = entry.GetClosestVariant(locale);
            var own = builtIn.GetClosestVariant(locale);
            // The locale must agree as well as the version, since the closest variant may be for
            // another language. If both have version 3 but only the published one is in the
            // player's language, the download is used.
            useLocalAsset =
                published != null && own != null && published.Version == own.Version && published.Locale == own.Locale;
        }
        return entry;
    }

    public static void InitializeAssetVersionLists()
    {
        // Only the first call does anything. Another run would find the built-in entries already
        // present and log each as a duplicate.
        if (mVersionDownloadState != VersionsDownloadState.NONE)
            return;
        mVersionDownloadState = VersionsDownloadState.ASSET_VERSION_DOWNLOADING;
        var file = ProductSettings.pInstance!._AssetVersionFileName;
        // For a file named "Versions.xml", the built-in list is the library asset
        // "Versions_Google". Without that asset the default list stays empty, and no address is
        // served from the program's own copy.
        if (Library.Load<TextAsset>(Path.GetFileNameWithoutExtension(file) + "_Google") is { } builtIn)
        {
            var list = Utilities.DeserializeFromXml<AssetVersionList>(builtIn.Text);
            if (list == null)
                ZVDebug.LogError("ERROR: default version list could not be deserialized!!");
            Fill(mDefaultVersionList, list);
        }
        // inIgnoreAssetVersion is true here, because the versions are only known once this very
        // file has been read.
        Load("RS_DATA/" + file, ResourceType.XML, OnVersionList, false, false, false, true, true);
    }

    private static void OnVersionList(WWWAsyncEvent asyncEvent, IWWWAsync transfer)
    {
        // The list is filled before the state becomes DONE, so whoever sees DONE also finds the
        // entries. After an error nothing is added, and MakeGetVersionCall falls back to default
        // entries.
        if (asyncEvent == WWWAsyncEvent.COMPLETE)
            Fill(mVersionList, Utilities.DeserializeFromXml<AssetVersionList>(transfer.pData));
        if (asyncEvent is WWWAsyncEvent.COMPLETE or WWWAsyncEvent.ERROR)
            mVersionDownloadState = VersionsDownloadState.DONE;
    }

    private static void Fill(Dictionary<string, AssetVersion> versions, AssetVersionList? list)
    {
        // A null list adds nothing. Of several entries with the same key, the first one stays and
        // the others are only logged.
        foreach (var entry in list?.AssetVersions ?? [])
            if (!versions.TryAdd(VersionKey(entry.AssetName), entry))
                ZVDebug.LogError($"AssetVersion already exists for {entry.AssetName}!");
    }

    // RS_SHARED is another name for RS_DATA.
    private static string VersionKey(string address) =>
        ResourceManager.FormatBundleURL(address).Replace("RS_SHARED/", "RS_DATA/");

    /// <summary>
    /// Only creates and lists the transfer; the caller must start it with Download or
    /// DownloadBundle.
    /// </summary>
    private static WWWProcess Queue(string url)
    {
        ZVDebug.Log("*****WWWAsync downloading " + url, debugLevel);
        var transfer = new WWWProcess();
        pInstance.mPendingProcessList.Add(transfer);
        return transfer;
    }

    /// <summary>Asynchronous load of an asset from an open archive.</summary>
    public sealed class WWWAsyncOperation(
        string url,
        Archive bundle,
        string assetName,
        Type type,
        ResourceEventHandler? callback,
        object? userData
    )
    {
        /// <summary>
        /// Null before the load starts and again after Kill.
        /// </summary>
        private AssetLoad? mBundleRequest;
        /// <summary>
        /// Ticks that pass between the end of the load and the callback. With a value of 2, two
        /// calls of ProcessLoad return false and the third one makes the callback.
        /// </summary>
        private int mSendFinalEventCountdown = SEND_FINAL_EVENT_COUNTDOWN;

        public string mURL => url;

        /// <summary>True until the load starts.</summary>
        public bool pLoadPending { get; private set; } = true;

        public void StartLoad()
        {
            // ProcessLoad calls this at every tick, so the archive must be asked only the first
            // time.
            if (!pLoadPending)
                return;
            pLoadPending = false;
            mBundleRequest = bundle.LoadLater(assetName, type);
        }

        public void Kill()
        {
            // Once a started load has been killed, ProcessLoad keeps returning false, since there
            // is no request left to finish. Whoever kills it must therefore also take it off the
            // list, as KillAsyncLoads does.
            mBundleRequest = null;
            callback = null;
        }

        /// <summary>Advances the load by one tick. Returns true once it has ended.</summary>
        public bool ProcessLoad()
        {
            // A load that is already running continues during a suspension, and may finish and
            // call back.
            if (!mSuspendLoading)
                StartLoad();
            if (mBundleRequest is not { IsDone: true })
                return false;
            // With nobody to inform, the load ends at once, without the countdown.
            if (callback == null)
                return true;
            if (mSendFinalEventCountdown-- > 0)
                return false;
            var asset = mBundleRequest.Asset;
            if (asset == null)
                ZVDebug.LogError("ERROR: Asset not found for async load from bundle: " + url, 0);
            try
            {
                // A missing asset is reported as ERROR with progress 0 and a null asset, so the
                // callback is made in either case.
                callback(
                    url,
                    asset == null ? ResourceLoadEvent.ERROR : ResourceLoadEvent.COMPLETE,
                    asset == null ? 0 : 1,
                    asset,
                    userData
                );
            }
            catch (Exception e)
            {
                // An exception from the callback is reported here and goes no further. The load
                // still counts as ended, so the callback isn't repeated at the next tick.
                Report(e);
            }
            return true;
        }
    }
}
