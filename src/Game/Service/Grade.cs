namespace DEZidaz;

/// <summary>The school year that an edition is made for.</summary>
public enum Grade
{
    Preschool,
    Kindergarten,
    First,
    Second,
}
