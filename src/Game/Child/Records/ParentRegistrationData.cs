/*
 * Collects the account details of a parent and a list of children for one registration. Nullable
 * fields can stay unset, whereas BirthDate and ReceivesEmail hold a value in every case.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Data for registering a parent with children.</summary>
public class ParentRegistrationData
{
    public string? Email;
    public string? FirstName;
    public string? LastName;
    public string? Password;
    public string? Locale;
    public DateTime BirthDate;
    public bool ReceivesEmail;

    /// <summary>
    /// Each child becomes a ChildList element of its own, with no element around the list.
    /// </summary>
    [XmlElement("ChildList")]
    public List<ChildRegistrationData>? ChildList;
    public Guid? FromApiKey;
    public Guid? ToApiKey;
    public Guid? ApiToken;
    public bool? HasAcquisitionSource;
    public long? FaceBookUserId;
    public string? FacebookAccessToken;
    public int? FavouriteTeamID;
    public Guid? GroupID;
    public bool? SendActivationEmail;
    public bool? AutoActivate;
    public bool? SendWelcomeEmail;
    public bool? IsAnonymous;
    public bool? RequiredLogin;
    public bool? LinkUserToFaceBook;
    public string? ClientIP;
    public ExternalAuthProvider? ExternalAuthProvider;
    public string? ExternalUserID;
    public string? ExternalAuthData;
    public UserPolicy? UserPolicy;
    /// <summary>
    /// Serialized as its number, so Optin is written as 1.
    /// </summary>
    public EmailNotification? EmailNotification;
}
