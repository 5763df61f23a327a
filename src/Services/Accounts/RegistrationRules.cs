namespace Zidaz.Services;

using System.Net.Mail;

/// <summary>Validation rules for registering parents and children.</summary>
internal static class RegistrationRules
{
    public const int MaxNameLength = 30;

    public static MembershipUserStatus? Validate(ParentRegistrationData data)
    {
        if (!IsEmailAddress(data.Email?.Trim() ?? ""))
            return MembershipUserStatus.InvalidEmail;
        if (!PasswordHasher.IsValidLength(data.Password ?? ""))
            return MembershipUserStatus.PasswordLengthMismatch;
        if (data.UserPolicy is not { TermsAndConditions: true, PrivacyPolicy: true })
            return MembershipUserStatus.UserPolicyNotAccepted;
        return null;
    }

    /// <summary>True for a plain email address, without a display name.</summary>
    public static bool IsEmailAddress(string text) =>
        MailAddress.TryCreate(text, out var address) && address.Address == text;

    /// <summary>Returns why a child can't be registered, or null. With an age, or for a former guest, the birthday is optional.</summary>
    public static MembershipUserStatus? Validate(ChildRegistrationData child, bool hasPlayed, DateTime now)
    {
        if (string.IsNullOrWhiteSpace(child.ChildName) || child.ChildName.Length > MaxNameLength)
            return MembershipUserStatus.InvalidChildUserName;
        var isBorn = child.BirthDate.Year > 1900 && child.BirthDate <= now.AddDays(1);
        if (isBorn || child.BirthDate.Year <= 1 && (hasPlayed || AgeOf(child) != null))
            return null;
        return MembershipUserStatus.InvalidDOB;
    }

    /// <summary>School year chosen for the child, limited to those that the game has.</summary>
    public static Grade GradeOf(ChildRegistrationData child) =>
        (Grade)Math.Clamp(child.Grade, (int)Grade.Preschool, (int)Grade.Second);

    /// <summary>Returns the age that was entered, or null if it is missing or implausible.</summary>
    public static int? AgeOf(ChildRegistrationData child) => child.Age is > 0 and < 120 ? child.Age : null;

    /// <summary>Suggests up to three names that are still free: "Mia2", "Mia3" …</summary>
    public static SuggestionResult SuggestNames(string name, ICollection<string> taken) =>
        new()
        {
            Suggestion =
            [
                .. Enumerable
                    .Range(2, 20)
                    .Select(number => name + number)
                    .Where(other => !taken.Contains(other, StringComparer.OrdinalIgnoreCase))
                    .Take(3),
            ],
        };
}
