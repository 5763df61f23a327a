namespace Zidaz.Services;

/// <summary>A child's profile, as stored in the database.</summary>
internal sealed record Child(
    long Id,
    long FamilyId,
    string Guid,
    string Name,
    string? FirstName,
    string? LastName,
    DateTime? BirthDate,
    Gender Gender,
    int? GivenAge,
    DateTime Created,
    Grade? Grade
)
{
    /// <summary>Age on a date in whole years; null if neither the birthday nor the age is known.</summary>
    public int? AgeOn(DateTime date) =>
        BirthDate is { } birth
            ? date.Year - birth.Year - (birth.AddYears(date.Year - birth.Year) > date ? 1 : 0)
            : GivenAge;
}
