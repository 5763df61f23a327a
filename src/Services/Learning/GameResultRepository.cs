namespace Zidaz.Services;

/// <summary>Repository of each child's results in each game, over all plays.</summary>
internal sealed class GameResultRepository(Database database)
{
    public const string Table = """
        CREATE TABLE game_results (child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, game TEXT NOT NULL, status INTEGER NOT NULL, percent REAL NOT NULL, right INTEGER NOT NULL, wrong INTEGER NOT NULL,
            questions INTEGER NOT NULL, seconds INTEGER NOT NULL, plays INTEGER NOT NULL, played TEXT NOT NULL, PRIMARY KEY (child, game)) WITHOUT ROWID;
        """;

    public Dictionary<string, UserGameDetail> Of(long child) =>
        database
            .Rows(
                row => new UserGameDetail
                {
                    Game = row.GetString(0),
                    Status = (Content.Status)row.GetInt32(1),
                    PassPercentage = row.GetDouble(2),
                    CorrectAnswers = row.GetInt32(3),
                    InCorrectAnswers = row.GetInt32(4),
                    TotalQuestions = row.GetInt32(5),
                    TotalTime = row.GetInt32(6),
                    GeneratedDate = Sessions.ParseTime(row.GetString(7)),
                },
                "SELECT game, status, percent, right, wrong, questions, seconds, played FROM game_results WHERE child = @0",
                child
            )
            .ToDictionary(detail => detail.Game!);

    /// <summary>
    /// Adds the result of one play. Answers and time are added up; the best status and percentage are kept. The percentage is 0 as long as
    /// there are no answers to judge.
    /// </summary>
    public void Add(long child, string game, bool isDone, int right, int wrong, int questions, int seconds)
    {
        var percent = isDone ? 100.0 * right / Math.Max(right + wrong, 1) : 0;
        database.Execute(
            """
            INSERT INTO game_results (child, game, status, percent, right, wrong, questions, seconds, plays, played) VALUES (@0, @1, @2, @3, @4, @5, @6, @7, 1, @8)
            ON CONFLICT DO UPDATE SET status = MAX(status, excluded.status), percent = MAX(percent, excluded.percent), right = right + excluded.right, wrong = wrong + excluded.wrong,
                questions = questions + excluded.questions, seconds = seconds + excluded.seconds, plays = plays + 1, played = excluded.played
            """,
            child,
            game,
            (int)(isDone ? Content.Status.Completed : Content.Status.InProgress),
            percent,
            right,
            wrong,
            questions,
            seconds,
            database.Now
        );
    }
}
