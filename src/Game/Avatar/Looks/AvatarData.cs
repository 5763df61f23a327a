namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// Look of a figure: gender, name, and the parts that dress it. The static members manage the look of the child's own avatar, which
/// <see cref="OwnLook"/> loads from the server and saves there.
/// </summary>
public partial class AvatarData
{
    public const string VERSION_PART_TYPE = "Version";

    /// <summary>Value of an empty slot, which leaves the figure unchanged.</summary>
    public const string INVALID_DATA = "__EMPTY__";
    public const string DATA_LOCATION = "RS_DATA";
    public const string DATA_LOCATION_PREFIX = DATA_LOCATION + "/";

    /// <summary>Type of the relationship between an outfit and its members.</summary>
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

    /// <summary>Skin texture of the figure that wore this look last.</summary>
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

    /// <summary>Default look, from which missing parts of a record are taken; shared, so it must not be changed.</summary>
    public static AvatarData pDefault
    {
        get => field ??= CreateDefault(Gender.Unknown);
        private set;
    }

    /// <summary>The child's own avatar. Never null, but dressed only once its look is ready.</summary>
    public static InstanceInfo pInstanceInfo { get; private set; } = new();

    /// <summary>True once the child's own look has been requested.</summary>
    public static bool pInitialized { get; set; }

    /// <summary>Record of the child's own look, or null until it is loaded. Reading it starts the load.</summary>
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

    /// <summary>True while a change of the look hasn't reached the server yet.</summary>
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

    /// <summary>Loads the child's own look from the server, unless that has already started.</summary>
    public static void Init()
    {
        if (pInitialized)
            return;
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Fetch();
    }

    /// <summary>Starts with the look that came with the profile, unless a newer one has been sent from here.</summary>
    public static void Init(AvatarData inData, string inCountryURL, string inMoodURL)
    {
        if (OwnLook.IsNewest)
            return;
        Reset();
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Take(inData);
    }

    /// <summary>Incremented whenever the child's own look is saved, so that copies of it can follow.</summary>
    internal static int pChanges { get; private set; }

    /// <summary>Saves the child's own look on the server: at once if it is ready, otherwise as soon as it is.</summary>
    public static void Save()
    {
        pChanges++;
        OwnLook.Save();
    }

    /// <summary>Clears the look of the last child, so that the next one starts with its own.</summary>
    public static void Reset()
    {
        pInstanceInfo.Forget();
        pInitialized = false;
        OwnLook.Forget();
    }

    /// <summary>Replaces the child's own record with one without parts.</summary>
    public static void Clear() => pInstanceInfo.mInstance = new AvatarData(VERSION, Vector3.One);

    public static Gender GetGender() => pInstanceInfo.mInstance?.GenderType ?? Gender.Female;

    /// <summary>Returns one of the colors of the child's avatar, which belong to the head's part; white if that is missing.</summary>
    public static Color GetColor(int index) =>
        pInstanceInfo.FindPart(pPartSettings.AVATAR_PART_HEAD)?.Offsets is { } colors
        && index >= 0
        && index < colors.Length
            ? CustomAvatarState.ColorFromOffset(colors[index])
            : Color.White;

    /// <summary>
    /// Creates another figure that looks like the child's avatar, but can't walk. Its <see cref="InstanceInfo.LoadBundlesAndUpdateAvatar"/>
    /// dresses it. Returns null until the own look is loaded.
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

    /// <summary>Dresses another model with the child's own look, or with some parts of it, without loading anything.</summary>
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

    /// <summary>Sets whether the archives of the child's own look survive scene changes.</summary>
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

    /// <summary>Adds to a record the part types that it lacks from another one.</summary>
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

    /// <summary>Returns a record with only the given part types, or with all others. The parts are shared with the source.</summary>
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

    /// <summary>Adds the assets that must be loaded before the record can be worn.</summary>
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

    /// <summary>Converts an item's "folder/bundle/asset" to the "bundle/asset" of a record; empty for anything else.</summary>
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

    /// <summary>Returns a deep copy.</summary>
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

    /// <summary>Returns whether the child's own look has been requested, and logs an error if not.</summary>
    private static bool IsStarted(string wish)
    {
        if (!pInitialized)
            ZVDebug.LogError("ERROR: Avatar data not initialized, can not " + wish);
        return pInitialized;
    }
}
