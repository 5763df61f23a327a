namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Message that is waiting for a user. Its texts can contain named values: "[[Line1]]=[[Well done!]]&amp;&amp;…".</summary>
[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class MessageInfo
{
    public int? UserMessageQueueID;
    public string? FromUserID;
    public int? MessageID;

    /// <summary>Kind of message: see <see cref="MessageInfoType"/>.</summary>
    public int? MessageTypeID;
    public string? MessageTypeName;
    public string? MemberMessage;
    public string? MemberImageUrl;
    public string? MemberLinkUrl;
    public string? MemberAudioUrl;
    public string? Data;

    [XmlIgnore]
    public DateTime CreateDate;

    /// <summary>True if the message is for the parent.</summary>
    [XmlIgnore]
    public bool ParentMessage;
}
