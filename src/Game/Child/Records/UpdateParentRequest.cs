namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request to change the name or the password of a parent's account.</summary>
[XmlRoot("UPD")]
public class UpdateParentRequest
{
    [XmlElement("UN")]
    public string? UserName;

    [XmlElement("NUN")]
    public string? NewUserName;

    [XmlElement("CP")]
    public string? CurrentPassword;

    [XmlElement("NP")]
    public string? NewPassword;

    [XmlElement("FN")]
    public string? FirstName;

    [XmlElement("LN")]
    public string? LastName;
    public string? Gender;
    public string? Locale;

    [XmlElement("UI")]
    public string? UserId;
}
