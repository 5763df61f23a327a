/*
 * Extends the common login data with fields that are all nullable, so that a login can leave out
 * what doesn't apply to it.
 */
namespace DEZidaz;

/// <summary>Data for the login of a parent.</summary>
public class ParentLoginData : LoginData
{
    public Guid? ChildUserID;
    public long? FaceBookUserId;
    public string? FacebookAccessToken;
    public int? LoginDuration;
    public string? LoginHash;
    public string? ClientIP;
    public ExternalAuthProvider? ExternalAuthProvider;
    public string? ExternalUserID;
    public string? ExternalAuthData;
    public UserPolicy? UserPolicy;
}
