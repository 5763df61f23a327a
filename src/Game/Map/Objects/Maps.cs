namespace DEZidaz;

/// <summary>Settings that describe lands without a curriculum: their stones, and the games at each.</summary>
public class Maps : SettingsAsset
{
    public List<MapData> _Maps;
}
