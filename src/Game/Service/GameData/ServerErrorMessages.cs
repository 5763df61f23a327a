namespace DEZidaz;

using System.Xml.Serialization;

public class ServerErrorMessages
{
    [XmlElement("Error")]
    public List<ServerErrorMessageGroupInfo>? Errors;

    /// <summary>Patterns of addresses whose failures the table ignores.</summary>
    [XmlElement("ExcludeUrl")]
    public List<string>? ExcludeUrl;
}
