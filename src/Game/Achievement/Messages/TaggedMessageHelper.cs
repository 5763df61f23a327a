namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>Parses the tagged values of a message, which are written as [[key]]=[[value]].</summary>
public class TaggedMessageHelper(MessageInfo inMessage)
{
    public static readonly Regex MatchKeyValue = new(@"\[{2}(.*?)\]{2}=\[{2}(.*?)\]{2}(\&{2})?");
    public static readonly Regex MatchWord = new(@"\[{2}(.*?)\]{2}");

    public MessageInfo Message => inMessage;

    public Dictionary<string, string> MemberMessage { get; } = Match(inMessage.MemberMessage);

    public Dictionary<string, string> MemberImageUrl { get; } = Match(inMessage.MemberImageUrl);

    public Dictionary<string, string> MemberLinkUrl { get; } = Match(inMessage.MemberLinkUrl);

    public Dictionary<string, string> MemberAudioUrl { get; } = Match(inMessage.MemberAudioUrl);

    public string pSubType => MemberMessage.GetValueOrDefault("SubType", "");

    public int? pMessageID => inMessage.MessageID;

    /// <summary>Returns the tagged values of a text by key. If a key occurs twice, its last value counts.</summary>
    public static Dictionary<string, string> Match(string? inText)
    {
        var values = new Dictionary<string, string>();
        foreach (Match pair in MatchKeyValue.Matches(inText ?? ""))
            if (MatchWord.Matches(pair.Value) is [var key, var value])
                values[key.Groups[1].Value] = value.Groups[1].Value;
        return values;
    }
}
