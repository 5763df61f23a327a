namespace DEZidaz.Pet;

/// <summary>Loads something that a pet wears, and tells when it is there.</summary>
public class RaisedPetAccData : BundleItemData
{
    public RaisedPetAccessory mAccData;
    public SceneObject? mMessageObject;
    public ItemTemplateResData m3DData = new();
    public SceneObject? mObj;
    public Texture? mTex;

    // Below the world until the pet puts it on.
    private static readonly Vector3 OutOfSight = new(0, -5000, 0);

    public RaisedPetAccData(RaisedPetAccessory adata, SceneObject? msgObj)
    {
        (mAccData, mMessageObject) = (adata, msgObj);
        _ItemTextureData.Init(adata.Texture ?? "");
        _ItemRVOData.Init("");
        m3DData.Init(RaisedPetData.GetAccessoryGeometry(adata));
    }

    public override void OnAllDownloaded()
    {
        if (mMessageObject == null) return;
        if (m3DData._Template.OrNull() is { } template) mObj = template.Owner.Copy(OutOfSight, Quaternion.Identity);
        mTex = _ItemTextureData._Texture;
        if (mObj != null && mTex != null) Utilities.SetObjectTexture(mObj, 0, mTex);
        mMessageObject.Tell("OnAccReady", this);
    }

    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        m3DData.OnBundleReady(inURL, inBundle);
        base.OnBundleReady(inURL, inBundle);
    }

    public override void LoadResource()
    {
        base.LoadResource();
        m3DData.LoadBundle(this);
    }
}
