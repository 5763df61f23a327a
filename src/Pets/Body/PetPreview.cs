namespace DEZidaz.Pet;

/// <summary>
/// Shop preview for pets: shows the baby that an egg contains, and accessories on a copy of the child's own pet.
/// </summary>
public class PetPreview : CompanionPreview
{
    private const string TypeAttribute = "PetTypeID";

    /// <summary>Rotation for saddles, which are hidden from the front.</summary>
    private static readonly Vector3 mFromTheSide = new(0, 80, 0);

    public Transform? _Marker;
    public float _Scale = 1;

    /// <summary>Locked while a pet is loading.</summary>
    public UIStore? m_UIStore;

    /// <summary>Puts a purchased accessory on the child's pet at once.</summary>
    public bool m_ApplyAccesoryOnPurchase;

    /// <summary>Age of the pet that models accessories, unless it is a copy of the child's own.</summary>
    public RaisedPetStage m_AccPreviewStage = RaisedPetStage.BABY;

    [NotInScene]
    public RaisedPet? mPet;

    private int mPetTypeID = -1;
    private RaisedPetAccType mSelectedAccType;
    private ItemTemplateResData m3DData = new();
    private ItemTextureResData mTexData = new();
    private bool mLoading3DData;

    // Number of pets still loading; only the one requested last is shown.
    private int mAwaited;

    /// <summary>A copy of the child's own pet.</summary>
    [Living]
    public RaisedPet? pCurrentPet
    {
        get => field.OrNull();
        private set;
    }

    public override Transform? pPreviewPet => mPet == null ? null : mPet.Transform;

    /// <summary>The shop may open before any pet has been loaded.</summary>
    protected override void Start() => RaisedPetConfig.Init(null);

    protected override void Update()
    {
        if (!mLoading3DData || mPet == null || mSelectedAccType == RaisedPetAccType.None)
            return;
        if (!m3DData.IsDataLoaded() || !mTexData.IsDataLoaded())
            return;
        mLoading3DData = false;
        OnDataReady(mPet);
    }

    /// <summary>
    /// True if this preview can show the item. Without the pet configuration, or without a hatched pet to wear it, the
    /// item itself is shown.
    /// </summary>
    public override bool IsMeant(ItemData item) =>
        RaisedPetManager.pConfigData != null
        && (
            TypeOf(item) >= 0
            || KindOf(item) != RaisedPetAccType.None
                && (pCurrentPet ?? RaisedPetManager.pCurPetInstance) is { pIsEggling: false }
        );

    public override void LoadPet()
    {
        if (pCurrentPet is { } copy)
        {
            copy.UpdateAccessories(RaisedPetManager.pCurPetData, false);
            copy.Owner.Active = true;
            SetPet(copy);
            return;
        }
        if (RaisedPetManager.pCurPetInstance is not { pTypeInfo: { } type } own)
            return;
        pCurrentPet = own.Owner.Copy().Get<RaisedPet>()!;
        // Work on a copy of the record that is never saved.
        pCurrentPet.pData = new RaisedPetData(own.pData!) { pNoSave = true };
        // A new pet has the colors of its kind.
        pCurrentPet.UpdateShaders();
        pCurrentPet.pMeterPaused = true;
        pCurrentPet.pTypeInfo = type;
        pCurrentPet.pCurAgeData = own.pCurAgeData;
        // Register the copied accessories, so that they can be replaced.
        foreach (var (kind, worn) in own.mAccObjects)
            if (worn is SceneObject && Utilities.FindChildTransform(pCurrentPet.Owner, worn.Name) is { } thing)
                pCurrentPet.mAccObjects[kind] = thing.Owner;
        SetPet(pCurrentPet);
    }

    public override void ShowPreview(StorePreviewPage pageItem)
    {
        if (pageItem.pCurrentItemData is not { } item)
            return;
        if (mSelectedAccType != RaisedPetAccType.None && mPet != null)
            DestroyAccessoryObj(mPet);
        mSelectedAccType = KindOf(item);
        var type = TypeOf(item);
        if (mPet != null && mPet != pCurrentPet && type != mPetTypeID)
            Remove(mPet);
        mPetTypeID = type;
        if (pCurrentPet is { } own && IsForOwnPet(type))
        {
            own.Owner.Active = true;
            SetPet(own);
        }
        else
        {
            ShowOther(type);
        }
        if (mSelectedAccType != RaisedPetAccType.None)
            LoadThing(item);
    }

    public void SetPet(RaisedPet inPet)
    {
        mPet = inPet;
        inPet._IdleAnimName = inPet._AnimNameIdle;
        inPet._FollowAvatar = false;
        inPet.SetAIDisabled(true);
        if (_Marker != null)
        {
            inPet.Owner.SetParent(_Marker.Owner, keepWorld: false);
            inPet.Transform.ResetPlace();
        }
        inPet.SetState(Character_State.idle);
        inPet.Transform.LocalScale = new Vector3(_Scale * (inPet.pCurAgeData?._UiScale ?? 1));
        inPet.StopLookAtObject();
    }

    public void CreatePet(RaisedPetTypeInfo inType, RaisedPetStage inStage)
    {
        ShowLoading(true);
        mAwaited++;
        var models = inType._AgeData.ElementAtOrDefault(RaisedPetData.GetAgeIndex(inStage))?._PetResList;
        var data = RaisedPetData.CreateCustomizedPetData(
            inType._TypeID,
            inStage,
            models is [var model, ..] ? model._Prefab : "",
            Gender.Male,
            null,
            true
        );
        data.pNoSave = true;
        data.Name = inType._Name;
        RaisedPetManager.CreatePet(data, Vector3.Zero, Quaternion.Identity, Owner);
    }

