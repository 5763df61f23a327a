namespace DEZidaz.Store;

/// <summary>Texts and voice-overs of a store, by id.</summary>
[SceneRecord]
public class StoreText
{
    private static StoreText? mStoreText;

    public List<LocaleText> _Texts = [];
    public List<PointTypeLockText> _PointTypeLockText = [];

    static StoreText() => Stage.Resetting += () => mStoreText = null;

    public static LocaleText? GetLocaleTextByID(string inID) => mStoreText?._Texts.Find(text => text._ID == inID);

    public static string GetTextByID(string inID) => GetLocaleTextByID(inID)?._Text.GetLocalizedString() ?? "";

    public static SoundClip? GetClipByID(string inID) => GetLocaleTextByID(inID)?._Clip;

    public static PointTypeLockText? GetLockedPointTypeLocaleText(int inPointType) =>
        mStoreText?._PointTypeLockText.Find(text => text._PointTypeID == inPointType);

    public static string GetTextFromPointType(int inPointType) =>
        GetLockedPointTypeLocaleText(inPointType)?._LockText.GetLocalizedString() ?? "";

    public static SoundClip? GetClipFromPointType(int inPointType) => GetLockedPointTypeLocaleText(inPointType)?._Clip;

    /// <summary>Makes this the table that all lookups use.</summary>
    public void Install() => mStoreText = this;

    /// <summary>Text with its voice-over.</summary>
    [SceneRecord]
    public class LocaleText
    {
        public string _ID = "";
        public LocaleString _Text = new("");
        public SoundClip? _Clip;
    }

    /// <summary>Text for items that are locked until the child has enough points of a type.</summary>
    [SceneRecord]
    public class PointTypeLockText
    {
        public int _PointTypeID;
        public LocaleString _LockText = new("");
        public SoundClip? _Clip;
    }
}
