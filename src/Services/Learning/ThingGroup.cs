namespace Zidaz.Services;

/// <summary>Things that belong together within a skill: what represents them, the members, and the voice clips that ask for them.</summary>
internal sealed record ThingGroup(string Show, IReadOnlyList<string> Members, IReadOnlyList<string> Say)
{
    /// <summary>The word that a child has to find in writing, if the group has no other member; else null.</summary>
    public string? Word => Members is [['=', .. var word]] && (Show.Length == 0 || Show == word) ? word : null;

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
                        [.. vocabulary.VoicesIn(Cell("say"))]
                    )
                );
            }
        }
        return groups;
    }
}
