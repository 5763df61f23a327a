namespace DEZidaz;

/// <summary>Kinds of material that a part can have.</summary>
public enum AvatarMatType
{
    EYES,
    MOUTH,
    SKIN,
    RANK,
    MAIN,
}
