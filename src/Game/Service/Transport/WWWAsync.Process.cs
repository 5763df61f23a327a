namespace DEZidaz;

public partial class WWWAsync
{
    /// <summary>HTTP transfer, from its place in the queue to its single final event.</summary>
    public class WWWProcess : IWWWAsync
    {
        public const string TIME_OUT_ERROR = "Empty reply from server";
        public const string DATA_TAMPERED_ERROR = Utilities.ValidationFailed;
        public const string RESPONSE_SIGNATURE_KEYNAME = "SIGNATURE";

        private const string NoConnection = "No Internet Connection";
        private const int DefaultTimeOut = 30;

        private readonly double mTimeSent = Clock.Real;
        private ServiceRequest? mServiceRequest;
        private WWWEventHandler? mEventDelegate;
        private bool mProcessProgressEvents;
        private WebRequest? mWebRequest;
        private ArchiveLoad? mArchiveLoad;
        private string mURL = "";

        // Resolved address of a download, which is also its key in the cache.
        private string mLocation = "";
        private int mVersion;
        private string? mCachedCopy;
        private Hash128? mHash;
        private bool mDisableCache;
        private bool mIsDownload;
        private bool mIsDownloadOnly;
        private bool mIgnoreAssetVersion;
        private bool mProcessError = true;
        private int mNumRetries;
        private int mSendFinalEventCountdown = SEND_FINAL_EVENT_COUNTDOWN;
        private float mLastProgress;
        private float mLastLogged;
        private double mLastMove;

        public WebRequest? pWebRequest => mWebRequest;
        public ResourceType pResourceType { get; private set; }
        public bool pIsDownloadOnly => mIsDownloadOnly;

        /// <summary>Only true for posts, which have nothing to download.</summary>
        public bool pDownloadStarted => !mIsDownload;
        public bool pIsKept { get; set; }
        public string? pURL => IsSent ? mURL : null;
        public bool pIsDone => mWebRequest?.IsDone ?? mArchiveLoad?.IsDone ?? false;
        public float pProgress =>
            mArchiveLoad?.Progress ?? (mIsDownload ? mWebRequest?.Received : mWebRequest?.Sent) ?? 0;
        public string? pError => mWebRequest != null ? mWebRequest.Error : mArchiveLoad?.Error;
        public string? pData => mWebRequest?.Text;
        public byte[]? pBytes => mWebRequest?.Bytes;
        public Texture? pTexture => mWebRequest?.Texture;
        public SoundClip? pAudioClip => mWebRequest?.Sound;
        public object? pMovie => null;
        public Archive? pAssetBundle => mArchiveLoad?.Archive;

        private bool IsSent => mWebRequest != null || mArchiveLoad != null;

        public void PostForm(ServiceRequest inRequest, WWWEventHandler? inCallback, bool inSendProgressEvents)
        {
            mServiceRequest = inRequest;
            mEventDelegate = inCallback;
            mProcessProgressEvents = inSendProgressEvents;
            mURL = inRequest._URL;
            StartPost();
        }

        public void DownloadBundle(
            string inURL,
            Hash128? inHash,
            WWWEventHandler? inCallback,
            bool inSendProgressEvents,
            bool inDisableCache,
            bool inDownloadOnly,
            bool inProcessError
        )
        {
            mHash = inHash;
            Download(
                inURL,
                ResourceType.ASSET_BUNDLE,
                inCallback,
                inSendProgressEvents,
                inDisableCache,
                inDownloadOnly,
                false,
                inProcessError
            );
        }

        public void Download(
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
            mURL = inURL;
            pResourceType = inType;
            mIsDownload = true;
            mEventDelegate = inCallback;
            mProcessProgressEvents = inSendProgressEvents;
            mIsDownloadOnly = inDownloadOnly;
            mIgnoreAssetVersion = inIgnoreAssetVersion;
            mProcessError = inProcessError;
            mDisableCache =
                !inDownloadOnly
                && (inDisableCache || ProductConfig.pIsReady && ProductConfig.pInstance!.DisableCache == true);
            StartDownload();
        }

