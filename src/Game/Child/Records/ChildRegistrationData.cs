namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A new child.</summary>
public class ChildRegistrationData
{
    public int? Age;
    public DateTime BirthDate;
    public string? ChildName;
    public string? Gender;

    /// <summary>The device's guest, whose account is taken over.</summary>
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
