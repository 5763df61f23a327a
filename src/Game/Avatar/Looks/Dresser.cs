namespace DEZidaz;

/// <summary>
/// Dresses a figure according to its record, in three steps: <see cref="PutOn(string)"/> finds the part of a type in the record,
/// <see cref="PutOn(AvatarDataPart, Texture)"/> handles the effects of this type on other parts, and
/// <see cref="Attach(Template, string, string, bool, Texture, string)"/> attaches the model to its bone.
/// </summary>
internal sealed class Dresser(AvatarData.InstanceInfo look)
{
    /// <summary>Operation that is impossible without a figure, as named in log messages.</summary>
    public const string Wish = "restore current avatar part!!";

    private const string ClonedPart = "ClonePart";
    private const string HairBone = "HairScale_J";

    /// <summary>Scale of a bone whose geometry is hidden below an item.</summary>
    private const float Hidden = .01f;
    private static readonly Vector3 BroadShoulders = new(0, .025f, -.015f);

    /// <summary>Keeps the loaders alive until they have finished.</summary>
    private static readonly List<AvatarData.RestoreRsAssetLoader> Loaders = [];

    static Dresser() => Stage.Resetting += Loaders.Clear;

    private static AvatarPartSettings Types => AvatarData.pPartSettings;

    /// <summary>Figure to dress; callers have checked that there is one.</summary>
    private SceneObject Figure => look.mAvatar!;

    /// <summary>Returns whether there are a record and a figure, and logs an error if not.</summary>
    public bool IsPossible()
    {
        if (look.mInstance != null && look.mAvatar != null)
            return true;
        var missing = look.mInstance == null ? "data" : "object";
        ZVDebug.LogError($"ERROR: Avatar {missing} instance is null, can not {Wish}");
        return false;
    }

    public void PutOn(string type)
    {
        if (IsPossible())
            PutOn(type, look.pSkin);
    }

    /// <summary>Puts on the part of a type, from the default look if the record lacks it.</summary>
    public void PutOn(string type, Texture? skin)
    {
        if (look.mInstance == null)
            ZVDebug.LogError("ERROR: Avatar data instance is null, can not " + Wish);
        else if ((look.FindPart(type) ?? AvatarData.pDefault.Find(type)) is { } part)
            PutOn(part, skin);
    }

    /// <summary>Loads the archives of a part, then puts it on.</summary>
    public void LoadAndPutOn(string type)
    {
        if (!IsPossible() || look.FindPart(type) is not { } part)
            return;
        var names = new List<string>();
        part.AddBundles(names);
        if (names.Count == 0)
        {
            PutOn(type);
            return;
        }
        var loader = new AvatarData.RestoreRsAssetLoader { mInstanceInfo = look, mInType = type };
        Loaders.Add(loader);
        loader.Load([.. names], AvatarData.DATA_LOCATION, OnLoaded, true, false, null);
    }

    /// <param name="side">0 is left, or the only one.</param>
    public void TakeOff(string type, int side = 0)
    {
        if (look.mAvatar != null && AvatarData.GetPartObject(look.mAvatar.Transform, type, side) is { } part)
            Drop(part);
    }

    /// <summary>Takes the optional parts off the model that the record no longer has.</summary>
    public void TakeOffMissing()
    {
        foreach (var type in Types.pOptional)
        {
            if (look.mInstance?.Parts.Any(own => own.PartType == type) == true)
                continue;
            TakeOff(type);
            if (type == Types.AVATAR_PART_SHOULDERPAD)
                TakeOff(type, 1);
        }
    }

    /// <summary>Puts on a part, with the special rules of its type; its archives must be loaded.</summary>
    public void PutOn(AvatarDataPart part, Texture? skin)
    {
        if (
            look.mAvatar == null
            || part.PartType is not { } type
            || AvatarData.IsSame(type, AvatarData.VERSION_PART_TYPE)
            || part.Geometries is not { Length: > 0 } geometries
        )
            return;
        var isBare = geometries[0] is null or "" or AvatarDataPart.Bare;
        if (Is(Types.AVATAR_PART_LEGS))
            PutOnLegs(part, geometries[0], skin);
        else if (Is(Types.AVATAR_PART_TOP, Types.AVATAR_PART_HEAD, Types.AVATAR_PART_HAIR))
            Attach(part, geometries[0], type, 0, skin);
        else if (Is(Types.AVATAR_PART_WRISTBAND) && isBare)
            EmptyWrists();
        else if (Is(Types.AVATAR_PART_SHOULDERPAD) && isBare)
            Remove(type, 0, 1);
        else if (
            Is(
                Types.AVATAR_PART_FEET,
                Types.AVATAR_PART_HAND,
                Types.AVATAR_PART_WRISTBAND,
                Types.AVATAR_PART_SHOULDERPAD
            )
        )
            AttachPair(part, geometries, skin);
        else if (Is(Types.AVATAR_PART_TAIL))
            PutOnTail(part, geometries[0], isBare);
        else if (
            Is(
                Types.AVATAR_PART_HAT,
                Types.AVATAR_PART_FACEMASK,
                Types.AVATAR_PART_HAND_PROP_RIGHT,
                Types.AVATAR_PART_BACK
            )
        )
        {
            if (isBare)
                Remove(type, 0);
            else
                Attach(part, geometries[0], type, 0, null);
        }
        if (Is(Types.AVATAR_PART_HAT, Types.AVATAR_PART_TOP))
            HideCovered();

        bool Is(params string[] types) => Array.Exists(types, other => AvatarData.IsSame(type, other));
    }