        public bool Update()
        {
            if (!IsSent)
            {
                if (mIsDownload)
                    StartDownload();
                else if (mProductRuleData != null)
                    StartPost();
                return false;
            }
            return pIsDone || pError != null ? Finish() : Watch();
        }

        /// <summary>True if the rule applies to this transfer.</summary>
        public bool IsRuleValid(Rule rule) => rule.Selects(mURL);

        public void Kill()
        {
            mWebRequest?.Abort();
            mWebRequest = null;
            mArchiveLoad = null;
        }

        public bool OnSceneLeft()
        {
            if (pResourceType != ResourceType.IMAGE || mWebRequest == null || pIsKept)
                return false;
            ZVDebug.LogError(
                "Downloading texture during scene transition is not allowed. Aborting the texture download : " + mURL,
                debugLevel
            );
            Kill();
            Tell(WWWAsyncEvent.ERROR);
            return true;
        }

        private void StartPost()
        {
            if (mProductRuleData == null)
            {
                StartProductRuleDownload();
                return;
            }
            var request = mServiceRequest!;
            if (Matches(mProductRuleData.Rules?.SslRules))
                mURL = mURL.Replace("http://", "https://");
            var web = new WebRequest(mURL, request._ServiceCallRequestType.ToString()) { Body = request.pData };
            if (request._ServiceCallRequestType == ServiceCallRequestType.POST)
                foreach (var (key, value) in request._Params)
                    if (value is not null)
                        web.Form.Add(new(key, ServiceRequest.TextOf(value)!));
            if (request._ServiceCallContentType == ServiceCallContentType.Json)
                web.Headers.Add(new("Content-Type", "application/json"));
            foreach (var header in request._Headers)
                web.Headers.Add(header);
            ZVDebug.Log("*****WWWAsync posting to " + mURL, debugLevel);
            Send(web);
        }

        private void StartDownload()
        {
            if (ProductConfig.pInstance == null)
            {
                // Only the configuration can be downloaded without a configuration. Everything else waits for it.
                if (mURL.EndsWith($"/{ProductSettings.pInstance?._ProductName}.xml", StringComparison.Ordinal))
                    Send(mURL, 0);
                return;
            }
            if (pResourceType == ResourceType.ASSET_BUNDLE)
            {
                if (mSuspendLoading)
                    return;
                var address = ResourceManager.ParseURL(mURL);
                BeginWatch();
                mArchiveLoad = ArchiveCache.Fetch(
                    IsLocalPath(address) || mHash == null ? address : $"{address}?v={mHash}",
                    ResourceManager.GetManifestBundleName(mURL),
                    mDisableCache ? null : mHash
                );
                return;
            }
            if (mIgnoreAssetVersion)
            {
                Send(ResourceManager.ParseURL(mURL), 0);
                return;
            }
            if (mVersionDownloadState != VersionsDownloadState.DONE)
            {
                InitializeAssetVersionLists();
                return;
            }
            var entry = MakeGetVersionCall(mURL, out var useLocalAsset);
            Send(ProcessLocale(mURL, entry, useLocalAsset), entry.GetVersion(Utilities.GetLocaleLanguage()));
        }

        private void Send(string url, int version)
        {
            mVersion = version;
            var isMedium = pResourceType is ResourceType.IMAGE or ResourceType.AUDIO or ResourceType.NONSTREAMING_AUDIO;
            mLocation = url;
            mCachedCopy = isMedium && !mDisableCache ? FileUtil.GetTemporaryCacheLoadPathForURL(url, version) : null;
            url = mCachedCopy ?? url;
            if (!isMedium || pResourceType == ResourceType.IMAGE)
                if (!IsLocalPath(url))
                    url += pResourceType == ResourceType.XML ? "?t=" + DateTime.UtcNow.Ticks : "?v=" + version;
            Send(
                new WebRequest(url)
                {
                    Content =
                        pResourceType == ResourceType.IMAGE ? WebContent.Picture
                        : isMedium ? WebContent.Sound
                        : WebContent.Bytes,
                }
            );
        }

        private void Send(WebRequest request)
        {
            BeginWatch();
            mWebRequest = request.Send();
        }

        private void BeginWatch()
        {
            mLastProgress = 0;
            mLastMove = Clock.Real;
        }

