namespace DEZidaz;

/// <summary>Describes lands without a curriculum: their stones, and the games of each.</summary>
public class Maps : SettingsAsset
{
    public List<MapData> _Maps;
}
