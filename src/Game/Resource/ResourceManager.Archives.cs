/*
 * Finds out from the manifests which archives exist, and uses that to load them. LoadManifests
 * runs FetchManifests and queues its callers; OnManifestsLoaded fills the lists of manifests and
 * variants and then answers them. The lookups by name work on these lists, so they find nothing
 * before that. BundleResource goes through all of it in order: manifests, choice of the variant,
 * dependencies, then the archive itself. Names in the manifests have the form "data/menu", as
 * returned by GetManifestBundleName, not that of addresses.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Archives, and the manifests with their hashes, language variants and dependencies, which are loaded first.</summary>
public static partial class ResourceManager
{
    public const string DEFAULT_VARIANT = "en-us";
    public const string MANIFEST_NAME = "Manifest";

    private static readonly List<string> mManifestBundlesNames = [];
    private static readonly List<Manifest> mManifests = [];
    private static readonly List<ManifestLoadCallback> mManifestLoadCallbacks = [];
    private static readonly List<string> mCurrentVariants = [];
    /// <summary>
    /// Name without suffix, with the suffixes known for it: "data/menu.en-us" is kept as
    /// "data/menu" with "en-us".
    /// </summary>
    private static readonly Dictionary<string, List<string>> mBundlesWithVariant = [];
    private static ManifestLoadState mManifestLoadState;

    public static bool IsManifest(string inURL) => mManifestBundlesNames.Contains(inURL);

    /// <summary>Loads the manifests once per run. After a failure, the next request tries again.</summary>
    public static void LoadManifests(ManifestLoadCallback inCallback)
    {
        if (mManifestLoadState == ManifestLoadState.LOADED)
        {
            inCallback(true);
            return;
        }
        // Queued before the check, so that a caller joins a running load instead of starting a
        // second one.
        mManifestLoadCallbacks.Add(inCallback);
        if (mManifestLoadState == ManifestLoadState.LOADING)
            return;
        mManifestLoadState = ManifestLoadState.LOADING;
        RoutineRunner.RunRoutine(FetchManifests());
    }

    /// <summary>Returns the variant of an archive for the device's language, or the name itself if it has no variants.</summary>
    public static string GetCurrentBundleVariant(string inBundleName)
    {
        var (name, _) = SplitBundleNameAndVariant(inBundleName);
        if (!mBundlesWithVariant.TryGetValue(name, out var variants))
            return inBundleName;
        // If "data/menu" has "en-us" and "fr-fr", the language "fr-fr" gives "data/menu.fr-fr",
        // and "de-de" falls back to "data/menu.en-us". Without "en-us", the first variant listed
        // is taken; there is at least one, as names are only entered together with a variant.
        var chosen = variants.Find(mCurrentVariants.Contains)
            ?? (variants.Contains(DEFAULT_VARIANT) ? DEFAULT_VARIANT : variants[0]);
        return $"{name}.{chosen}";
    }

    public static (string Name, string Variant) SplitBundleNameAndVariant(string inBundleName) =>
        inBundleName.LastIndexOf('.') is >= 0 and var dot
            ? (inBundleName[..dot], inBundleName[(dot + 1)..])
            : (inBundleName, "");

    public static void AddVariantSuffixes(IList<string> inNames)
    {
        for (var i = 0; i < inNames.Count; i++)
            inNames[i] = GetCurrentBundleVariant(inNames[i]);
    }

    /// <summary>
    /// The first manifest that lists the name wins, in the order of mManifests. outHash only has a
    /// meaning if the result isn't null.
    /// </summary>
    public static Manifest? GetManifestContainingBundle(string inBundleName, out Hash128 outHash)
    {
        foreach (var manifest in mManifests)
        {
            if (manifest.HashOf(inBundleName) is not { } hash)
                continue;
            outHash = hash;
            return manifest;
        }
        outHash = default;
        return null;
    }

    /// <summary>Returns null for an archive that no manifest lists. Without a hash, it isn't cached.</summary>
    public static Hash128? GetBundleHash(string inBundleName) =>
        GetManifestContainingBundle(inBundleName, out var hash) == null ? null : hash;

    /// <summary>True if an archive can be loaded without a download. Always true for local files that a manifest lists.</summary>
    public static bool IsBundleCached(string inURL)
    {
        // Without the manifests, neither variant nor hash is known.
        if (mManifestLoadState != ManifestLoadState.LOADED)
            return false;
        var name = GetCurrentBundleVariant(GetManifestBundleName(inURL));
        return GetBundleHash(name) is { } hash
            && (WWWAsync.IsLocalPath(ParseURL(inURL)) || ArchiveCache.Has(name, hash));
    }

    public static void LoadDependencies(string inBundleName, AssetLoader.LoadEventHandler inCallback)
    {
        var dependencies = GetManifestContainingBundle(inBundleName, out _)?.DependenciesOf(inBundleName) ?? [];
        if (dependencies.Count == 0)
        {
            // Calls back at once and without a loader, so handlers must accept null for it.
            inCallback(null, ResourceLoadEvent.COMPLETE, 1, null);
            return;
        }
        // AddVariantSuffixes writes in place, so it gets a copy and not the manifest's list.
        string[] names = [.. dependencies];
        AddVariantSuffixes(names);
        new AssetLoader().Load(names, null, inCallback, false, false, null);
    }

    // Loads the project's own manifest, and any others that the configuration names.
    private static IEnumerator FetchManifests()
    {
        if (ProductConfig.Init() == null)
            yield return Wait.Until(() => ProductConfig.pInstance != null);
        // A second attempt after a failure starts with an empty list, so the names don't pile up.
        mManifestBundlesNames.Clear();
        mManifestBundlesNames.Add("RS_ROOT/" + ProjectConfig.pInstance!._ProjectName.ToLowerInvariant());
        foreach (var name in ProductConfig.pInstance!.Manifests ?? [])
            if (name.Length > 0)
                mManifestBundlesNames.Add("RS_ROOT/" + name);
        new AssetLoader().Load([.. mManifestBundlesNames], null, OnManifestsLoaded, true, true, null);
    }

    private static bool IsVariant(string address)
    {
        var (name, variant) = SplitBundleNameAndVariant(GetManifestBundleName(address));
        return mBundlesWithVariant.TryGetValue(name, out var variants) && variants.Contains(variant);
    }

    private static void OnManifestsLoaded(
        AssetLoader? loader,
        ResourceLoadEvent loadEvent,
        float progress,
        object? userData
    )
    {
        if (loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR))
            return;
        // Runs after an ERROR as well: manifests that did arrive are kept, although the state goes
        // back to NOT_LOADED. The next attempt skips those already in mManifests, so their
        // variants aren't added twice.
        foreach (var address in loader!.pAssets)
        {
            if (
                LoadAssetFromBundle(address, MANIFEST_NAME, typeof(Manifest))
                    is not Manifest { Archives.Count: > 0 } manifest
                || mManifests.Contains(manifest)
            )
                continue;
            mManifests.Add(manifest);
            foreach (var variantName in manifest.Variants)
            {
                var (name, variant) = SplitBundleNameAndVariant(variantName);
                if (!mBundlesWithVariant.TryGetValue(name, out var variants))
                    mBundlesWithVariant[name] = variants = [];
                variants.Add(variant);
            }
        }
        // A corrupted manifest has no entries, and is left out above.
        var success = loadEvent == ResourceLoadEvent.COMPLETE && mManifests.Count > 0;
        if (success)
            mCurrentVariants.Add(Utilities.GetLocaleLanguage().ToLowerInvariant());
        // Set before the callbacks run, so that one that calls LoadManifests again is answered
        // directly, or starts a new attempt after a failure.
        mManifestLoadState = success ? ManifestLoadState.LOADED : ManifestLoadState.NOT_LOADED;
        // Copied and cleared first: such a call can add to the list, which would break a loop over
        // it, and a later Clear would lose the new caller.
        var waiting = mManifestLoadCallbacks.ToArray();
        mManifestLoadCallbacks.Clear();
        foreach (var callback in waiting)
            callback(success);
    }

    /// <summary>
    /// Goes back to the state before the first load, so the next LoadManifests fetches again.
    /// Callers still waiting are dropped without an answer.
    /// </summary>
    private static void ResetBundles()
    {
        mManifestBundlesNames.Clear();
        mManifests.Clear();
        mManifestLoadCallbacks.Clear();
        mCurrentVariants.Clear();
        mBundlesWithVariant.Clear();
        mManifestLoadState = ManifestLoadState.NOT_LOADED;
        mResourceBucket.Clear();
        pDefaultBucketID = null;
        mBundleID = "";
        mReleaseBundleData = false;
    }

    /// <summary>Archive as a resource. The manifests and its dependencies are loaded first.</summary>
    public class BundleResource(string url) : Resource(url, ResourceType.ASSET_BUNDLE)
    {
        /// <summary>
        /// The variant is only chosen in the steps below, because the manifests may not be loaded
        /// yet when the resource is created.
        /// </summary>
        private readonly string mBundleName = GetManifestBundleName(url);

        public override void Load() => LoadManifests(OnManifestsLoaded);

        private void OnManifestsLoaded(bool success)
        {
            if (success)
                LoadDependencies(GetCurrentBundleVariant(mBundleName), OnDependenciesLoaded);
            else
                Fail();
        }

        private void OnDependenciesLoaded(
            AssetLoader? loader,
            ResourceLoadEvent loadEvent,
            float progress,
            object? userData
        )
        {
            // Execution goes on after Fail, but ERROR isn't COMPLETE, so the next check returns.
            if (loadEvent == ResourceLoadEvent.ERROR)
                Fail();
            if (loadEvent != ResourceLoadEvent.COMPLETE)
                return;
            var name = GetCurrentBundleVariant(mBundleName);
            // ResolveURL takes the manifest's form too, as it turns "data/" back into "RS_DATA/".
            mTransfer = WWWAsync.LoadBundle(
                ResolveURL(name),
                GetBundleHash(name),
                EventHandler,
                true,
                mDisableCache,
                pDownloadOnly,
                mProcessError
            );
        }
    }

    /// <summary>Archive with a manifest. Stays in memory for the whole run, but is never cached on disk.</summary>
    public class ManifestBundleResource : Resource
    {
        public ManifestBundleResource(string url)
            : base(url, ResourceType.ASSET_BUNDLE)
        {
            pDontDestroy = true;
            mDisableCache = true;
        }

        /// <summary>
        /// Doesn't go through LoadManifests: during a load, that only queues the caller, so a
        /// manifest would wait for itself.
        /// </summary>
        public override void Load() =>
            WWWAsync.LoadBundle(ResolveURL(pURL), null, EventHandler, true, true, false, mProcessError);
    }
}
