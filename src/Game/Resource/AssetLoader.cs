/*
 * Requests a list of archives and reports to one callback: progress on the way, then a single
 * COMPLETE or ERROR. Load turns the asset names into archive addresses and keeps them in mPending;
 * OnLoaded takes an address out on success or failure, and Finish runs when none is left. READY is
 * reached after errors too, so pErrorCount tells whether something is missing. Unload works the
 * addresses out again and therefore needs the data location that was given to Load.
 */
namespace DEZidaz;

/// <summary>Loads a list of archives, and calls back once all have arrived or failed. A loader can only be used once.</summary>
public class AssetLoader
{
    public enum State
    {
        NOT_LOADED,
        LOADING_PREP,
        LOADING,
        READY,
    }

    public delegate void LoadEventHandler(
        AssetLoader? assetLoader,
        ResourceLoadEvent loadEvent,
        float progress,
        object? userData
    );

    /// <summary>
    /// Addresses still awaited. As a set it holds an archive once, even if several assets of the
    /// list lie in it.
    /// </summary>
    private readonly HashSet<string> mPending = [];
    private LoadEventHandler? mCallback;
    private object? mUserData;
    private int mTotalPending;

    public string[] pAssets { get; set; } = [];
    public State pState { get; private set; }
    public int pErrorCount { get; private set; }
    public bool pIsReady => pState == State.READY;

    public void Load(
        string[] assetList,
        string? dataLocation,
        LoadEventHandler? callback,
        bool dontDestroy,
        bool ignoreAssetVersion,
        object? userData
    )
    {
        if (pState != State.NOT_LOADED)
            return;
        pAssets = assetList;
        mCallback = callback;
        mUserData = userData;
        // While this state lasts, a result that arrives at once cannot finish the loader before
        // the whole list has been requested.
        pState = State.LOADING_PREP;
        foreach (var asset in assetList)
        {
            var address = AddressOf(asset, dataLocation);
            if (address.Length == 0)
                continue;
            mPending.Add(address);
            ResourceManager.Load(
                address,
                OnLoaded,
                inDontDestroy: dontDestroy,
                inIgnoreAssetVersion: ignoreAssetVersion
            );
        }
        // Counted after the loop, so archives that arrived during it are no longer included.
        mTotalPending = mPending.Count;
        pState = State.LOADING;
        // Nothing is awaited: the list was empty, had no usable address or arrived at once. No
        // later result would call Finish.
        if (mTotalPending == 0)
            Finish();
    }

    /// <summary>Returns an asset, or null until all archives are loaded.</summary>
    public T? Get<T>(string inAsset, string? inDataLocation = null)
        where T : Asset =>
        pIsReady
            ? ResourceManager.LoadAssetFromBundle(
                string.IsNullOrEmpty(inDataLocation) ? inAsset : $"{inDataLocation}/{inAsset}",
                typeof(T)
            ) as T
            : null;

    public void Unload(string? inDataLocation)
    {
        foreach (var asset in pAssets)
            ResourceManager.Unload(AddressOf(asset, inDataLocation), true);
    }

    /// <summary>
    /// Reduces an asset's path to its archive. With the location "sounds", "pets/cat" gives
    /// "sounds/pets"; without one, "pets/animals/cat" gives "pets/animals".
    /// </summary>
    private static string AddressOf(string asset, string? dataLocation)
    {
        var parts = asset.Split('/');
        return ResourceManager.FormatBundleURL(
            !string.IsNullOrEmpty(dataLocation) ? $"{dataLocation}/{parts[0]}"
            : parts.Length > 1 ? $"{parts[0]}/{parts[1]}"
            : parts[0]
        );
    }

    private void OnLoaded(string url, ResourceLoadEvent loadEvent, float progress, object? loaded, object? userData)
    {
        if (loadEvent == ResourceLoadEvent.PROGRESS)
        {
            // The total is 0 while Load is still in its loop, so this also prevents a division by
            // zero. With 3 of 4 archives pending and one half loaded, the progress is (4 - 3 +
            // 0.5) / 4 = 0.375.
            if (mTotalPending > 0)
                mCallback?.Invoke(
                    this,
                    ResourceLoadEvent.PROGRESS,
                    (mTotalPending - mPending.Count + progress) / mTotalPending,
                    mUserData
                );
            return;
        }
        if (loadEvent == ResourceLoadEvent.ERROR)
        {
            ZVDebug.LogError("ERROR: RS ASSET LOADER SKIPPING ITEM: " + url);
            pErrorCount++;
        }
        mPending.Remove(url);
        // The state also stops a second result for an archive that was requested twice from
        // calling Finish again.
        if (mPending.Count == 0 && pState == State.LOADING)
            Finish();
    }

    private void Finish()
    {
        // Set before the callback, so that the receiver can already call Get.
        pState = State.READY;
        mCallback?.Invoke(this, pErrorCount > 0 ? ResourceLoadEvent.ERROR : ResourceLoadEvent.COMPLETE, 1, mUserData);
    }
}
