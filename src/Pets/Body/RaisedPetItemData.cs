/*
 * Two conditions gate the pet's creation: a counter of pending archives, which ends in
 * OnAllDownloaded, and a separate flag for the painting, which ends in SettlePicture. Both paths
 * call CreatePet, and whichever finishes last gets through. LoadResource starts everything, and
 * each answer, including a failed one, has to be reported exactly once or the pet never appears.
 * CreatePet then copies the model, lets Dress choose the texture and tells the listener. If the
 * model is missing, it may hand over to a new load with another model address instead.
 */
namespace DEZidaz.Pet;

using DEZidaz.Graphics;
using DEZidaz.ImageData;
using ImageData = DEZidaz.ImageData.ImageData;

/// <summary>
/// Asynchronous loader for a pet: requests its model, textures, clips and the painting on its egg in parallel, and
/// creates the pet when all have answered. The listener receives "OnPetReady", with null if there is no model.
/// </summary>
public class RaisedPetItemData : BundleItemData
{
    private const string EggPictures = "EggColor";

    private const int PlainSize = 512;

    /// <summary>Area of the shell's texture that shows the child's painting.</summary>
    private static readonly Rect PicturePlace = new(0, 57, 199, 199);

    public Archive? mBundle;
    public ItemPrefabResData m3DData = new();
    public string mUserID;
    public RaisedPetData mPetData;
    public Vector3 mPos;
    public Quaternion mRot;
    public SceneObject? mMessageObject;
    public string mAnimSet;
    public bool mAllDownloaded;

    /// <summary>True once the painting has loaded or failed, or if it isn't needed.</summary>
    public bool mImageDataReady = true;
    public Texture? mTexture;
    public List<Archive> mAnimBundles = [];

    // Number of pending downloads, plus one until all have been requested.
    private int mAwaited;
    /// <summary>
    /// Set by the first CreatePet call that passes the checks, so that later calls can't make a
    /// second pet or notify the listener twice.
    /// </summary>
    private bool mIsMade;

    public RaisedPetItemData(
        string inUserID,
        RaisedPetData inPetData,
        Vector3 inPosition,
        Quaternion inRotation,
        SceneObject? inMessageObject,
        string inAnimSet
    )
        : base(inPetData.Texture ?? "", "")
    {
        mUserID = inUserID;
        mPetData = inPetData;
        mPos = inPosition;
        mRot = inRotation;
        mMessageObject = inMessageObject;
        mAnimSet = inAnimSet;
        m3DData.Init(inPetData.Geometry);
    }

    /// <summary>
    /// Decides whether the painting's record and texture are kept in ImageData for reuse, and which
    /// of the two image requests is sent.
    /// </summary>
    private bool pIsOwn => mUserID == UserInfo.pInstance?.UserID;

    private bool pIsEggInHand => mPetData.pStage == RaisedPetStage.EGGINHAND;

