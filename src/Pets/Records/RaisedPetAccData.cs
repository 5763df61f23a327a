namespace DEZidaz.Pet;

/// <summary>Loader for a pet's accessory.</summary>
public class RaisedPetAccData : BundleItemData
{
    public RaisedPetAccessory mAccData;
    public SceneObject? mMessageObject;
    public ItemTemplateResData m3DData = new();
    public SceneObject? mObj;
    public Texture? mTex;

    // Position of a loaded accessory until the pet puts it on.
    private static readonly Vector3 OutOfSight = new(0, -5000, 0);

    private int mAwaited;

    public RaisedPetAccData(RaisedPetAccessory adata, SceneObject? msgObj)
    {
        mAccData = adata;
        mMessageObject = msgObj;
        _ItemTextureData.Init(adata.Texture ?? "");
        _ItemRVOData.Init("");
        m3DData.Init(RaisedPetData.GetAccessoryGeometry(adata));
    }

    /// <summary>
    /// Loads all accessories of a pet, optionally without its hat. Unused elements of the array are at the end.
    /// </summary>
    internal static RaisedPetAccData?[] Load(RaisedPetAccessory[] worn, SceneObject listener, bool noHat)
    {
        var loaders = new RaisedPetAccData?[worn.Length];
        var count = 0;
        foreach (var accessory in worn)
        {
            if (noHat && accessory.Type == nameof(RaisedPetAccType.Hat))
                continue;
            var loader = new RaisedPetAccData(accessory, listener);
            loaders[count++] = loader;
            loader.LoadResource();
        }
        return loaders;
    }

    public override void OnAllDownloaded()
    {
        if (mMessageObject == null)
            return;
        if (m3DData._Template.OrNull() is { } template)
            mObj = template.Owner.Copy(OutOfSight, Quaternion.Identity);
        mTex = _ItemTextureData._Texture;
        if (mObj != null && mTex != null)
            Utilities.SetObjectTexture(mObj, 0, mTex);
        mMessageObject.Tell("OnAccReady", this);
    }

    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        m3DData.OnBundleReady(inURL, inBundle);
        _ItemTextureData.OnBundleReady(inURL, inBundle);
        CountArrival();
    }

    public override void LoadResource()
    {
        // Cached archives answer at once: keep one count until all have been requested.
        mAwaited = 1;
        foreach (var archive in new[] { m3DData._ResBundleName, _ItemTextureData._ResBundleName })
        {
            if (archive.Length == 0 || _BundleNames.Contains(archive))
                continue;
            mAwaited++;
            LoadBundle(archive);
        }
        CountArrival();
    }

    private void CountArrival()
    {
        if (--mAwaited == 0)
            OnAllDownloaded();
    }
}
