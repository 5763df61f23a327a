namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Table of server errors, with their messages and numbers of retries.</summary>
public class ServerErrorMessages
{
    [XmlElement("Error")]
    public List<ServerErrorMessageGroupInfo>? Errors;

    /// <summary>Regular expressions for addresses whose errors are ignored.</summary>
    [XmlElement("ExcludeUrl")]
    public List<string>? ExcludeUrl;
}
