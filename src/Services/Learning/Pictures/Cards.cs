namespace Zidaz.Services;

/// <summary>The names of cards: "dots:3" is the kind "dots" with the value "3".</summary>
internal static class Cards
{
    public static (string Kind, string Value) Split(string thing) =>
        thing.IndexOf(':') is > 0 and var colon ? (thing[..colon], thing[(colon + 1)..]) : ("", thing);
}