    /// <summary>
    /// Hides buns and tufts below most hats, and a bib below a coat, by shrinking their bones. Attributes of the items request this.
    /// </summary>
    public void HideCovered()
    {
        Hide("Crown_J", Types.AVATAR_PART_HAT, "HidesHair");
        Hide("Bib_J", Types.AVATAR_PART_TOP, "HidesBib");
    }

    /// <param name="geometry">Name as in a record. "NULL" takes the part off; one that isn't loaded leaves the figure as it is.</param>
    /// <param name="bone">Path of the parent object below the figure.</param>
    /// <param name="name">Name of the part's object.</param>
    /// <param name="swapsMesh">Replaces only the mesh if the figure has such a part already.</param>
    /// <param name="skin">Texture for the skin material.</param>
    /// <param name="clonedPart">Name of an object of the figure that is copied instead of the template's.</param>
    public void Attach(
        string? geometry,
        string bone,
        string name,
        bool swapsMesh,
        Texture? skin = null,
        string? clonedPart = null
    )
    {
        if (geometry is null or AvatarData.INVALID_DATA or AvatarDataPart.PLACEHOLDER)
            return;
        if (AvatarDataPart.IsBare(geometry))
            Attach(null as Template, bone, name, swapsMesh, skin, clonedPart);
        else if (AvatarDataPart.IsResourceValid(geometry) && Load(geometry) is { } template)
            Attach(template, bone, name, swapsMesh, skin, clonedPart);
        else
            ZVDebug.LogError("Geometry file not found in the bundle = " + geometry);
    }

    public void Attach(Template? template, string bone, string name, bool swapsMesh, Texture? skin, string? clonedPart)
    {
        var old = AvatarData.GetPartInstance(Figure, bone, name);
        var parent = bone.Length == 0 ? Figure : Figure.FindChild(bone);
        if (parent == null)
        {
            ZVDebug.Log("GET PARENT BONE FAILED!!");
            return;
        }
        if (template != null)
        {
            var geometry = new AvatarData.Geometry(template);
            var rankColor = old == null ? null : RankColorOf(AvatarData.FindRenderer(old));
            if (swapsMesh && old != null)
            {
                if (old.Owner.GetBelow<SkinnedRenderer>(inactive: true) is { } worn)
                {
                    if (geometry.pMesh != null)
                        worn.Mesh = geometry.pMesh;
                    Paint(worn, skin, rankColor);
                }
                return;
            }
            if (geometry.Instantiate(Figure, clonedPart) is { } made)
                Place(made, new SceneObject(name, parent), bone, skin, rankColor);
            else
                ZVDebug.LogError("NEW PART CREATE FAILED!!!");
        }
        if (old != null)
            Drop(old.Owner);
    }

    public static void PaintRank(Renderer renderer, Color color)
    {
        if (AvatarData.GetMaterialIndex(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot)
            renderer.Materials[slot].Set(AvatarData.pShaderSettings.SHADER_PROP_RANK_COLOR, color);
    }

    private static void OnLoaded(AssetLoader? loader, ResourceLoadEvent loadEvent, float progress, object? userData)
    {
        if (
            loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)
            || loader is not AvatarData.RestoreRsAssetLoader { mInstanceInfo: { } look } part
        )
            return;
        Loaders.Remove(part);
        if (look.mAvatar == null)
            return;
        new Dresser(look).PutOn(part.mInType);
        if (CustomAvatarState.mCurrentInstance is { } edited)
            edited.mIsDirty = true;
        if (look == AvatarData.pInstanceInfo)
            AvatarData.SetDontDestroyOnBundles(true);
    }

    private void Hide(string bone, string coveringType, string attribute)
    {
        if (look.mAvatar == null || look.mAvatar.FindBelow(bone) is not { } covered)
            return;
        var cover = look.FindPart(coveringType);
        var isHidden =
            cover?.Geometries is [var worn, ..]
            && AvatarDataPart.IsResourceValid(worn)
            && cover.Attributes?.Any(one => one.Key == attribute) == true;
        covered.Transform.LocalScale = isHidden ? new Vector3(Hidden) : Vector3.One;
    }

    private void PutOnLegs(AvatarDataPart part, string? geometry, Texture? skin)
    {
        var hadTail = look._CurrentTail;
        look._CurrentTail = false;
        if (hadTail)
            TakeOff(part.PartType!);
        Attach(part, geometry, part.PartType!, 0, skin);
        if (hadTail)
            PutOn(Types.AVATAR_PART_FEET);
    }

