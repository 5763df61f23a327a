namespace DEZidaz;

/// <summary>Which of a part's materials is wanted.</summary>
public enum AvatarMatType
{
    EYES,
    MOUTH,
    SKIN,
    RANK,
    MAIN,
}
