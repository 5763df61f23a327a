/*
 * Picks the source of default settings: Female gets the female one, and other values, Unknown
 * included, the male one.
 */
namespace DEZidaz;

/// <summary>Selects the default look settings by gender.</summary>
public static class AvatarDefault
{
    public const Gender DEFAULT_GENDER = Gender.Female;

    public static AvatarIDefault GetDefaultParts() => GetDefaultParts(DEFAULT_GENDER);

    public static AvatarIDefault GetDefaultParts(Gender gender) =>
        gender == Gender.Female ? new AvatarFemaleDefault() : new AvatarMaleDefault();
}
