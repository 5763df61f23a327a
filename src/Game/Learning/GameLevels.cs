namespace DEZidaz;

/// <summary>How hard a game without questions of the curriculum is in each grade: content/levels.tsv.</summary>
public static class GameLevels
{
    private const string Grades = "PK12";

    /// <summary>As it is written for this grade, else for the nearest one below, else for the lowest there is; empty if nobody has written it.</summary>
    public static string Get(string game, string setting)
    {
        var child = (int)ProductSettingsZVQ.pGrade;
        var rows = from row in Library.Load<TextAsset>("levels")!.Text.Split('\n')
                   let cells = row.TrimEnd().Split('\t')
                   where cells.Length == 4 && cells[0] == game && cells[2] == setting
                   let grade = Grades.IndexOf(cells[1], StringComparison.Ordinal)
                   orderby grade <= child ? child - grade : grade + Grades.Length
                   select cells[3];
        return rows.FirstOrDefault("");
    }
}
