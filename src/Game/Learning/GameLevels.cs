namespace DEZidaz;

/// <summary>
/// Difficulty settings by grade, for games that don't take their questions from the curriculum. Read from content/levels.tsv.
/// </summary>
public static class GameLevels
{
    private const string Grades = "PK12";

    /// <summary>Returns a setting for the current grade or the nearest one below it; an empty string if there is none.</summary>
    public static string Get(string game, string setting)
    {
        var grade = (int)ProductSettingsZVQ.pGrade;
        var rows =
            from row in Library.Load<TextAsset>("levels")!.Text.Split('\n')
            let cells = row.TrimEnd().Split('\t')
            where
                cells.Length == 4
                && cells[0] == game
                && cells[2] == setting
                && Grades.IndexOf(cells[1], StringComparison.Ordinal) <= grade
            orderby Grades.IndexOf(cells[1], StringComparison.Ordinal)
            select cells[3];
        return rows.LastOrDefault("");
    }
}
