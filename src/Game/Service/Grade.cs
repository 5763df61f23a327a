namespace DEZidaz;

/// <summary>School year for which an edition is made.</summary>
public enum Grade
{
    Preschool,
    Kindergarten,
    First,
    Second,
}
