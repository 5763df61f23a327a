namespace DEZidaz;

/// <summary>Where the look of a new child comes from.</summary>
public interface AvatarIDefault
{
    DefaultSettings pSettings { get; }
}
