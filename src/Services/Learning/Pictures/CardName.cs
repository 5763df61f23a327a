namespace Zidaz.Services;

/// <summary>Parses the names of cards: "dots:3" has the type "dots" and the value "3".</summary>
internal static class CardName
{
    public static (string Kind, string Value) Split(string thing) =>
        thing.IndexOf(':') is > 0 and var colon ? (thing[..colon], thing[(colon + 1)..]) : ("", thing);
}
