namespace DEZidaz.Pet;

/// <summary>What it wears, one of each kind: things on bones, and pictures on its coat.</summary>
public partial class RaisedPet
{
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
                WearBumpMap(inTexture);
                break;
            case RaisedPetAccType.Saddle:
                WearSaddle(inObject, inTexture);
                break;
            case RaisedPetAccType.PatternTexture:
                WearPattern(inTexture);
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
        Array.Find(GetAccessoryInfo(), info => info._Type == inType);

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
        inObject.Transform.LocalPosition = inPosition * _WearScale;
        inObject.Transform.LocalScale = inScale * _WearScale;
        inObject.Transform.LocalRotation = inRotation;
    }

    public void ApplyAccessoryTexture(SceneObject inObject, Texture? inTexture)
    {
        if (FindCoat(inObject) is { } coat)
            CoatMaterials.ShowTexture(coat, inTexture);
    }

    /// <summary>The object has no effect.</summary>
    public void ApplyAccessoryBumpMapTexture(SceneObject? inObject, Texture? inTexture)
    {
        if (m_ColorMapRenderer == null)
            return;
        var former = CoatMaterials.ShowBumps(m_ColorMapRenderer, inTexture);
        if (mOriginalBumpMapTexture == null)
            mOriginalBumpMapTexture = former;
    }

    /// <summary>Small devices do without.</summary>
    public void ApplyAccessoryPattern(Texture? inTexture)
    {
        if (!Platform.IsMobile() && FindColorMapMaterial() is { } coat)
            CoatMaterials.ShowPattern(coat, inTexture);
    }

    public void ApplyStampTexture(Texture? inTexture)
    {
        mStampTexture = inTexture;
        if (FindColorMapMaterial() is { } coat)
            CoatMaterials.ShowStamp(coat, inTexture);
    }

    private void LoadAccessories(RaisedPetData? data, bool noHat)
    {
        if (data?.Accessories is { Length: > 0 } worn)
            mAccLoaders = RaisedPetAccData.Load(worn, Owner, noHat);
    }

    private void PutOn(RaisedPetAccType type, SceneObject thing)
    {
        mAccObjects[type] = thing;
        if (type == RaisedPetAccType.Hat)
            ShowTuft(false);
        ZVDebug.Log($"Applying:{thing.Name}");
        if (WornPlace.Find(thing, pTypeInfo?._Name, GetAccAttachInfo(type)) is not { } place)
            return;
        var fit = type == RaisedPetAccType.Saddle ? _SaddleScale : Vector3.One;
        AttachAccessory(thing, place.Bone, place.Offset, place.Scale * fit, Maths.Turn(place.Turn));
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

    private Texture? FindOwnTexture()
    {
        if (FindCoat(Owner) is not { } renderer)
            return null;
        var index = Math.Max(0, Utilities.FindMaterialIdx(renderer.Owner, m_ColorMapMaterialName));
        return CoatMaterials.ReadTexture(renderer.Materials[index]);
    }

    private void WearBumpMap(Texture? texture)
    {
        if (texture != null)
        {
            mAccObjects[RaisedPetAccType.BumpMap] = texture;
            ApplyAccessoryBumpMapTexture(Owner, texture);
            return;
        }
        mAccObjects.Remove(RaisedPetAccType.BumpMap);
        if (mOriginalBumpMapTexture != null)
            ApplyAccessoryBumpMapTexture(Owner, mOriginalBumpMapTexture);
    }

    private void WearPattern(Texture? texture)
    {
        if (pData is { } data)
        {
            data.pTexture = texture;
            data.pTextureBMP = null;
        }
        if (texture != null)
        {
            ApplyAccessoryPattern(texture);
            return;
        }
        InitTextureFromData();
        // Most pets are of plain colours, without any picture.
        if (mOriginalTexture != null || pData?.pTexture == null)
            ApplyAccessoryPattern(mOriginalTexture);
    }

    /// <summary>Where the pet has a saddle of its own, the thing only lends its shape.</summary>
    private void WearSaddle(SceneObject? thing, Texture? texture)
    {
        var bone = GetAccAttachInfo(RaisedPetAccType.Saddle) is { } place ? FindBoneTransform(place._BoneName) : null;
        var saddle = bone == null ? null : bone.Owner.GetBelow<SkinnedRenderer>();
        if (saddle == null)
        {
            TakeOff(RaisedPetAccType.Saddle);
            if (thing != null)
                PutOn(RaisedPetAccType.Saddle, thing);
            return;
        }
        if (thing == null)
        {
            saddle.Mesh = null;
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
