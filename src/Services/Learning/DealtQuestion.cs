namespace Zidaz.Services;

/// <summary>A question as it was dealt out of the tables, in things and the names of voices.</summary>
internal sealed record DealtQuestion
{
    public IReadOnlyList<string> Say { get; init; } = [];

    /// <summary>What is seen beside the answers.</summary>
    public string Show { get; init; } = "";

    /// <summary>A row that the child completes; null is a gap.</summary>
    public IReadOnlyList<string?> Items { get; init; } = [];
    public IReadOnlyList<string> Right { get; init; } = [];
    public IReadOnlyList<string> Wrong { get; init; } = [];

    /// <summary>What a chart wants: how many, or which row.</summary>
    public string Value { get; init; } = "";
}
