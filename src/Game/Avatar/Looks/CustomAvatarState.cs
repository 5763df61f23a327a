/*
 * Converts between the record of a look and dictionaries that are easy to edit. FromAvatarData
 * reads the textures and colors of each part and remembers them with CacheState; the setters then
 * change single entries and mark the state as dirty; ToAvatarData writes the result into the parts
 * of a figure's record. Reading and writing both follow the table from Slots, whose order is the
 * order of textures in the record. Paths held here start with a location segment that the record
 * omits, so it is added on reading and cut off on writing.
 */
namespace DEZidaz;

/// <summary>
/// Editable state of a look: textures by part and material property, geometries, and four colors. It is read from a record, shown on a
/// figure's materials, reset to a remembered state if necessary, and written back to the record.
/// </summary>
public partial class CustomAvatarState
{
    private const int ColorCount = 4;

    /// <summary>
    /// Indexed by the color indexes from the settings, which must lie from 0 to 3. Read takes skin,
    /// hair, eyes and war paint from offsets 0 to 3, whereas ToAvatarData writes each color at its
    /// index, so a look survives saving and loading only if the indexes have that same order.
    /// </summary>
    public Color[] mColors = new Color[ColorCount];

    /// <summary>Texture paths ("RS_DATA/bundle/asset") by part type and property, such as "Hair_DetailTex".</summary>
    public Dictionary<string, string> mTextures = [];

    /// <summary>Geometry paths by part type; the halves of paired parts have their own entries.</summary>
    public Dictionary<string, string> mGeometries = [];
    /// <summary>
    /// Copies made by CacheState. They cover textures and geometries, not colors, so RestoreAll
    /// leaves the colors as they are.
    /// </summary>
    public Dictionary<string, string> mTexturesCache = [];
    public Dictionary<string, string> mGeometriesCache = [];
    public bool mHasCache;

    /// <summary>True if the materials of the figure have to be updated.</summary>
    public bool mIsDirty;
    public bool mIsMale;
    /// <summary>
    /// Paths that were requested because their textures weren't loaded yet, with one entry for each
    /// request.
    /// </summary>
    public List<string> mLoadedTextures = [];
    public List<CustomInfo> mCustomParts = [];

    static CustomAvatarState() => Stage.Resetting += () => mCurrentInstance = null;

    /// <summary>State that an open screen is editing, or null.</summary>
    public static CustomAvatarState? mCurrentInstance { get; set; }

    public static CustomAvatarSettings pCustomAvatarSettings => AvatarSettings.pInstance._CustomAvatarSettings;

    /// <summary>
    /// Offsets have no alpha, so the color is made opaque.
    /// </summary>
    public static Color ColorFromOffset(AvatarDataPartOffset v) => new(v.X, v.Y, v.Z, 1);

    public void SetColor(int index, Color c)
    {
        mColors[index] = c;
        mIsDirty = true;
    }

    /// <summary>
    /// Leaves mIsDirty as it is, unlike SetColor; FromAvatarData sets the flag before it reads the
    /// parts.
    /// </summary>
    public void SetColors(Color skinColor, Color hairColor, Color eyeColor, Color warpaintColor)
    {
        var own = pCustomAvatarSettings;
        mColors[own.SKINCOLOR_INDEX] = skinColor;
        mColors[own.HAIRCOLOR_INDEX] = hairColor;
        mColors[own.EYECOLOR_INDEX] = eyeColor;
        mColors[own.WARPAINTCOLOR_INDEX] = warpaintColor;
    }

    /// <summary>
    /// Part and property are joined without a separator to form the key, so readers have to join
    /// them in the same order.
    /// </summary>
    public void SetTextureData(string part, string type, string rsPath)
    {
        mTextures[part + type] = rsPath;
        mIsDirty = true;
    }

    public void SetGeometryData(string part, string rsPath)
    {
        mGeometries[part] = rsPath;
        mIsDirty = true;
    }

    public string GetData(string part, string type) => mTextures.GetValueOrDefault(part + type, "");

