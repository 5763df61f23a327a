namespace Zidaz.Services;

/// <summary>Things that belong together within a skill: what represents them, the members, and the voice clips that ask for them.</summary>
/// <param name="Traps">Results of a story problem if a child adds where it should take away, or the other way round.</param>
internal sealed record ThingGroup(
    string Show,
    IReadOnlyList<string> Members,
    IReadOnlyList<string> Say,
    IReadOnlyList<string> Traps
)
{
    /// <summary>The word that a child has to find in writing, if the group has no other member; else null.</summary>
    public string? Word => Members is [['=', .. var word]] && (Show.Length == 0 || Show == word) ? word : null;

    /// <summary>True if it's asked for as things with a sound. A letter isn't a thing, so it has a question of its own.</summary>
    public bool IsBySound => Say is ["ask-begins" or "ask-has", ..];

    /// <summary>True if it's asked for by what its members have in common: "Find the toys."</summary>
    public bool IsByKind => Say is [var ask] && ask.StartsWith("find-", StringComparison.Ordinal);

    /// <summary>The members that are right answers to that question.</summary>
    public IReadOnlyList<string> Things =>
        IsBySound ? [.. Members.Where(thing => !Vocabulary.IsWritten(thing))] : Members;

    /// <summary>Returns all groups of a skill. A table row "*condition" makes one for each matching word.</summary>
    public static List<ThingGroup> Of(string skill, Curriculum curriculum, Vocabulary vocabulary)
    {
        var groups = new List<ThingGroup>();
        foreach (var row in curriculum.Rows("groups", "skill", skill))
        {
            foreach (var word in row["group"].StartsWith('*') ? vocabulary.WordsMatching(row["group"][1..]) : [""])
            {
                string Cell(string column) => row[column].Replace("{}", word);
                var show = Cell("show");
                groups.Add(
                    new ThingGroup(
                        show,
                        [.. vocabulary.ThingsIn(Cell("members")).Distinct().Where(thing => thing != show)],
                        [.. vocabulary.VoicesIn(Cell("say"))],
                        [.. vocabulary.ThingsIn(Cell("traps"))]
                    )
                );
            }
        }
        return groups;
    }
}
