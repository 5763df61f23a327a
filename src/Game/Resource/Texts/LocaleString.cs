namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Localized string: an ID in the string table, and the default text in English.</summary>
[SceneRecord]
public class LocaleString
{
    [XmlElement("Text")]
    public string _Text = "";

    /// <summary>ID in the string table; 0 for none.</summary>
    [XmlElement("ID")]
    public int _ID;

    public LocaleString() { }

    public LocaleString(string defaultText) => _Text = defaultText;

    public string GetLocalizedString() => StringTable.GetStringData(_ID, _Text);
}
