namespace DEZidaz;

/// <summary>What the grown-up has agreed to.</summary>
public class UserPolicy
{
    public bool? TermsAndConditions;
    public bool? PrivacyPolicy;
}
