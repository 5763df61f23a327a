namespace DEZidaz.Pet;

/// <summary>What it wears, one of each kind: things on bones, and pictures on its coat.</summary>
public partial class RaisedPet
{
    private const string BumpMap = "_BumpMap";
    private const string Pattern = "_PatternTexture";
    private const float StampStrength = .75f;

    /// <summary>Taken off, a thing waits for whoever destroys it.</summary>
    private static readonly Vector3 OutOfSight = new(0, -5000, 0);

    /// <summary>How large things are on it that were made for a pet of the middle age.</summary>
    public float _WearScale = 1;

    /// <summary>How a saddle is pressed together to lie close.</summary>
    public Vector3 _SaddleScale = Vector3.One;

    /// <summary>Things, or the pictures of a texture and a bump map.</summary>
    [NotInScene]
    public Dictionary<RaisedPetAccType, StageObject> mAccObjects = [];

    [NotInScene]
    public RaisedPetAccData?[]? mAccLoaders;

    [NotInScene]
    public Texture? mOriginalTexture;

    [NotInScene]
    public Texture? mOriginalBumpMapTexture;

    [NotInScene]
    public Texture? mStampTexture;

    public void ApplyAccessories(bool inNoHat) => LoadAccessories(pData, inNoHat);

    public void UpdateAccessories(bool inNoHat) => UpdateAccessories(pData, inNoHat);

    public void UpdateAccessories(RaisedPetData? inData, bool inNoHat)
    {
        if (inData?.Accessories is not { Length: > 0 })
            return;
        foreach (var loader in mAccLoaders ?? [])
            if (loader != null)
                Destroy(loader.mObj);
        LoadAccessories(inData, inNoHat);
    }

    /// <summary>Told by the loader once all of it is there.</summary>
    public void OnAccReady(RaisedPetAccData inLoader) =>
        SetAccessory(RaisedPetData.GetAccessoryType(inLoader.mAccData.Type ?? ""), inLoader.mObj, inLoader.mTex);

    /// <summary>Without object and texture it takes that kind off.</summary>
    public virtual void SetAccessory(RaisedPetAccType inType, SceneObject? inObject, Texture? inTexture)
    {
        switch (inType)
        {
            case RaisedPetAccType.Hat
            or RaisedPetAccType.Horn
            or RaisedPetAccType.Glasses
            or RaisedPetAccType.Backpack
            or RaisedPetAccType.Shoes
            or RaisedPetAccType.Bowties:
                TakeOff(inType);
                if (inObject != null)
                    PutOn(inType, inObject);
                break;
            case RaisedPetAccType.Texture:
                if (inTexture != null)
                    WearTexture(inTexture);
                else
                    TakeOffTexture();
                break;
            case RaisedPetAccType.BumpMap:
                if (inTexture != null)
                    mAccObjects[inType] = inTexture;
                else
                    mAccObjects.Remove(inType);
                if (inTexture != null)
                    ApplyAccessoryBumpMapTexture(Owner, inTexture);
                else if (mOriginalBumpMapTexture != null)
                    ApplyAccessoryBumpMapTexture(Owner, mOriginalBumpMapTexture);
                break;
            case RaisedPetAccType.Saddle:
                WearSaddle(inObject, inTexture);
                break;
            case RaisedPetAccType.PatternTexture:
                if (inTexture == null)
                {
                    if (pData is { } own)
                    {
                        own.pTexture = null;
                        own.pTextureBMP = null;
                    }
                    InitTextureFromData();
                    // Most pets are of plain colours, without any picture.
                    if (mOriginalTexture != null || pData?.pTexture == null)
                        ApplyAccessoryPattern(mOriginalTexture);
                    break;
                }
                if (pData is { } data)
                {
                    data.pTexture = inTexture;
                    data.pTextureBMP = null;
                }
                ApplyAccessoryPattern(inTexture);
                break;
            case RaisedPetAccType.Materials:
                Destroy(GetAccessoryObject(inType));
                mAccObjects.Remove(inType);
                if (inObject != null)
                    mAccObjects[inType] = inObject;
                UpdateMaterials(inObject);
                break;
            case RaisedPetAccType.Stamp:
                ApplyStampTexture(inTexture);
                break;
        }
    }

