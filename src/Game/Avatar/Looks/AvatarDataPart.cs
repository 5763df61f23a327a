namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Part of a look, which dresses one region of a figure. The meaning of its slots depends on its type.</summary>
public class AvatarDataPart
{
    /// <summary>Prefix for the type of a part that is set aside while an item is tried on.</summary>
    public const string SAVED_DEFAULT_PREFIX = "DEFAULT_";

    /// <summary>First geometry of a part that was set aside, if the figure had no such part before the try-on.</summary>
    public const string PLACEHOLDER = "PLACEHOLDER";

    /// <summary>Geometry of a part that isn't worn.</summary>
    internal const string Bare = "NULL";

    public string? PartType;

    /// <summary>Depending on the type, a version, colors or positions.</summary>
    [XmlArrayItem("Offset")]
    public AvatarDataPartOffset[]? Offsets;

    [XmlArrayItem("Geometry")]
    public string?[]? Geometries;

    [XmlArrayItem("Texture")]
    public string?[]? Textures;

    [XmlArrayItem("Attribute")]
    public AvatarPartAttribute[]? Attributes;

    public AvatarDataPart() { }

    public AvatarDataPart(string partType)
    {
        PartType = partType;
        if (partType == AvatarData.VERSION_PART_TYPE)
            return;
        Geometries = [AvatarData.INVALID_DATA];
        Textures = [AvatarData.INVALID_DATA];
    }

    /// <summary>
    /// Validates the name of an asset. Records come from other users, too, so no name may lead out of the content folder.
    /// </summary>
    public static bool IsResourceValid(string? name) =>
        !string.IsNullOrEmpty(name)
        && name is not (AvatarData.INVALID_DATA or PLACEHOLDER)
        && !name.StartsWith("http", StringComparison.Ordinal)
        && !IsBare(name)
        && !name.Contains("..", StringComparison.Ordinal)
        && !name.Contains(':')
        && !name.Contains('\\')
        && name[0] != '/';

    public bool IsDefault() => PartType?.Contains(SAVED_DEFAULT_PREFIX, StringComparison.Ordinal) == true;

    public bool IsPlaceHolder() => Geometries is [PLACEHOLDER, ..];

    public void SetVersion(float x, float y, float z) =>
        Offsets = [
            new AvatarDataPartOffset
            {
                X = MathF.Truncate(x),
                Y = MathF.Truncate(y),
                Z = MathF.Truncate(z),
            },
        ];

    public Vector3 GetVersion() =>
        Offsets is [{ } version, ..] ? new Vector3(version.X, version.Y, version.Z) : default;

    public int GetPartScaleIdx() => PartType == AvatarData.pPartSettings.AVATAR_PART_HEAD ? 2 : 0;

    public void AddBundles(List<string> list)
    {
        if (PartType == AvatarData.VERSION_PART_TYPE)
            return;
        foreach (var name in (Geometries ?? []).Concat(Textures ?? []))
            if (IsResourceValid(name) && !list.Contains(name!))
                list.Add(name!);
    }

    /// <summary>Fills a slot, for which the array grows if necessary.</summary>
    internal void SetGeometry(int index, string name) => Geometries = Fill(Geometries, index, name);

    internal void SetTexture(int index, string name) => Textures = Fill(Textures, index, name);

    /// <summary>Replaces the attribute with the same key, or adds it. Keys are case-sensitive.</summary>
    internal void SetAttribute(AvatarPartAttribute attribute)
    {
        if (Attributes?.FirstOrDefault(one => one.Key == attribute.Key) is { } known)
            known.Value = attribute.Value;
        else
            Attributes = [.. Attributes ?? [], attribute];
    }

    internal static bool IsBare(string? name) => string.Equals(name, Bare, StringComparison.OrdinalIgnoreCase);

    internal AvatarDataPart Clone() =>
        new()
        {
            PartType = PartType,
            Offsets = Offsets == null ? null : Array.ConvertAll(Offsets, one => new AvatarDataPartOffset
                    {
                        X = one.X,
                        Y = one.Y,
                        Z = one.Z,
                    }),
            Geometries = Geometries?.ToArray(),
            Textures = Textures?.ToArray(),
            Attributes =
                Attributes == null
                    ? null
                    : Array.ConvertAll(Attributes, one => new AvatarPartAttribute { Key = one.Key, Value = one.Value }),
        };

    private static string?[] Fill(string?[]? slots, int index, string name)
    {
        slots ??= [];
        if (slots.Length <= index)
            Array.Resize(ref slots, index + 1);
        slots[index] = name;
        return slots;
    }
}