    public override void LoadResource()
    {
        // The extra one keeps the counter above zero while requests are still being issued, even
        // if some answer at once. With two archives and one set of clips it rises to 4, the final
        // CountArrival makes it 3, and the three answers bring it to 0.
        mAwaited = 1;
        if (mPetData.ImagePosition is { } slot)
            LoadPicture(slot);
        foreach (
            var archive in new[]
            {
                _ItemTextureData._ResBundleName,
                _ItemRVOData._ResBundleName,
                m3DData._ResBundleName,
            }
        )
        {
            // An archive that is already listed is skipped together with its count, because
            // OnBundleReady offers each archive to the texture, RVO and model data alike.
            if (archive.Length == 0 || _BundleNames.Contains(archive))
                continue;
            // Counted before the request, since an immediate answer would otherwise lower the
            // counter first.
            mAwaited++;
            LoadBundle(archive);
        }
        if (mAnimSet.Length > 0 && RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(mPetData.PetTypeID) is { } type)
        {
            mAwaited++;
            var address = $"RS_SHARED/QR{type._Name}Anim{mAnimSet}.kelbox";
            ResourceManager.Load(
                address,
                Loaded<Archive>.Then(clips => OnAnimLoadEvent(address, clips)),
                ResourceType.ASSET_BUNDLE
            );
        }
        CountArrival();
    }

    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        if (m3DData.OnBundleReady(inURL, inBundle))
            mBundle = inBundle;
        _ItemTextureData.OnBundleReady(inURL, inBundle);
        _ItemRVOData.OnBundleReady(inURL, inBundle);
        // A null archive counts as an answer too; the missing model is dealt with in CreatePet.
        CountArrival();
    }

    public override void OnAllDownloaded()
    {
        mAllDownloaded = true;
        CreatePet();
    }

    /// <summary>Creates the pet. Returns null until everything has loaded, and if there is no model.</summary>
    public RaisedPet? CreatePet()
    {
        // A listener that is gone by now also stops creation, and then no message is sent.
        if (!mAllDownloaded || !mImageDataReady || mMessageObject == null || mIsMade)
            return null;
        mIsMade = true;
        var pet = m3DData._Prefab == null ? null : m3DData._Prefab.Root.Copy(mPos, mRot).Get<RaisedPet>();
        // When HasFoundModel has started another load, that load will notify the listener, so this
        // one must stay silent.
        if (pet != null)
            Dress(pet);
        else if (HasFoundModel())
            return null;
        // The listener gets the pet before its accessories are applied.
        mMessageObject.Tell("OnPetReady", pet);
        if (pet != null)
            pet.ApplyAccessories(RaisedPetManager.pInstance is { _NoHat: true });
        return pet;
    }

    // If the record's model address is broken, for instance after disk damage, loads the standard model of that kind
    // and age.
    private bool HasFoundModel()
    {
        Log.Error($"There is no pet at {mPetData.Geometry}");
        var missing = mPetData.Geometry;
        if (mPetData.pStage >= RaisedPetStage.BABY)
            GrowingUp.SetAge(mPetData, RaisedPetData.GetAgeIndex(mPetData.pStage), save: false);
        // An unchanged address would only fail again, so the caller reports null instead of
        // retrying endlessly.
        if (mPetData.Geometry == missing)
            return false;
        RaisedPetManager.CreatePet(mUserID, mPetData, mPos, mRot, mMessageObject, mAnimSet);
        return true;
    }

    /// <summary>Adds the loaded animation clips to the pet.</summary>
    public void ApplyAnimBundles(RaisedPet inPet)
    {
        foreach (var archive in mAnimBundles)
            Utilities.AddAnimationClipsFromBundle(inPet.Owner, archive);
    }

    public void OnAnimLoadEvent(string inURL, Archive? inClips)
    {
        if (inClips != null)
            mAnimBundles.Add(inClips);
        else
            ZVDebug.LogError("Missing bundle: " + inURL);
        CountArrival();
    }

    public void GetImageDataEventHandler(ImageData? inRecord)
    {
        // A missing record or an empty address means that there is no painting; the pet is still
        // created, with its ordinary texture.
        if (inRecord is not { ImageURL: { Length: > 0 } address })
        {
            SettlePicture();
            return;
        }
        // Stored before the texture is requested, so that OnImageLoadingEvent can find the record
        // and attach the texture, which LoadPicture reuses next time.
        if (pIsOwn)
            ImageData.SetImage(EggPictures, mPetData.ImagePosition!.Value, inRecord);
        ResourceManager.Load(address, Loaded<Texture>.Then(OnImageLoadingEvent));
    }

    public void OnImageLoadingEvent(Texture? inPicture)
    {
        if (inPicture != null)
        {
            mTexture = inPicture;
            if (pIsOwn && ImageData.GetImage(EggPictures, mPetData.ImagePosition!.Value) is { } kept)
                kept.mIconTexture = inPicture;
        }
        SettlePicture();
    }

    private void LoadPicture(int slot)
    {
        // A kept texture needs no request, so mImageDataReady stays true.
        if (pIsOwn && ImageData.GetImage(EggPictures, slot) is { } kept && kept.mIconTexture != null)
        {
            mTexture = kept.mIconTexture;
            return;
        }
        if (!pIsEggInHand && !mPetData.pTextureGenerated)
            return;
        // Must be cleared before the request, because the reply sets it again through
        // SettlePicture.
        mImageDataReady = false;
        var then = Reply<ImageData>.Then(GetImageDataEventHandler);
        if (pIsOwn)
            ImageService.GetImageData(EggPictures, slot, then, null);
        else
            ImageService.GetImageByUserID(mUserID, EggPictures, slot, then, null);
    }

    private void SettlePicture()
    {
        mImageDataReady = true;
        CreatePet();
    }

    private void CountArrival()
    {
        if (--mAwaited == 0)
            OnAllDownloaded();
    }

    /// <summary>
    /// Applies the textures: an egg shows the child's painting, and so does a coat that was generated from one.
    /// </summary>
    private void Dress(RaisedPet pet)
    {
        // An egg with a painting keeps its current pTexture for now; the painted shell replaces it
        // below. Every other pet gets the item's texture, which a generated coat then overrides if
        // its painting has loaded.
        if (!pIsEggInHand || mTexture == null)
            mPetData.pTexture = _ItemTextureData._Texture;
        mPetData.pTextureBMP = null;
        // Read before Init receives the same record, so the choice below rests on the state from
        // before.
        var wasGenerated = mPetData.pTextureGenerated;
        pet.Init(mPetData);
        if (mTexture == null)
            return;
        if (pIsEggInHand)
        {
            // Needs the initialized pet, since the painting goes onto the texture that its object
            // has at this point.
            mPetData.pTextureBMP = PaintEgg(Utilities.GetObjectTexture(pet.Owner, 0), mTexture);
            mPetData.pTexture = mPetData.pTextureBMP.GetTexture();
            pet.UpdateTexture(pet.Owner, mPetData.pTexture);
        }
        else if (wasGenerated)
        {
            pet.UpdateTexture(pet.Owner, mTexture);
            mPetData.pTexture = mTexture;
            mPetData.pTextureBMP = null;
        }
    }

    private static Bitmap PaintEgg(Texture? shell, Texture picture)
    {
        // Without a texture the shell is white; its front is the upper left quarter.
        var (width, height) = shell == null ? (PlainSize, PlainSize) : (shell.Width, shell.Height);
        var egg = shell == null ? new Bitmap("egg", width, height, true, Color.White) : new Bitmap(shell);
        egg.ChangeTextureCorrect(new Texture(width, height, mipmaps: true), false);
        var painted = new Bitmap(picture);
        painted.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, RepeatMode.STAMP);
        // The whole painting is scaled to the target area. On a plain shell of 512 pixels that is
        // a square of 256 starting at height 256, as y counts upward; on a textured shell it is
        // the fixed PicturePlace, which ends at height 57 + 199 = 256.
        painted.BlitTo(
            egg,
            new Rect(0, 0, painted._Width, painted._Height),
            shell == null ? new Rect(0, PlainSize / 2, PlainSize / 2, PlainSize / 2) : PicturePlace
        );
        egg.Apply(true);
        return egg;
    }
}
