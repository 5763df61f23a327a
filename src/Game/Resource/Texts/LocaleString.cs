namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A text that may be translated: a string id and the English default.</summary>
[SceneRecord]
public class LocaleString
{
    [XmlElement("Text")]
    public string _Text = "";

    /// <summary>0 for none.</summary>
    [XmlElement("ID")]
    public int _ID;

    public LocaleString() { }

    public LocaleString(string defaultText) => _Text = defaultText;

    public string GetLocalizedString() => StringTable.GetStringData(_ID, _Text);
}
