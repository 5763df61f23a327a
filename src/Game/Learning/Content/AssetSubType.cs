namespace DEZidaz.Content;

/// <summary>What a sound is.</summary>
public enum AssetSubType
{
    SFX,
    Vo,
    Song,
    Poem,
    Music,
}
