namespace DEZidaz;

/// <summary>Loading texts for one scene.</summary>
[SceneRecord]
public class TextData
{
    public string _SceneName = "";
    public List<LocaleString> _Texts = [];
}
