namespace Zidaz.Services;

/// <summary>The sets that were dealt, so that a report can be judged: it says only which answers were chosen.</summary>
internal sealed class QuestionSets(Database database)
{
    public const string Table = """
        CREATE TABLE question_sets (id TEXT PRIMARY KEY, child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, game TEXT NOT NULL, made TEXT NOT NULL, questions TEXT NOT NULL, reported INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        """;

    // A report can wait on the device for as long.
    private static readonly TimeSpan Kept = TimeSpan.FromDays(90);

    public void Keep(UserQuestionResponse set, long child)
    {
        database.Execute("DELETE FROM question_sets WHERE made < @0", (DateTime.UtcNow - Kept).ToString("O"));
        var questions = (set.Rounds ?? [])
            .SelectMany(round => round.Questions ?? [])
            .Select(question => new AskedQuestion
            {
                Id = question.Id!,
                Right =
                [
                    .. (question.Answers ?? []).Where(answer => answer.IsCorrectAnswer).Select(answer => answer.Id!),
                ],
                Names =
                [
                    .. (question.Answers ?? [])
                        .Where(answer => answer.IsCorrectAnswer)
                        .Select(answer => answer.Name ?? ""),
                ],
            });
        database.Execute(
            "INSERT INTO question_sets (id, child, game, made, questions) VALUES (@0, @1, @2, @3, @4)",
            set.SetID,
            child,
            set.GameSetup!.ProductMapId,
            Sessions.Now,
            JsonRecords.Write(questions.ToList())
        );
    }

    /// <summary>Null for a set that this child was never given, or that is forgotten.</summary>
    public (string Game, List<AskedQuestion> Questions, bool IsReported)? Find(string? id, long child)
    {
        var sets = database.Rows(
            row =>
                (
                    row.GetString(0),
                    (List<AskedQuestion>)JsonRecords.Read(row.GetString(1), typeof(List<AskedQuestion>))!,
                    row.GetInt32(2) != 0
                ),
            "SELECT game, questions, reported FROM question_sets WHERE id = @0 AND child = @1",
            id,
            child
        );
        return sets.Count == 0 ? null : sets[0];
    }

    public void MarkReported(string? id) => database.Execute("UPDATE question_sets SET reported = 1 WHERE id = @0", id);
}
