namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Data for registering a child.</summary>
public class ChildRegistrationData
{
    public int? Age;
    public DateTime BirthDate;
    public string? ChildName;
    public string? Gender;

    /// <summary>User name of this device's guest, whose account is taken over.</summary>
    public string? GuestUserName;
    public bool? IsGuest;
    public string? Password;
    public bool? IsSuggestAvatarName;
    public bool? MultiplayerEnabled;
    public bool? isGenerateAvatar;
    public string? Locale;

    [XmlElement("Lock")]
    public bool? isLocked;
    public int Grade;
}
