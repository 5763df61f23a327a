namespace Zidaz.Services;

/// <summary>Things that belong together within a skill: what stands for them, which they are, and the voices that ask for them.</summary>
internal sealed record Group(string Show, IReadOnlyList<string> Members, IReadOnlyList<string> Say)
{
    /// <summary>All of a skill. A row "*condition" makes one for each word that fits.</summary>
    public static List<Group> Of(string skill, Curriculum curriculum, Vocabulary vocabulary)
    {
        var groups = new List<Group>();
        foreach (var row in curriculum.Rows("groups", "skill", skill))
        {
            foreach (var word in row["group"].StartsWith('*') ? vocabulary.Fitting(row["group"][1..]) : [""])
            {
                string Cell(string column) => row[column].Replace("{}", word);
                var show = Cell("show");
                groups.Add(
                    new Group(
                        show,
                        [.. vocabulary.Things(Cell("members")).Distinct().Where(thing => thing != show)],
                        Cell("say").Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    )
                );
            }
        }
        return groups;
    }
}
