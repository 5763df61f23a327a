namespace DEZidaz;

/// <summary>Documents that the adult has accepted.</summary>
public class UserPolicy
{
    public bool? TermsAndConditions;
    public bool? PrivacyPolicy;
}
