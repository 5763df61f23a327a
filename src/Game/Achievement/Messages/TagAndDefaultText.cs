namespace DEZidaz;

/// <summary>Default text for a message tag without a value.</summary>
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
