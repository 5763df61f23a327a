/*
 * Fetches an archive through ResourceManager and adds the clips of its templates to a ClipPlayer.
 * A component with a path starts by itself in Start; other code calls LoadAnimations, which adds a
 * component to the object and calls InitBundle. Both ways end in OnBundleLoaded, which invokes the
 * callback after success and failure alike.
 */
namespace DEZidaz;

/// <summary>Loads an archive and adds its animation clips to the object's own ones.</summary>
public class ObAddAnimationFromBundle : Component
{
    public string _BundlePath;

    public OnAnimationDownloadEvent? mOnAnimationDownload;
    private ClipPlayer? mAnimation;

    protected override void Start()
    {
        base.Start();
        if (_BundlePath.Length > 0 && Get<ClipPlayer>() is { } player)
            InitBundle(_BundlePath, player);
    }

    /// <summary>Loads the animations of the first entry of a type.</summary>
    public static void LoadAnimations(
        string type,
        AnimationBundleData[]? datas,
        ClipPlayer animation,
        SceneObject obj,
        OnAnimationDownloadEvent? onAnimationDownload
    ) => LoadAnimations(AnimationBundleData.Find(type, datas), animation, obj, onAnimationDownload);

    public static void LoadAnimations(
        AnimationBundleData? data,
        ClipPlayer animation,
        SceneObject obj,
        OnAnimationDownloadEvent? onAnimationDownload
    )
    {
        // With no entry or an empty path, the callback runs before this method returns, and no
        // component is added.
        if (string.IsNullOrEmpty(data?._Path))
        {
            onAnimationDownload?.Invoke();
            return;
        }
        var loader = obj.Add<ObAddAnimationFromBundle>();
        // Set before loading begins, so that the callback is in place however soon the result
        // arrives.
        loader.mOnAnimationDownload = onAnimationDownload;
        loader.InitBundle(data._Path, animation);
    }

    public void InitBundle(string animBundlePath, ClipPlayer animationC)
    {
        mAnimation = animationC;
        ResourceManager.Load(animBundlePath, Loaded<object>.Then(loaded => OnBundleLoaded(animBundlePath, loaded)));
    }

    private void OnBundleLoaded(string address, object? loaded)
    {
        if (loaded is null)
            Log.Error("ERROR:UNABLE TO LOAD RESOURCE AT: " + address);
        else if (loaded is Archive archive)
            AddClips(archive);
        else
            Log.Error("Bundle is null at: " + address);
        mOnAnimationDownload?.Invoke();
    }

    /// <summary>
    /// The player may be gone once the archive arrives, hence the check. Only templates with a
    /// ClipPlayer on their root contribute.
    /// </summary>
    private void AddClips(Archive archive)
    {
        if (mAnimation == null)
            return;
        foreach (var asset in archive.LoadAll())
        {
            if (asset is not Template template || template.Root.Get<ClipPlayer>() is not { } source)
                continue;
            // Clips already present win: if the player has "walk", the archive's "walk" is
            // skipped, as is a second one of that name within the archive.
            foreach (var clip in source.Clips)
                if (mAnimation.Find(clip.Name) == null)
                    mAnimation.Add(clip);
        }
    }
}