    /// <summary>Null for pictures.</summary>
    public virtual SceneObject? GetAccessoryObject(RaisedPetAccType inType) =>
        mAccObjects.GetValueOrDefault(inType) is SceneObject found && found != null ? found : null;

    public Texture? GetAccessoryTexture(RaisedPetAccType inType) =>
        inType is RaisedPetAccType.Texture or RaisedPetAccType.BumpMap
            ? mAccObjects.GetValueOrDefault(inType) as Texture
            : null;

    public RaisedPetAccInfo? GetAccAttachInfo(RaisedPetAccType inType) =>
        Array.Find(pTypeInfo?._AccTypeInfo ?? [], info => info._Type == inType);

    public string GetAccAnimName(RaisedPetAccType inType) => GetAccAttachInfo(inType)?._AnimName ?? "";

    public RaisedPetAccInfo[] GetAccessoryInfo() => pTypeInfo?._AccTypeInfo ?? [];

    public bool HasAccessory(RaisedPetAccType inType) => pTypeInfo?.HasAccessory(inType) == true;

    public int FindAccCatID(RaisedPetAccType inType) =>
        pTypeInfo is { } type && pData is { } data ? type.FindAccCatID(data, inType) : 0;

    public string GetTextureType() => pTypeInfo is { } type && pData is { } data ? type.FindTextureTypeName(data) : "";

    public void AttachAccessory(
        SceneObject inObject,
        string inBoneName,
        Vector3 inPosition,
        Vector3 inScale,
        Quaternion inRotation
    )
    {
        if (FindBoneTransform(inBoneName) is not { } bone)
            return;
        inObject.SetParent(bone.Owner);
        var place = inObject.Transform;
        (place.LocalPosition, place.LocalScale, place.LocalRotation) = (
            inPosition * _WearScale,
            inScale * _WearScale,
            inRotation
        );
    }

    public void ApplyAccessoryTexture(SceneObject inObject, Texture? inTexture)
    {
        if (FindCoat(inObject) is not { } renderer)
            return;
        foreach (var material in renderer.Materials)
            Show(material, Detail, inTexture);
    }

    /// <summary>The object has no effect.</summary>
    public void ApplyAccessoryBumpMapTexture(SceneObject? inObject, Texture? inTexture)
    {
        if (m_ColorMapRenderer == null)
            return;
        foreach (var material in m_ColorMapRenderer.Materials)
        {
            if (!material.Has(BumpMap))
                continue;
            if (mOriginalBumpMapTexture == null)
                mOriginalBumpMapTexture = material.GetTexture(BumpMap);
            material.Set(BumpMap, inTexture);
        }
    }

    /// <summary>Small devices do without.</summary>
    public void ApplyAccessoryPattern(Texture? inTexture)
    {
        if (!Platform.IsMobile() && FindColorMapMaterial() is { } material)
            Show(material, Pattern, inTexture);
    }

    public void ApplyStampTexture(Texture? inTexture)
    {
        mStampTexture = inTexture;
        if (FindColorMapMaterial() is not { } material || !material.Has(Stamp))
            return;
        material.Set(Stamp, inTexture);
        material.Set(StampOpacity, inTexture == null ? 0 : StampStrength);
    }

    private static void Show(Material material, string property, Texture? texture)
    {
        if (material.Has(property))
            material.Set(property, texture);
        else
            material.MainTexture = texture;
    }

    private void LoadAccessories(RaisedPetData? data, bool noHat)
    {
        if (data?.Accessories is not { Length: > 0 } worn)
            return;
        mAccLoaders = new RaisedPetAccData?[worn.Length];
        var count = 0;
        foreach (var accessory in worn)
        {
            if (noHat && accessory.Type == nameof(RaisedPetAccType.Hat))
                continue;
            var loader = mAccLoaders[count++] = new RaisedPetAccData(accessory, Owner);
            loader.LoadResource();
        }
    }