    // A tail replaces the object of the legs, including the feet.
    private void PutOnTail(AvatarDataPart part, string? geometry, bool isBare)
    {
        if (isBare)
        {
            if (!look._CurrentTail)
                return;
            PutOn(Types.AVATAR_PART_LEGS);
            AvatarData.RemovePartData(look, part.PartType!);
            return;
        }
        look._CurrentTail = true;
        var torso = look.DisconnectParent(Types.AVATAR_PART_TOP, 0);
        TakeOff(Types.AVATAR_PART_FEET, 0);
        TakeOff(Types.AVATAR_PART_FEET, 1);
        Attach(geometry, AvatarPartPlace.Of(part.PartType).Bone, Types.AVATAR_PART_LEGS, swapsMesh: false);
        look.ConnectParent(torso, Types.AVATAR_PART_TOP, 0);
    }

    private void EmptyWrists()
    {
        for (var side = 0; side < 2; side++)
        {
            if (AvatarData.GetPartObject(Figure.Transform, Types.AVATAR_PART_WRISTBAND, side) is not { } wrist)
                continue;
            var surfaces = wrist.GetAllBelow<SkinnedRenderer>(inactive: true);
            foreach (var surface in surfaces)
                surface.Mesh = null;
            if (surfaces.Count == 0)
                Log.Error("mesh renderer in null!!!!!!!!!! for Wrist band");
        }
    }

    private void Remove(string type, params ReadOnlySpan<int> sides)
    {
        AvatarData.RemovePartData(look, type);
        foreach (var side in sides)
            TakeOff(type, side);
    }

    private void AttachPair(AvatarDataPart part, string?[] geometries, Texture? skin)
    {
        int[] slots = [AvatarData.pGeneralSettings.PART_LEFT_INDEX, AvatarData.pGeneralSettings.PART_RIGHT_INDEX];
        for (var side = 0; side < slots.Length; side++)
            if (slots[side] < geometries.Length)
                Attach(part, geometries[slots[side]], AvatarData.GetPartInstanceName(part.PartType!, side), side, skin);
    }

    private void Attach(AvatarDataPart part, string? geometry, string name, int side, Texture? skin)
    {
        var place = AvatarPartPlace.Of(part.PartType);
        var cloned = part.Attributes?.LastOrDefault(one =>
            one.Key?.Contains(ClonedPart, StringComparison.Ordinal) == true
        );
        Attach(geometry, place.GetBone(side), name, place.SwapsMesh, skin, cloned?.Value);
    }

    private void Place(SceneObject made, SceneObject container, string bone, Texture? skin, Color? rankColor)
    {
        made.SetParent(container, keepWorld: false);
        var place = made.Transform;
        place.LocalPosition = default;
        place.LocalRotation = Quaternion.Identity;
        place.LocalScale = Vector3.One;
        if (AvatarData.FindRenderer(place) is not { } renderer)
            return;
        var name = container.Name;
        if (
            (name == Types.AVATAR_PART_HAT || name == Types.AVATAR_PART_FACEMASK)
            && AvatarData.GetPartInstance(Figure, bone, HairBone) is { } hair
        )
            place.LocalPosition = hair.LocalPosition;
        if (
            look.mInstance?.GenderType == Gender.Male
            && (name == Types.AVATAR_PART_SHOULDERPAD_LEFT || name == Types.AVATAR_PART_SHOULDERPAD_RIGHT)
        )
            place.LocalPosition = BroadShoulders;
        if (name == Types.AVATAR_PART_BACK)
        {
            // Inactive figures don't receive messages.
            var isActive = Figure.Active;
            Figure.Active = true;
            made.Send("ApplyViewInfo", "AvatarBack");
            Figure.Active = isActive;
        }
        Paint(renderer, skin, rankColor);
    }

    private static void Paint(Renderer renderer, Texture? skin, Color? rankColor)
    {
        if (
            skin != null
            && AvatarData.GetMaterialIndex(renderer, AvatarMatType.SKIN, out var property) is >= 0 and var slot
        )
            renderer.Materials[slot].Set(property, skin);
        if (rankColor is { } color)
            PaintRank(renderer, color);
    }

    private static Color? RankColorOf(Renderer? renderer) =>
        AvatarData.GetMaterialIndex(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot
            ? renderer!.SharedMaterials[slot].GetColor(AvatarData.pShaderSettings.SHADER_PROP_RANK_COLOR)
            : null;

    /// <summary>Returns a template from an archive that is already loaded, or null.</summary>
    private static Template? Load(string name)
    {
        if (name.Split('/') is not [var archive, var asset])
            return null;
        var path = AvatarData.DATA_LOCATION_PREFIX + archive;
        if (ResourceManager.LoadAssetFromBundle(path, asset, typeof(Template)) is not { } found)
            return null;
        // The archive stays loaded through the look's own list.
        ResourceManager.Unload(path);
        return found as Template;
    }

    private static void Drop(SceneObject part)
    {
        part.SetParent(null);
        StageObject.Destroy(part);
    }
}
