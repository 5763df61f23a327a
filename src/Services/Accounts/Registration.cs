namespace Zidaz.Services;

using System.Net.Mail;

/// <summary>What may be registered, and why not.</summary>
internal static class Registration
{
    public const int LongestName = 30;

    public static MembershipUserStatus? Refuse(ParentRegistrationData data)
    {
        if (!IsAddress(data.Email?.Trim() ?? ""))
            return MembershipUserStatus.InvalidEmail;
        if (!Passwords.HasGoodLength(data.Password ?? ""))
            return MembershipUserStatus.PasswordLengthMismatch;
        if (data.UserPolicy is not { TermsAndConditions: true, PrivacyPolicy: true })
            return MembershipUserStatus.UserPolicyNotAccepted;
        return null;
    }

    /// <summary>Without a name or anything else beside it.</summary>
    public static bool IsAddress(string text) =>
        MailAddress.TryCreate(text, out var address) && address.Address == text;

    /// <summary>A child that has played already may leave out when it was born.</summary>
    public static MembershipUserStatus? Refuse(ChildRegistrationData child, bool hasPlayed)
    {
        if (string.IsNullOrWhiteSpace(child.ChildName) || child.ChildName.Length > LongestName)
            return MembershipUserStatus.InvalidChildUserName;
        var isBorn = child.BirthDate.Year > 1900 && child.BirthDate <= DateTime.UtcNow.AddDays(1);
        if (isBorn || child.BirthDate.Year <= 1 && (hasPlayed || AgeOf(child) != null))
            return null;
        return MembershipUserStatus.InvalidDOB;
    }

    /// <summary>The school year that was chosen for the child.</summary>
    public static Grade GradeOf(ChildRegistrationData child) =>
        (Grade)Math.Clamp(child.Grade, (int)Grade.Preschool, (int)Grade.Second);

    /// <summary>Null for one that nobody has.</summary>
    public static int? AgeOf(ChildRegistrationData child) => child.Age is > 0 and < 120 ? child.Age : null;

    /// <summary>"Mia2", "Mia3" … as far as they are free.</summary>
    public static SuggestionResult Suggest(string name, ICollection<string> taken) =>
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