    /// <summary>Called by the loader; null if loading has failed.</summary>
    public virtual void OnPetReady(RaisedPet? inPet)
    {
        if (--mAwaited == 0)
            ShowLoading(false);
        if (inPet == null)
            return;
        if (mAwaited > 0 || inPet.pData!.PetTypeID != mPetTypeID || mPet != null)
        {
            Destroy(inPet.Owner);
            return;
        }
        inPet.pMeterPaused = true;
        if (RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(mPetTypeID) is { } type)
            inPet.SetTypeInfo(type);
        SetPet(inPet);
    }

    public override void Reset()
    {
        if (mPet != null && mPet != pCurrentPet)
            Remove(mPet);
        else if (mPet != null && mSelectedAccType != RaisedPetAccType.None)
            DestroyAccessoryObj(mPet);
        if (pCurrentPet is { } own)
            own.Owner.Active = false;
        mSelectedAccType = RaisedPetAccType.None;
        mPet = null;
        mPetTypeID = -1;
        mLoading3DData = false;
    }

    public override void OnPurchaseItem(ItemData itemData)
    {
        var accessory = KindOf(itemData);
        if (
            accessory == RaisedPetAccType.None
            || RaisedPetManager.pCurPetData is not { } own
            || !IsForOwnPet(TypeOf(itemData))
        )
            return;
        if (m_ApplyAccesoryOnPurchase)
        {
            own.SetAccessory(
                accessory,
                itemData.AssetName ?? "",
                itemData.Texture is [var texture, ..] ? texture.TextureName ?? "" : "",
                itemData.ItemID
            );
            own.SaveData();
        }
        if (RaisedPetManager.pCurPetInstance is not { } pet)
            return;
        pet.UpdateData(own, false);
        RaisedPetManager.pPendingMMOPetCheck = true;
        RaisedPetManager.pInstance?.TakePicture(pet.Owner);
    }

    public void DestroyAccessoryObj(RaisedPet inPet)
    {
        var thing = inPet.GetAccessoryObject(mSelectedAccType);
        if (mSelectedAccType is RaisedPetAccType.Texture or RaisedPetAccType.Hat)
            inPet.SetAccessory(mSelectedAccType, null, null);
        Destroy(thing);
        inPet.mAccObjects.Remove(mSelectedAccType);
    }

    /// <summary>
    /// Accessory type of an item. If the item itself doesn't say, the pet's list of accessory categories does.
    /// </summary>
    private RaisedPetAccType KindOf(ItemData item)
    {
        var kind = RaisedPetData.GetAccessoryType(item);
        if (kind != RaisedPetAccType.None)
            return kind;
        var own = pCurrentPet is { } copy ? copy : RaisedPetManager.pCurPetInstance;
        // An egg in the nest isn't in the village, but what it will wear can be bought there.
        var wear =
            own != null
                ? own.GetAccessoryInfo()
                : RaisedPetManager.FindType(RaisedPetManager.pCurPetData?.PetTypeID ?? 0)?._AccTypeInfo ?? [];
        return Array.Find(wear, info => item.HasCategory(info._CatID))?._Type ?? kind;
    }

    private void ShowOther(int type)
    {
        if (pCurrentPet is { } own)
            own.Owner.Active = false;
        if (mPet == pCurrentPet)
            mPet = null;
        if (mPet == null && RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(type) is { } kind)
            CreatePet(kind, mSelectedAccType == RaisedPetAccType.None ? RaisedPetStage.BABY : m_AccPreviewStage);
    }

    private void LoadThing(ItemData item)
    {
        m3DData.Init(item.AssetName);
        m3DData.LoadData();
        mTexData.Init(item.Texture is [var texture, ..] ? texture.TextureName : "");
        mTexData.LoadData();
        mLoading3DData = true;
    }

    private void OnDataReady(RaisedPet pet)
    {
        // A coat has no model, only a texture.
        var thing = m3DData._Template == null ? null : m3DData._Template.Owner.Copy();
        var texture = mTexData._Texture;
        if (thing == null && texture == null)
            return;
        if (thing != null && texture != null)
            Utilities.SetObjectTexture(thing, 0, texture);
        pet.SetAccessory(mSelectedAccType, thing, texture);
        pet.Transform.LocalEuler = mSelectedAccType == RaisedPetAccType.Saddle ? mFromTheSide : default;
    }

    /// <summary>
    /// True if the child's own pet can model the item. Items without a pet type fit every pet; those for one type don't
    /// fit babies.
    /// </summary>
    private bool IsForOwnPet(int type) =>
        type == -1
        || type > 0
            && mSelectedAccType != RaisedPetAccType.None
            && RaisedPetManager.pCurPetData is { } own
            && own.PetTypeID == type
            && own.pStage != RaisedPetStage.BABY;

    private void Remove(RaisedPet pet)
    {
        DestroyAccessoryObj(pet);
        Destroy(pet.Owner);
        mPet = null;
    }

    private void ShowLoading(bool on)
    {
        if (pStorePreview?.pLoadingWidget.OrNull() is { } sign)
            sign.pVisible = on;
        if (m_UIStore != null)
            m_UIStore.pState = on ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
    }

    private static int TypeOf(ItemData item) => item.GetAttribute(TypeAttribute, -1);
}
