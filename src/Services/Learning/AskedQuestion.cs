namespace Zidaz.Services;

/// <summary>A question as it is judged: its right answers, in order.</summary>
internal sealed class AskedQuestion
{
    public string Id = "";
    public List<string> Right = [];

    /// <summary>What those answers show: two of a word's letters may be alike.</summary>
    public List<string> Names = [];
}
