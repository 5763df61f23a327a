namespace DEZidaz.Content;

/// <summary>Kinds of sound asset.</summary>
public enum AssetSubType
{
    SFX,
    Vo,
    Song,
    Poem,
    Music,
}
