namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Group of server errors that are handled alike.</summary>
public class ServerErrorMessageGroupInfo
{
    [XmlElement("ErrorText")]
    public List<string>? ErrorTexts;
    public LocaleString? ErrorMessageText;
    public int ErrorMessageID;

    /// <summary>Number of retries; null for none.</summary>
    public int? MaxRetries;
}
