namespace DEZidaz.Pet;

/// <summary>A pet's accessories, one per type: objects attached to bones, and textures on its coat.</summary>
internal sealed class PetWardrobe(RaisedPet pet, PetCoat coat)
{
    /// <summary>Scale that makes an object invisible. A scale of 0 would leave its rotation undefined.</summary>
    private const float Hidden = .001f;

    /// <summary>Where removed accessories wait until their owner destroys them.</summary>
    private static readonly Vector3 OutOfSight = new(0, -5000, 0);

    /// <summary>Accessory objects, or the textures of a coat and a normal map.</summary>
    public Dictionary<RaisedPetAccType, StageObject> Worn { get; } = [];

    public RaisedPetAccData?[]? Loaders { get; private set; }

    /// <summary>The coat's original texture, stored before the first replacement.</summary>
    public Texture? OwnTexture { get; private set; }

    /// <summary>Loads all accessories of the record; each is put on when it has loaded.</summary>
    public void Load(RaisedPetData? data, bool noHat)
    {
        if (data?.Accessories is { Length: > 0 } worn)
            Loaders = RaisedPetAccData.Load(worn, pet.Owner, noHat);
    }

    /// <summary>Replaces the accessories loaded before.</summary>
    public void LoadAgain(RaisedPetData? data, bool noHat)
    {
        if (data?.Accessories is not { Length: > 0 })
            return;
        foreach (var loader in Loaders ?? [])
            if (loader != null)
                StageObject.Destroy(loader.mObj);
        Load(data, noHat);
    }

    /// <summary>Puts an accessory on; without object and texture it removes that type.</summary>
    public void Set(RaisedPetAccType type, SceneObject? thing, Texture? texture)
    {
        switch (type)
        {
            case RaisedPetAccType.Hat
            or RaisedPetAccType.Horn
            or RaisedPetAccType.Glasses
            or RaisedPetAccType.Backpack
            or RaisedPetAccType.Shoes
            or RaisedPetAccType.Bowties:
                TakeOff(type);
                if (thing != null)
                    PutOn(type, thing);
                else
                    ZVDebug.Log("Applying = null");
                break;
            case RaisedPetAccType.Texture:
                SetTexture(texture);
                break;
            case RaisedPetAccType.BumpMap:
                SetBumps(texture);
                break;
            case RaisedPetAccType.Saddle:
                SetSaddle(thing, texture);
                break;
            case RaisedPetAccType.PatternTexture:
                SetPattern(texture);
                break;
            case RaisedPetAccType.Materials:
                StageObject.Destroy(pet.GetAccessoryObject(type));
                Worn.Remove(type);
                if (thing != null)
                    Worn[type] = thing;
                else
                    ZVDebug.Log("Accessory materials is null");
                pet.UpdateMaterials(thing);
                break;
            case RaisedPetAccType.Stamp:
                coat.ShowStamp(texture);
                break;
        }
    }

    /// <summary>Returns null for textures.</summary>
    public SceneObject? FindThing(RaisedPetAccType type) =>
        Worn.GetValueOrDefault(type) is SceneObject found && found != null ? found : null;

    public Texture? FindTexture(RaisedPetAccType type) =>
        type is RaisedPetAccType.Texture or RaisedPetAccType.BumpMap ? Worn.GetValueOrDefault(type) as Texture : null;

    public void Attach(SceneObject thing, string boneName, Vector3 place, Vector3 scale, Quaternion turn)
    {
        if (pet.FindBoneTransform(boneName) is not { } bone)
            return;
        thing.SetParent(bone.Owner);
        thing.Transform.LocalPosition = place * pet._WearScale;
        thing.Transform.LocalScale = scale * pet._WearScale;
        thing.Transform.LocalRotation = turn;
    }

    /// <summary>Shows the tuft on the head: a curl for boys, a bow for girls. Hidden under a hat.</summary>
    public void ShowTuft(bool on)
    {
        var isGirl = pet.pData?.Gender == Gender.Female;
        foreach (var (name, isOwn) in new[] { ("He", !isGirl), ("She", isGirl) })
            if (Utilities.FindChildTransform(pet.Owner, name, includeInactive: true) is { } tuft)
                tuft.LocalScale = new Vector3(on && isOwn ? 1 : Hidden);
    }

    private void PutOn(RaisedPetAccType type, SceneObject thing)
    {
        Worn[type] = thing;
        if (type == RaisedPetAccType.Hat)
            ShowTuft(false);
        ZVDebug.Log($"Applying:{thing.Name}");
        if (WornPlace.Find(thing, pet.pTypeInfo?._Name, pet.GetAccAttachInfo(type)) is not { } place)
            return;
        var fit = type == RaisedPetAccType.Saddle ? pet._SaddleScale : Vector3.One;
        Attach(thing, place.Bone, place.Offset, place.Scale * fit, Maths.Turn(place.Turn));
    }

    private void TakeOff(RaisedPetAccType type)
    {
        if (type == RaisedPetAccType.Hat)
            ShowTuft(true);
        if (pet.GetAccessoryObject(type) is { } worn)
        {
            worn.SetParent(null);
            worn.Transform.Position = OutOfSight;
        }
        Worn.Remove(type);
    }

    private void SetTexture(Texture? texture)
    {
        coat.ShowMark(texture == null);
        if (texture == null)
        {
            ZVDebug.Log("Removing texture");
            Worn.Remove(RaisedPetAccType.Texture);
            coat.ShowTexture(pet.Owner, OwnTexture);
            return;
        }
        ZVDebug.Log($"Applying texture {texture.Name}");
        // The texture of another accessory isn't the original.
        if (OwnTexture == null && !Worn.ContainsKey(RaisedPetAccType.Texture))
            OwnTexture = coat.ReadTexture();
        var sewn =
            coat.FindBody(pet.Owner) is SkinnedRenderer skin && skin.Mesh != null
                ? CoatTailor.Sew(skin.Mesh, texture)
                : texture;
        Worn[RaisedPetAccType.Texture] = sewn;
        coat.ShowTexture(pet.Owner, sewn);
    }

    private void SetBumps(Texture? texture)
    {
        if (texture != null)
        {
            Worn[RaisedPetAccType.BumpMap] = texture;
            ZVDebug.Log($"Applying Bump Map texture {texture.Name}");
            coat.ShowBumps(texture);
            return;
        }
        Worn.Remove(RaisedPetAccType.BumpMap);
        if (coat.OwnBumps != null)
            coat.ShowBumps(coat.OwnBumps);
    }

    private void SetPattern(Texture? texture)
    {
        if (pet.pData is { } data)
        {
            data.pTexture = texture;
            data.pTextureBMP = null;
        }
        if (texture != null)
        {
            ZVDebug.Log($"Applying Pattern texture {texture.Name}");
            coat.ShowPattern(texture);
            return;
        }
        coat.Begin();
        // Most pets have plain colors and no texture.
        if (OwnTexture != null || pet.pData?.pTexture == null)
            coat.ShowPattern(OwnTexture);
    }

    /// <summary>If the pet's model includes a saddle, only the mesh is taken from the accessory.</summary>
    private void SetSaddle(SceneObject? thing, Texture? texture)
    {
        var bone = pet.GetAccAttachInfo(RaisedPetAccType.Saddle) is { } place
            ? pet.FindBoneTransform(place._BoneName)
            : null;
        var saddle = bone == null ? null : bone.Owner.GetBelow<SkinnedRenderer>();
        if (thing == null)
            ZVDebug.Log("Applying Saddle = null");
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
        StageObject.Destroy(thing);
    }
}
