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
    /// <summary>In whole years; null if neither the birthday nor the age is known.</summary>
    public int? Age =>
        BirthDate is { } birth
            ? DateTime.UtcNow.Year
                - birth.Year
                - (birth.AddYears(DateTime.UtcNow.Year - birth.Year) > DateTime.UtcNow ? 1 : 0)
            : GivenAge;
}