    public string GetGeometryData(string part) => mGeometries.GetValueOrDefault(part, "");

    /// <summary>Remembers the current state for <see cref="RestoreAll"/>.</summary>
    public void CacheState()
    {
        mTexturesCache = new(mTextures);
        mGeometriesCache = new(mGeometries);
        mHasCache = true;
    }

    public void RestoreAll()
    {
        if (!mHasCache)
            return;
        // Copies again, so that later edits don't alter the remembered state and it can be
        // restored repeatedly.
        mTextures = new(mTexturesCache);
        mGeometries = new(mGeometriesCache);
        mIsDirty = true;
    }

    /// <summary>
    /// Skips the version check, since that check itself falls back to this method.
    /// </summary>
    public void FromDefault(Gender gender) => FromAvatarData(AvatarData.CreateDefault(gender), false);

    /// <param name="inData">The record.</param>
    /// <param name="bVersionCheck">Replaces a record with an older layout by the default look.</param>
    public void FromAvatarData(AvatarData inData, bool bVersionCheck)
    {
        // Only X decides. A record that differs just in Y or Z is read as it is, and so is one
        // without a version part.
        if (
            bVersionCheck
            && inData.Parts.Any(part =>
                part.PartType == AvatarData.VERSION_PART_TYPE && part.GetVersion().X < AvatarData.VERSION.X
            )
        )
        {
            FromDefault(inData.GenderType);
            return;
        }
        // Colors aren't cleared, so they keep their values if the record's head lacks four
        // offsets. Read doesn't fill the geometries: these stay empty until one is chosen, and
        // SetPartGeometry then leaves the record's own in place.
        mIsDirty = true;
        mTextures.Clear();
        mGeometries.Clear();
        mIsMale = inData.GenderType == Gender.Male;
        foreach (var part in inData.Parts)
            Read(part);
        CacheState();
    }

    /// <summary>Writes the look into the record of a figure.</summary>
    public void ToAvatarData(AvatarData.InstanceInfo? info)
    {
        if (info == null)
            return;
        info.SetVersion(AvatarData.VERSION.X, AvatarData.VERSION.Y, AvatarData.VERSION.Z);
        foreach (var (type, slots, _) in Slots())
        {
            // Parts that the record lacks are skipped, not added.
            if (info.FindPart(type) is not { } part)
                continue;
            // A new array gives every slot a place, even if the record had fewer textures. Slots
            // without a usable path stay null.
            part.Textures = new string?[slots.Length];
            for (var i = 0; i < slots.Length; i++)
                SetPartTexture(part, i, slots[i].Part, slots[i].Property);
            // The head has six slots but only one geometry, since they all name the same part. A
            // pair yields two names, left at index 0 and right at index 1.
            var halves = slots.Select(slot => slot.Part).Distinct().ToArray();
            for (var i = 0; i < halves.Length; i++)
                SetPartGeometry(part, i, halves[i]);
        }
        if (info.FindPart(AvatarData.pPartSettings.AVATAR_PART_HEAD) is not { } head)
            return;
        // The head carries the colors of the whole figure. Four fresh offsets make room for the
        // indexes below.
        head.Offsets = [new(), new(), new(), new()];
        var own = pCustomAvatarSettings;
        foreach (
            var index in (int[])[own.SKINCOLOR_INDEX, own.HAIRCOLOR_INDEX, own.EYECOLOR_INDEX, own.WARPAINTCOLOR_INDEX]
        )
            SetPartColor(head, index, mColors[index]);
    }

    /// <summary>
    /// Cuts off the location: "RS_DATA/bundle/asset" becomes "bundle/asset". The caller must have
    /// created the texture array.
    /// </summary>
    public void SetPartTexture(AvatarDataPart part, int index, string partType, string property)
    {
        if (GetData(partType, property).Split('/') is [_, var archive, var asset, ..])
            part.Textures![index] = $"{archive}/{asset}";
    }

