namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A message that waits for a user. Its texts may hold values with names: "[[Line1]]=[[Well done!]]&amp;&amp;…".</summary>
[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class MessageInfo
{
    public int? UserMessageQueueID;
    public string? FromUserID;
    public int? MessageID;

    /// <summary>A <see cref="MessageInfoType"/>.</summary>
    public int? MessageTypeID;
    public string? MessageTypeName;
    public string? MemberMessage;
    public string? MemberImageUrl;
    public string? MemberLinkUrl;
    public string? MemberAudioUrl;
    public string? Data;

    [XmlIgnore]
    public DateTime CreateDate;

    /// <summary>It came for the parent.</summary>
    [XmlIgnore]
    public bool ParentMessage;
}
