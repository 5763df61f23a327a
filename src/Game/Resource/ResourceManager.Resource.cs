namespace DEZidaz;

public static partial class ResourceManager
{
    /// <summary>File or archive that is loaded or loading, shared by everybody who has requested it.</summary>
    public class Resource(string url, ResourceType type, bool ignoreAssetVersion = false)
    {
        private sealed record Requester(ResourceEventHandler Callback, object? UserData);

        private readonly List<Requester> mRequesters = [];

        // Requests for single assets of this archive.
        private readonly AssetList mAssets = new();
        internal bool mDisableCache;
        internal bool mProcessError = true;
        private protected IWWWAsync? mTransfer;

        public string pURL { get; private set; } = url;
        public ResourceType pType { get; private set; } = type;
        public object? pResource { get; private set; }
        public bool pIsLoading { get; private set; } = true;
        public bool pDownloadOnly { get; set; }
        public bool pDontDestroy { get; set; }
        public bool pAdditive { get; set; }
        public int pRefCount { get; set; } = 1;

        /// <summary>User data of the request that started the load.</summary>
        public object? pUserdata { get; internal set; }

        public virtual void Load()
        {
            mTransfer = WWWAsync.Load(
                ResolveURL(pURL),
                pType,
                EventHandler,
                true,
                mDisableCache,
                pDownloadOnly,
                ignoreAssetVersion,
                mProcessError
            );
            mTransfer.pIsKept = pDontDestroy;
        }

        public void AddDelegate(ResourceEventHandler? callback, object? userData)
        {
            if (callback != null)
                mRequesters.Add(new Requester(callback, userData));
        }

        public bool HasDelegate(ResourceEventHandler callback) =>
            mRequesters.Exists(requester => requester.Callback == callback);

        public void AddAsset(string inAsset, ResourceEventHandler? inCallback, Type? inType, object? inUserData)
        {
            if (inAsset.Length > 0)
                mAssets.AddAsset(inAsset, inCallback, inType, inUserData);
        }

        /// <summary>Releases a reference. Returns true if the object has been destroyed, so that the entry can be removed.</summary>
        public bool Release(bool forceRelease)
        {
            var isLast = pRefCount <= 1;
            pRefCount = Math.Max(pRefCount - 1, 0);
            if (pIsLoading)
            {
                ZVDebug.Log(
                    "NOTE: Loading in progess, can not release resource, all callbacks terminated instead - URL: "
                        + pURL
                );
                pDontDestroy = false;
                return false;
            }
            switch (pType)
            {
                case ResourceType.XML:
                    break;
                case ResourceType.IMAGE or ResourceType.ASSET_BUNDLE when !isLast && !forceRelease:
                    return false;
                case ResourceType.IMAGE:
                    StageObject.Destroy(pResource as Texture);
                    break;
                case ResourceType.ASSET_BUNDLE:
                    if (pResource is Archive archive && archive != null)
                        archive.Unload(true);
                    break;
                // Texts and sounds stay in memory for the rest of the run.
                default:
                    return false;
            }
            pResource = null;
            pDontDestroy = false;
            pRefCount = 0;
            mRequesters.Clear();
            mAssets.Clear();
            return true;
        }

        internal void EventHandler(WWWAsyncEvent inEvent, IWWWAsync? transfer)
        {
            if (inEvent == WWWAsyncEvent.PROGRESS)
            {
                Tell(ResourceLoadEvent.PROGRESS, transfer!.pProgress, null);
                return;
            }
            var loaded = inEvent == WWWAsyncEvent.COMPLETE ? GetObject(transfer!) : null;
            var succeeded = inEvent == WWWAsyncEvent.COMPLETE && (loaded is not null || pDownloadOnly);
            pResource = loaded;
            pIsLoading = false;
            var leaves = !succeeded || pDownloadOnly && !pDontDestroy;
            pDownloadOnly = false;
            // The entry is removed before the callbacks run, since they may request the same address again.
            if (leaves)
                mLoadedResources.Remove(this);
            Tell(succeeded ? ResourceLoadEvent.COMPLETE : ResourceLoadEvent.ERROR, succeeded ? 1 : 0, loaded);
            mRequesters.Clear();
            mAssets.Clear();
        }

        internal void Cancel()
        {
            if (mTransfer?.pURL is { } address)
                WWWAsync.KillProcess(address);
        }

        internal void Fail() => EventHandler(WWWAsyncEvent.ERROR, null);

        /// <summary>Returns the result of a finished transfer for this type of resource.</summary>
        public object? GetObject(IWWWAsync transfer)
        {
            if (transfer.pError != null)
                return null;
            if (pDownloadOnly && !pDontDestroy)
            {
                transfer.pAssetBundle.OrNull()?.Unload(true);
                return null;
            }
            return pType switch
            {
                ResourceType.ASSET_BUNDLE => transfer.pAssetBundle,
                ResourceType.IMAGE => transfer.pTexture,
                ResourceType.TEXT_ASSET or ResourceType.XML => transfer.pData,
                ResourceType.AUDIO or ResourceType.NONSTREAMING_AUDIO => transfer.pAudioClip,
                _ => transfer.pBytes,
            };
        }

        // An exception in one callback must not affect the others.
        private void Tell(ResourceLoadEvent loadEvent, float progress, object? loaded)
        {
            foreach (var requester in mRequesters.ToArray())
            {
                try
                {
                    requester.Callback(pURL, loadEvent, progress, loaded, requester.UserData);
                }
                catch (Exception e)
                {
                    Log.Exception(e);
                }
            }
            mAssets.Process(pURL, loadEvent, progress, loaded);
        }
    }

    /// <summary>Requests for single assets of an archive that is still loading.</summary>
    public class AssetList
    {
        private sealed record Asset(string Name, ResourceEventHandler? Callback, Type? Type, object? UserData);

        private readonly List<Asset> mList = [];

        public void AddAsset(string inAsset, ResourceEventHandler? inCallback, Type? inType, object? inUserData) =>
            mList.Add(new Asset(inAsset, inCallback, inType, inUserData));

        public void Process(string inURL, ResourceLoadEvent inEvent, float inProgress, object? inObject)
        {
            foreach (var asset in mList.ToArray())
            {
                var address = $"{inURL}/{asset.Name}";
                if (inEvent == ResourceLoadEvent.COMPLETE && inObject is Archive archive && asset.Type != null)
                {
                    WWWAsync.AsyncLoad(address, archive, asset.Name, asset.Type, asset.Callback, asset.UserData);
                    continue;
                }
                var outcome =
                    inEvent == ResourceLoadEvent.COMPLETE && inObject is null ? ResourceLoadEvent.ERROR : inEvent;
                try
                {
                    asset.Callback?.Invoke(address, outcome, inProgress, inObject, asset.UserData);
                }
                catch (Exception e)
                {
                    Log.Exception(e);
                }
            }
        }

        internal void Clear() => mList.Clear();
    }
}