    private void PutOn(RaisedPetAccType type, SceneObject thing)
    {
        mAccObjects[type] = thing;
        if (type == RaisedPetAccType.Hat)
            ShowTuft(false);
        ZVDebug.Log($"Applying:{thing.Name}");
        var fit = type == RaisedPetAccType.Saddle ? _SaddleScale : Vector3.One;
        if (
            thing.Get<ObjectAccInfo>() is { } info
            && Array.Find(info._AccViewInfos, view => view._Name == pTypeInfo?._Name) is { } own
        )
            AttachAccessory(thing, own._BoneName, own._Offset, own._Scale * fit, Maths.Turn(own._Rotation));
        else if (GetAccAttachInfo(type) is { } place)
            AttachAccessory(
                thing,
                place._BoneName,
                place._PositionOffset,
                place._Scale * fit,
                Maths.Turn(place._Rotation)
            );
    }

    private void TakeOff(RaisedPetAccType type)
    {
        if (type == RaisedPetAccType.Hat)
            ShowTuft(true);
        if (GetAccessoryObject(type) is { } worn)
        {
            worn.SetParent(null);
            worn.Transform.Position = OutOfSight;
        }
        mAccObjects.Remove(type);
    }

    private void WearTexture(Texture texture)
    {
        ZVDebug.Log($"Applying texture {texture.Name}");
        // Another coat isn't its own.
        if (mOriginalTexture == null && !mAccObjects.ContainsKey(RaisedPetAccType.Texture))
            mOriginalTexture = FindOwnTexture();
        var coat =
            FindCoat(Owner) is SkinnedRenderer skin && skin.Mesh != null ? CoatTailor.Sew(skin.Mesh, texture) : texture;
        mAccObjects[RaisedPetAccType.Texture] = coat;
        ApplyAccessoryTexture(Owner, coat);
    }

    private void TakeOffTexture()
    {
        ZVDebug.Log("Removing texture");
        mAccObjects.Remove(RaisedPetAccType.Texture);
        ApplyAccessoryTexture(Owner, mOriginalTexture);
    }

    // Below a pet there may be a saddle, too.
    private Renderer? FindCoat(SceneObject body) =>
        body == Owner && m_ColorMapRenderer != null ? m_ColorMapRenderer : body.GetBelow<Renderer>();

    private Texture? FindOwnTexture()
    {
        if (FindCoat(Owner) is not { } renderer)
            return null;
        var material = renderer.Materials[
            Math.Max(0, Utilities.FindMaterialIdx(renderer.Owner, m_ColorMapMaterialName))
        ];
        return material.Has(Detail) ? material.GetTexture(Detail) : material.MainTexture;
    }

    /// <summary>Where the pet has a saddle of its own, the thing only lends its shape.</summary>
    private void WearSaddle(SceneObject? thing, Texture? texture)
    {
        var bone = GetAccAttachInfo(RaisedPetAccType.Saddle) is { } place ? FindBoneTransform(place._BoneName) : null;
        var saddle = bone == null ? null : bone.Owner.GetBelow<SkinnedRenderer>();
        if (thing == null)
        {
            if (saddle != null)
                saddle.Mesh = null;
            else
                TakeOff(RaisedPetAccType.Saddle);
            return;
        }
        if (saddle == null)
        {
            TakeOff(RaisedPetAccType.Saddle);
            PutOn(RaisedPetAccType.Saddle, thing);
            return;
        }
        if (thing.GetBelow<SkinnedRenderer>() is { } shape && shape.Mesh != null)
            saddle.Mesh = shape.Mesh;
        if (texture != null && bone != null)
            Utilities.SetObjectTexture(bone.Owner, 0, texture);
        ZVDebug.Log($"Applying Saddle {thing.Name}");
        thing.Active = false;
        Destroy(thing);
    }
}
