namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// How a figure looks: a gender, a name and the parts that dress it. The statics serve the child's own look, from its load to its
/// saves; <see cref="OwnLook"/> fetches and sends it.
/// </summary>
public partial class AvatarData
{
    public const string VERSION_PART_TYPE = "Version";

    /// <summary>A slot that holds nothing: the figure stays as it is there.</summary>
    public const string INVALID_DATA = "__EMPTY__";
    public const string DATA_LOCATION = "RS_DATA";
    public const string DATA_LOCATION_PREFIX = DATA_LOCATION + "/";

    /// <summary>The kind of link that leads from an outfit to its members.</summary>
    internal const string GroupParent = "GroupParent";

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

    static AvatarData() =>
        Stage.Resetting += () =>
        {
            Reset();
            pDefault = null!;
            pControlMode = 0;
            pDisplayYourName = false;
            pDisplayOtherName = false;
            pInstanceInfo = new InstanceInfo();
        };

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

    /// <summary>The figure of the child; always there, dressed once the look is ready.</summary>
    public static InstanceInfo pInstanceInfo { get; private set; } = new();

    /// <summary>Whether the own look was started.</summary>
    public static bool pInitialized { get; set; }

    /// <summary>The own record; asking for it starts its load.</summary>
    public static AvatarData? pInstance
    {
        get
        {
            if (!pIsReady)
                Init();
            return pInstanceInfo.mInstance;
        }
    }

    public static bool pIsReady => pInstanceInfo.pIsReady;
    public static bool pIsSaving => pInstanceInfo.pIsSaving;

    /// <summary>Something of the look has not reached the server yet.</summary>
    public static bool pIsUnsaved => OwnLook.IsUnsent || pIsSaving;
    public static int pControlMode { get; set; }
    public static bool pDisplayYourName { get; set; }
    public static bool pDisplayOtherName { get; set; }
    public static AvatarPartSettings pPartSettings => AvatarSettings.pInstance._AvatarPartSettings;
    public static TextureSettings pTextureSettings => AvatarSettings.pInstance._TextureSettings;
    public static BoneSettings pBoneSettings => AvatarSettings.pInstance._BoneSettings;
    public static ShaderSettings pShaderSettings => AvatarSettings.pInstance._ShaderSettings;
    public static GeneralSettings pGeneralSettings => AvatarSettings.pInstance._GeneralSettings;

    [XmlIgnore]
    internal IEnumerable<AvatarDataPart> Parts => (Part ?? []).Where(part => part != null);

    /// <summary>Asks the server for the own look, once.</summary>
    public static void Init()
    {
        if (pInitialized)
            return;
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Fetch();
    }

    /// <summary>Starts with the look that came with the profile.</summary>
    public static void Init(AvatarData inData, string inCountryURL, string inMoodURL)
    {
        if (OwnLook.IsNewest)
            return;
        Reset();
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Take(inData);
    }

    /// <summary>Sends the own look: at once if it is ready, else as soon as it is.</summary>
    public static void Save() => OwnLook.Save();

    /// <summary>Forgets the look of whoever played, so that the next child begins with its own.</summary>
    public static void Reset()
    {
        pInstanceInfo.Forget();
        pInitialized = false;
        OwnLook.Forget();
    }

    /// <summary>Leaves the own record without any part.</summary>
    public static void Clear() => pInstanceInfo.mInstance = new AvatarData(VERSION, Vector3.One);

    public static Gender GetGender() => pInstanceInfo.mInstance?.GenderType ?? Gender.Female;

    /// <summary>One of the own head's colours; white without a head.</summary>
    public static Color GetColor(int index) =>
        pInstanceInfo.FindPart(pPartSettings.AVATAR_PART_HEAD)?.Offsets is { } colors
        && index >= 0
        && index < colors.Length
            ? CustomAvatarState.ColorFromOffset(colors[index])
            : Color.White;

    /// <summary>
    /// Another figure that looks like the child; it goes nowhere, and is dressed by its
    /// <see cref="InstanceInfo.LoadBundlesAndUpdateAvatar"/>. Null before the own look is there.
    /// </summary>
    public static InstanceInfo? MakeTwin(SceneObject parent, float scale)
    {
        var template = Library.Load<Template>("PfAvatar");
        if (pInstanceInfo.mInstance is not { } own || template == null)
            return null;
        var figure = template.Copy(parent);
        figure.Transform.LocalScale = new Vector3(scale);
        if (figure.Get<AvatarController>() is { } controller)
            controller.Enabled = false;
        return new InstanceInfo
        {
            mAvatar = figure,
            mInstance = own.Clone(),
            mBundlesReady = true,
        };
    }

    /// <summary>Dresses another model with the own record, of all parts or some, without loading anything.</summary>
    public static InstanceInfo? ApplyCurrent(SceneObject avatar, string[]? filter = null, bool include = true)
    {
        const string Wish = "apply current avatar to object!!";
        if (!IsStarted(Wish))
            return null;
        if (pInstanceInfo.mInstance is not { } own)
        {
            ZVDebug.LogError("ERROR: Avatar data instance is null, can not " + Wish);
            return null;
        }
        var instance = new InstanceInfo
        {
            mAvatar = avatar,
            mInstance = filter == null ? own : CreateFilteredData(own, filter, include),
            mBundlesReady = true,
            mMergeWithDefault = true,
        };
        instance.UpdateAvatar();
        return instance;
    }

    /// <summary>Whether the own look's archives stay when the scene changes.</summary>
    public static void SetDontDestroyOnBundles(bool flag)
    {
        if (!pIsReady || pInstanceInfo.mInstance is not { } own)
            return;
        var names = new List<string>();
        AddBundles(own, names);
        foreach (var archive in names.Select(name => DATA_LOCATION_PREFIX + name.Split('/')[0]).Distinct())
            if (!ResourceManager.SetDontDestroy(archive, flag))
                ZVDebug.LogError("ERROR: PART BUNDLE DESTROY FLAG NOT SET: " + archive);
    }

    public static AvatarData CreateDefault(Gender gender) => DefaultLook.Create(gender);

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

    internal void Remove(string type)
    {
        if (Find(type) is { } part)
            Part = [.. Parts.Where(one => one != part)];
    }

    /// <summary>Shares nothing with the original.</summary>
    internal AvatarData Clone()
    {
        var copy = (AvatarData)MemberwiseClone();
        copy.Part = Part == null ? null : [.. Parts.Select(part => part.Clone())];
        return copy;
    }

    private static void ReadStoredSettings()
    {
        pControlMode = StoredSettings.GetInt("AvatarControlMode");
        if (OwnLook.Child.Length == 0)
            return;
        pDisplayYourName = StoredSettings.GetInt("DYN" + OwnLook.Child) == 1;
        pDisplayOtherName = StoredSettings.GetInt("DON" + OwnLook.Child, 1) == 1;
    }

    /// <summary>Says what can't be done while there is no own look.</summary>
    private static bool IsStarted(string wish)
    {
        if (!pInitialized)
            ZVDebug.LogError("ERROR: Avatar data not initialized, can not " + wish);
        return pInitialized;
    }
}
