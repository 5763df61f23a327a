namespace DEZidaz;

/// <summary>What is shown while one scene loads.</summary>
[SceneRecord]
public class TextData
{
    public string _SceneName = "";
    public List<LocaleString> _Texts = [];
}
