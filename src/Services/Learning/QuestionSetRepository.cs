namespace Zidaz.Services;

/// <summary>Stores generated question sets for grading, since a report contains only the ids of the chosen answers.</summary>
internal sealed class QuestionSetRepository(Database database)
{
    public const string Table = """
        CREATE TABLE question_sets (id TEXT PRIMARY KEY, child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, game TEXT NOT NULL, made TEXT NOT NULL, questions TEXT NOT NULL, reported INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        """;

    // How long a set is stored. Reports can be queued on a device for just as long.
    private static readonly TimeSpan Retention = TimeSpan.FromDays(90);

    public void Save(UserQuestionResponse set, long child)
    {
        database.Execute("DELETE FROM question_sets WHERE made < @0", database.Now - Retention);
        var questions = (set.Rounds ?? [])
            .SelectMany(round => round.Questions ?? [])
            .Select(question => new StoredQuestion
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
            database.Now,
            JsonRecords.Write(questions.ToList())
        );
    }

    /// <summary>Finds a question set; null if this child was never given it, or if it has expired.</summary>
    public (string Game, List<StoredQuestion> Questions, bool IsReported)? Find(string? id, long child)
    {
        var sets = database.Rows(
            row =>
                (
                    row.GetString(0),
                    (List<StoredQuestion>)JsonRecords.Read(row.GetString(1), typeof(List<StoredQuestion>))!,
                    row.GetInt32(2) != 0
                ),
            "SELECT game, questions, reported FROM question_sets WHERE id = @0 AND child = @1",
            id,
            child
        );
        return sets.Count == 0 ? null : sets[0];
    }

    /// <summary>Tells whether a child has played a game in the last months, in a lesson or for fun.</summary>
    public bool IsKnown(string game, long child) =>
        database.Value<bool>(
            "SELECT EXISTS (SELECT 1 FROM question_sets WHERE game = @0 AND child = @1 AND reported = 1)",
            game,
            child
        );

    public void MarkReported(string? id) => database.Execute("UPDATE question_sets SET reported = 1 WHERE id = @0", id);
}
