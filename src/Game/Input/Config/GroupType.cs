namespace DEZidaz;

/// <summary>Whether a list excludes or includes its entries.</summary>
public enum GroupType
{
    EXCLUDE,
    INCLUDE,
}
