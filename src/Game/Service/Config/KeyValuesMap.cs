/*
 * Assigns a list of values to a key, for GameConfig's cache.
 */
namespace DEZidaz;

[SceneRecord]
public class KeyValuesMap
{
    public string _Key = "";
    public List<string> _Values = [];
}
