namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>The named values of a message.</summary>
public partial class TaggedMessageHelper(MessageInfo inMessage)
{
    public MessageInfo Message => inMessage;

    public Dictionary<string, string> MemberMessage { get; } = Match(inMessage.MemberMessage);

    public string pSubType => MemberMessage.GetValueOrDefault("SubType", "");

    /// <summary>Of a name that comes twice the last value counts.</summary>
    public static Dictionary<string, string> Match(string? inText)
    {
        var values = new Dictionary<string, string>();
        foreach (Match pair in Pair().Matches(inText ?? "")) values[pair.Groups[1].Value] = pair.Groups[2].Value;
        return values;
    }

    [GeneratedRegex(@"\[\[(.*?)\]\]=\[\[(.*?)\]\]")]
    private static partial Regex Pair();
}
