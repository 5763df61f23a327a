/*
 * Pairs a key with a text, which ProductSettings.GetCustomKeyValue finds by exact match.
 */
namespace DEZidaz;

[SceneRecord]
public class KeyDataPair
{
    public string _Key = "";
    public string _Value = "";
}
