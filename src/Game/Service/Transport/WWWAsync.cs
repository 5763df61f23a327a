namespace DEZidaz;

using System.Text;

/// <summary>HTTP client for all requests to the servers. Queues posts and downloads, and advances them every tick.</summary>
[UpdateRank(Rank.Replies)]
public partial class WWWAsync : ZVBehaviour
{
    private const int SEND_FINAL_EVENT_COUNTDOWN = 1;

    /// <summary>Priority of the transport's own log messages.</summary>
    public static int debugLevel = 80;

    private static SceneObject? mInstance;

    private readonly List<IWWWAsync> mPendingProcessList = [];
    private readonly List<WWWAsyncOperation> mPendingLoadList = [];

    static WWWAsync() => Stage.Resetting += Reset;

    public static WWWAsync pInstance
    {
        get
        {
            if (mInstance != null)
                return mInstance.Get<WWWAsync>()!;
            mInstance = new SceneObject("WWWAsyncDownloader");
            mInstance.Keep();
            var component = mInstance.Add<WWWAsync>();
            MobileUtilities.AddToPersistentScriptList(component);
            return component;
        }
    }

    public static int pPendingProcessCount => pInstance.mPendingProcessList.Count;

    public static int pPendingBundleProcessCount =>
        pInstance.mPendingProcessList.Count(transfer => transfer.pResourceType == ResourceType.ASSET_BUNDLE);

    public static int pPendingLoadCount => pInstance.mPendingLoadList.Count;

    public static IWWWAsync Post(ServiceRequest inRequest, WWWEventHandler? inCallback, bool inSendProgressEvents)
    {
        var transfer = new WWWProcess();
        pInstance.mPendingProcessList.Add(transfer);
        transfer.PostForm(inRequest, inCallback, inSendProgressEvents);
        return transfer;
    }

    /// <summary>Cancels all transfers of an address without any callbacks.</summary>
    public static bool KillProcess(string inURL) =>
        pInstance.mPendingProcessList.RemoveAll(transfer => Kill(transfer, inURL)) > 0;

    public static void KillAllProcess()
    {
        foreach (var transfer in pInstance.mPendingProcessList)
            transfer.Kill();
        pInstance.mPendingProcessList.Clear();
    }

    public static void Unload(string inURL)
    {
        var list = pInstance.mPendingProcessList;
        if (list.FindIndex(transfer => Kill(transfer, inURL)) is >= 0 and var index)
            list.RemoveAt(index);
    }

    public static IWWWAsync? GetProcessFor(string inURL) =>
        pInstance.mPendingProcessList.Find(transfer => transfer.pWebRequest != null && transfer.pURL == inURL);

    public static void DebugDump()
    {
        var text = new StringBuilder("=== WWWAsync Pending List ===\n");
        foreach (var transfer in pInstance.mPendingProcessList)
            text.Append(transfer.pURL ?? "NULL URL").Append('\n');
        ZVDebug.Log(text);
        text.Clear().Append("=== WWWAsync Pending Asset Loads ===\n");
        foreach (var load in pInstance.mPendingLoadList)
            text.Append(load.mURL).Append('\n');
        ZVDebug.Log(text);
    }

    protected override void OnSceneLeft(string from, string to)
    {
        // Iterates over a copy, since callbacks may start new transfers.
        foreach (var transfer in mPendingProcessList.ToArray())
            if (transfer.OnSceneLeft())
                mPendingProcessList.Remove(transfer);
    }

    protected override void Update()
    {
        // Iterates over copies, since callbacks may start and end transfers.
        foreach (var transfer in mPendingProcessList.ToArray())
        {
            if (!mPendingProcessList.Contains(transfer) || !transfer.Update())
                continue;
            mPendingProcessList.Remove(transfer);
            transfer.Kill();
        }
        foreach (var load in mPendingLoadList.ToArray())
            if (mPendingLoadList.Contains(load) && load.ProcessLoad())
                mPendingLoadList.Remove(load);
    }

    private static void Report(Exception e) => ZVDebug.LogError("System exception caught: " + e, 0);

    private static bool Kill(IWWWAsync transfer, string url)
    {
        if (transfer.pURL != url)
            return false;
        transfer.Kill();
        return true;
    }

    private static void Reset()
    {
        mInstance = null;
        mProductRuleData = null;
        mRulesRunning = false;
        mVersionList.Clear();
        mDefaultVersionList.Clear();
        mVersionDownloadState = VersionsDownloadState.NONE;
        mSuspendLoading = false;
        debugLevel = 80;
    }
}
