namespace Zidaz.Services;

/// <summary>A question as stored for grading: the ids of its right answers, in order.</summary>
internal sealed class StoredQuestion
{
    public string Id = "";
    public List<string> Right = [];

    /// <summary>Names of the right answers. They may repeat: the word "bell" has the letter "l" twice.</summary>
    public List<string> Names = [];
}
