namespace Zidaz.Services;

/// <summary>A generated question, made of things and voice clips, before it is converted into a game's records.</summary>
internal sealed record GeneratedQuestion
{
    /// <summary>Voice clips that ask the question.</summary>
    public IReadOnlyList<string> Say { get; init; } = [];

    /// <summary>Thing that is shown beside the answers.</summary>
    public string Show { get; init; } = "";

    /// <summary>Things that are shown with it, where it stands for a whole group: one ball alone would ask for balls, not for toys.</summary>
    public IReadOnlyList<string> Like { get; init; } = [];

    /// <summary>Sequence that the child completes; null is a gap.</summary>
    public IReadOnlyList<string?> Items { get; init; } = [];
    public IReadOnlyList<string> Right { get; init; } = [];
    public IReadOnlyList<string> Wrong { get; init; } = [];

    /// <summary>True if the sequence ends with a full stop or the like.</summary>
    public bool IsSentence => Items.Concat(Right).Any(item => item?.Length > 2 && item[^1] is '.' or '?' or '!');

    /// <summary>True if the child has to read the written answers, which are therefore named only after the choice.</summary>
    public bool IsReading { get; init; }

    /// <summary>Expected number in a question about a chart: a count, or a row.</summary>
    public string Value { get; init; } = "";
}
