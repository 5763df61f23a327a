namespace DEZidaz;

/// <summary>All names that stand between the records, the model and its content; comes with the program as "AvatarSettings".</summary>
public class AvatarSettings : SettingsAsset
{
    private static AvatarSettings? mInstance;

    /// <summary>The child of a figure that canned animations are sent to.</summary>
    public string _AvatarName = "Avatar";
    public string _SpriteName = "Sprite";
    public string _MainRootName = "Main_Root";
    public BoneSettings _BoneSettings = new();
    public TextureSettings _TextureSettings = new();
    public ShaderSettings _ShaderSettings = new();
    public AvatarPartSettings _AvatarPartSettings = new();
    public GeneralSettings _GeneralSettings = new();
    public DefaultSettings _MaleSettings = new();
    public DefaultSettings _FemaleSettings = new();
    public CustomAvatarSettings _CustomAvatarSettings = new();
    public List<AvatarColorDetailTextureMap> _AvatarColorDetailTextureMap = [];

    /// <summary>New children begin with one of each.</summary>
    public List<FirstLook> _FirstLooks = [];
    public List<Complexion> _Complexions = [];

    static AvatarSettings() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static AvatarSettings pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Library.Load<AvatarSettings>("AvatarSettings").OrNull() ?? new AvatarSettings();
            return mInstance;
        }
    }
}