        // Timeout: a transfer that makes no progress for too long has failed.
        private bool Watch()
        {
            var progress = pProgress;
            if (progress != mLastProgress)
            {
                mLastProgress = progress;
                mLastMove = Clock.Real;
            }
            var details = ProductSettings.pInstance?.GetEnvironmentDetails();
            var timeOut = (mIsDownload ? details?._DownloadTimeOutInSecs : details?._PostTimeOutInSecs)
                ?? DefaultTimeOut;
            if (Clock.Real - mLastMove > timeOut)
                return ProcessError(TIME_OUT_ERROR);
            if (progress > mLastLogged + .25f)
            {
                mLastLogged = progress;
                ZVDebug.Log($"*****WWWAsync progress update: {mURL} is {MathF.Round(progress * 100)}%", debugLevel);
            }
            if (mProcessProgressEvents)
                Tell(WWWAsyncEvent.PROGRESS);
            return false;
        }

        private bool Finish()
        {
            if (mCachedCopy != null && !FileUtil.IsIntact(mCachedCopy, mWebRequest!.Bytes))
            {
                // The cached copy is damaged, so the original is downloaded again.
                FileUtil.Forget(mCachedCopy);
                Send(mLocation, mVersion);
                return false;
            }
            if (!mIsDownload && pError == null && IsDataTampered())
                return ProcessError(DATA_TAMPERED_ERROR);
            if (mSendFinalEventCountdown-- > 0)
                return false;
            if (pError != null)
            {
                var answered = mArchiveLoad != null || mWebRequest!.Status != 0 || mWebRequest.ReplyHeaders.Count > 0;
                return ProcessError(
                    answered || pError.StartsWith("Could not resolve host", StringComparison.Ordinal)
                        ? pError
                        : NoConnection
                );
            }
            Utilities._ConnectedToInternet = true;
            Cache();
            ZVDebug.Log($"*****WWWAsync processing done. Total time for {mURL} = {Clock.Real - mTimeSent}", debugLevel);
            Tell(WWWAsyncEvent.COMPLETE);
            return true;
        }

        // A full disk only prevents caching; the download itself is still valid.
        private void Cache()
        {
            if (
                mDisableCache
                || !mIsDownload
                || mWebRequest == null
                || mWebRequest.Address.StartsWith("file:", StringComparison.Ordinal)
            )
                return;
            if (mWebRequest.Texture is null && mWebRequest.Sound is null)
                return;
            try
            {
                FileUtil.SaveDownload(mLocation.Trim(), mVersion, mWebRequest.Bytes);
            }
            catch (Exception e)
            {
                ZVDebug.LogError($"{mURL} could not be cached: {e.Message}", 0);
            }
        }

        private bool ProcessError(string errorText)
        {
            ZVDebug.LogError($"*****WWWAsync {mURL} processing error: {errorText}  {mNumRetries}", 0);
            var retry = false;
            try
            {
                retry = Utilities.OnServerError(errorText, mURL, ref mNumRetries, mProcessError);
            }
            catch (Exception e)
            {
                Report(e);
            }
            if (retry)
            {
                ZVDebug.LogError($"\tStarting retry attempt {mNumRetries}", 0);
                Kill();
                if (mIsDownload)
                    StartDownload();
                else
                    StartPost();
                return false;
            }
            Tell(WWWAsyncEvent.ERROR);
            return true;
        }

        private void Tell(WWWAsyncEvent asyncEvent)
        {
            try
            {
                mEventDelegate?.Invoke(asyncEvent, this);
            }
            catch (Exception e)
            {
                Report(e);
            }
        }

        private bool IsDataTampered()
        {
            if (!Matches(mProductRuleData?.Rules?.ResponseHashValidationRules))
                return false;
            var expected = Utilities.GetMd5Hash(mProductRuleData!.GlobalSecretKey + pData);
            return !mWebRequest!.ReplyHeaders.TryGetValue(RESPONSE_SIGNATURE_KEYNAME, out var signature)
                || signature != expected;
        }

        private bool Matches(List<Rule>? rules) => rules != null && rules.Exists(IsRuleValid);
    }
}
