namespace DEZidaz;

/// <summary>Implemented by the sources of the default look, one for each gender.</summary>
public interface AvatarIDefault
{
    DefaultSettings pSettings { get; }
}