    /// <summary>
    /// Never enlarges the array, so a part needs an entry for each half beforehand. The marker for
    /// a bare part is written unchanged because it has no archive, and without a choice the old
    /// geometry remains.
    /// </summary>
    public void SetPartGeometry(AvatarDataPart part, int index, string partType)
    {
        if (part.Geometries == null || index >= part.Geometries.Length)
            return;
        var chosen = GetGeometryData(partType);
        if (chosen == AvatarDataPart.Bare)
            part.Geometries[index] = chosen;
        else if (chosen.Split('/') is [_, var archive, var asset, ..])
            part.Geometries[index] = $"{archive}/{asset}";
    }

    public void SetPartColor(AvatarDataPart part, int index, Color color) =>
        part.Offsets![index] = AvatarData.ToOffset(color);

    /// <summary>
    /// Maps the textures of each part type to a half of the part and a material property. For a pair, a single texture can serve both
    /// halves.
    /// </summary>
    private static (string Type, (string Part, string Property)[] Slots, bool IsPair)[] Slots()
    {
        var part = AvatarData.pPartSettings;
        var own = pCustomAvatarSettings;
        (string, (string, string)[], bool) One(string type, params string[] properties) =>
            (type, Array.ConvertAll(properties, property => (type, property)), false);
        (string, (string, string)[], bool) Pair(string type, string left, string right) =>
            (type, [(left, own.DETAIL), (right, own.DETAIL)], true);
        // The properties of each type must stay in the order in which DefaultLook.Fill lists its
        // textures, because records store them by position only. Types that aren't listed, such as
        // wings, are neither read nor written.
        return
        [
            Pair(part.AVATAR_PART_FEET, part.AVATAR_PART_FOOT_LEFT, part.AVATAR_PART_FOOT_RIGHT),
            Pair(part.AVATAR_PART_HAND, part.AVATAR_PART_HAND_LEFT, part.AVATAR_PART_HAND_RIGHT),
            One(part.AVATAR_PART_LEGS, own.DETAIL),
            One(part.AVATAR_PART_TOP, own.DETAIL),
            One(part.AVATAR_PART_HAIR, own.DETAIL, own.MASK, own.HIGHLIGHT),
            One(part.AVATAR_PART_HEAD, own.DETAIL, own.MASK, own.DETAILEYES, own.EYEMASK, own.DECAL1, own.DECAL2),
            One(part.AVATAR_PART_HAT, own.DETAIL),
            One(part.AVATAR_PART_FACEMASK, own.DETAIL),
            One(part.AVATAR_PART_BACK, own.DETAIL),
            Pair(part.AVATAR_PART_WRISTBAND, part.AVATAR_PART_WRISTBAND_LEFT, part.AVATAR_PART_WRISTBAND_RIGHT),
            Pair(part.AVATAR_PART_SHOULDERPAD, part.AVATAR_PART_SHOULDERPAD_LEFT, part.AVATAR_PART_SHOULDERPAD_RIGHT),
        ];
    }

    private void Read(AvatarDataPart part)
    {
        var own = pCustomAvatarSettings;
        if (
            part.PartType == AvatarData.pPartSettings.AVATAR_PART_HEAD
            && part.Offsets is [{ } skin, { } hair, { } eyes, { } paint, ..]
        )
            SetColors(ColorFromOffset(skin), ColorFromOffset(hair), ColorFromOffset(eyes), ColorFromOffset(paint));
        // If the type isn't listed, Find returns an empty tuple whose Slots is null, which the
        // pattern rejects.
        if (
            Array.Find(Slots(), entry => entry.Type == part.PartType) is not { Slots: { } slots } entry
            || part.Textures is not { Length: > 0 } textures
        )
            return;
        // A pair with one texture uses it twice: for the right half, Math.Min(1, 0) gives index 0
        // again. Other parts don't repeat: a head with four textures gets no entries for its two
        // decals.
        for (var i = 0; i < slots.Length; i++)
            if (entry.IsPair || i < textures.Length)
                mTextures[slots[i].Part + slots[i].Property] =
                    AvatarData.DATA_LOCATION_PREFIX + textures[Math.Min(i, textures.Length - 1)];
    }
}
