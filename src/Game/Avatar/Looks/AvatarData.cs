namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>How a figure looks: a gender, a name and the parts that dress it. The statics serve the child's own figure.</summary>
public partial class AvatarData
{
    public const string VERSION_PART_TYPE = "Version";

    /// <summary>A slot that holds nothing: the figure stays as it is there.</summary>
    public const string INVALID_DATA = "__EMPTY__";
    public const string DATA_LOCATION = "RS_DATA";
    public const string DATA_LOCATION_PREFIX = DATA_LOCATION + "/";
    internal const string GroupParent = Outfit.Members;

    /// <summary>Version of the record's layout: major, minor, build.</summary>
    public static readonly Vector3 VERSION = new(6, 1, 0);

    public int? Id;
    public string? DisplayName;

    [XmlElement("Part")]
    public AvatarDataPart[]? Part;

    [XmlElement("Gender")]
    public Gender GenderType;

    [XmlElement("UTD")]
    public bool? SetUserNameToDisplayName;
    public bool? IsSuggestedAvatarName;

    /// <summary>The skin of the figure that wore it last.</summary>
    [XmlIgnore]
    public Texture? mCurSkin;

    public AvatarData() { }

    public AvatarData(Vector3 version, Vector3 scale)
    {
        var part = new AvatarDataPart(VERSION_PART_TYPE);
        part.SetVersion(version.X, version.Y, version.Z);
        Part = [part];
    }

    /// <summary>Shared; what a record lacks is taken from here.</summary>
    public static AvatarData pDefault
    {
        get => field ??= CreateDefault(Gender.Unknown);
        private set;
    }

    [XmlIgnore]
    internal IEnumerable<AvatarDataPart> Parts => (Part ?? []).Where(part => part != null);

    public static AvatarData CreateDefault(Gender gender) => DefaultLook.Create(gender);

    /// <summary>Replaces all parts.</summary>
    public static void MakeDefault(AvatarData data) => DefaultLook.Fill(data);

    /// <summary>Completes a record with the part types that it lacks.</summary>
    public static void Merge(AvatarData primary, AvatarData addFrom)
    {
        if (primary.Part == null)
        {
            primary.Part = addFrom.Part;
            return;
        }
        foreach (var part in addFrom.Parts)
            if (!primary.Parts.Any(own => IsSame(own.PartType, part.PartType)))
                primary.Part = [.. primary.Part, part];
    }

    /// <summary>The parts of the given types, or all others. They are shared with the source.</summary>
    public static AvatarData CreateFilteredData(AvatarData? data, string[]? filter, bool include)
    {
        if (data == null || filter == null)
            return new AvatarData { Part = [] };
        return new AvatarData
        {
            Part = include
                ?
                [
                    .. new[] { VERSION_PART_TYPE }
                        .Concat(filter)
                        .SelectMany(type => data.Parts.Where(part => IsSame(part.PartType, type))),
                ]
                : [.. data.Parts.Where(part => !Array.Exists(filter, type => IsSame(part.PartType, type)))],
        };
    }

    /// <summary>Adds what must be loaded before the record can be worn.</summary>
    public static void AddBundles(AvatarData data, List<string> list)
    {
        foreach (var part in data.Parts)
            part.AddBundles(list);
    }

    internal static bool IsSame(string? type, string? other) =>
        string.Equals(type, other, StringComparison.OrdinalIgnoreCase);

    internal static AvatarDataPartOffset ToOffset(Color color) =>
        new()
        {
            X = color.R,
            Y = color.G,
            Z = color.B,
        };

    /// <summary>"bundle/asset" of an item's "folder/bundle/asset"; empty for anything else.</summary>
    internal static string NameInRecord(string? path) =>
        path?.Split('/') is [_, var archive, var asset] ? $"{archive}/{asset}" : "";

    internal AvatarDataPart? Find(string type) => Parts.FirstOrDefault(part => IsSame(part.PartType, type));

    internal AvatarDataPart GetOrAdd(string type)
    {
        if (Find(type) is { } known)
            return known;
        var part = new AvatarDataPart(type);
        Part = [.. Part ?? [], part];
        return part;
    }

    /// <summary>Shares nothing with the original.</summary>
    internal AvatarData Clone()
    {
        var copy = (AvatarData)MemberwiseClone();
        copy.Part = Part == null ? null : [.. Parts.Select(part => part.Clone())];
        return copy;
    }
}
