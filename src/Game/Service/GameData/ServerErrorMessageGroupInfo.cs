namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Errors that are treated alike.</summary>
public class ServerErrorMessageGroupInfo
{
    [XmlElement("ErrorText")]
    public List<string>? ErrorTexts;
    public LocaleString? ErrorMessageText;
    public int ErrorMessageID;

    /// <summary>None without a value.</summary>
    public int? MaxRetries;
}
