namespace DEZidaz;

/// <summary>Whether a list names what is left out or what is let in.</summary>
public enum GroupType
{
    EXCLUDE,
    INCLUDE,
}
