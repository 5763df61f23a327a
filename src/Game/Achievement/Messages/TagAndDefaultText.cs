namespace DEZidaz;

/// <summary>What a message says in place of a tag that it couldn't fill.</summary>
[SceneRecord]
public class TagAndDefaultText
{
    public string _Tag = "";
    public LocaleString _DefaultText = new("");

    public TagAndDefaultText() { }

    public TagAndDefaultText(string tag, LocaleString defaultText)
    {
        _Tag = tag;
        _DefaultText = defaultText;
    }
}
