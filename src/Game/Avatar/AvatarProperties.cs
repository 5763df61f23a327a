namespace DEZidaz;

/// <summary>What an avatar shows as long as its user has chosen nothing.</summary>
public class AvatarProperties : Component
{
    public string _DefaultCountryURL = "";
    public string _DefaultGenderURL = "";

    /// <summary>The skin of its skinned parts.</summary>
    public Texture? _DefaultSkin;
}
