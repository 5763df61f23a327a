namespace Zidaz.Services;

/// <summary>Which lessons a child has been through, and which it masters.</summary>
public sealed partial class ContentService
{
    private const string LessonTable = """
        CREATE TABLE IF NOT EXISTS lessons (child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, activity INTEGER NOT NULL, lesson INTEGER NOT NULL,
            skill TEXT, level INTEGER, part INTEGER, questions INTEGER, status INTEGER, mastered INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (child, activity, lesson)) WITHOUT ROWID;
        """;

    [Call]
    public object GetLessonMastery(Call call) =>
        new MasteryData
        {
            Lesson =
            [
                .. Database.Rows(
                    row => new MasteryDataLesson { ActivityId = row.GetInt32(0), LessonId = row.GetInt32(1) },
                    "SELECT activity, lesson FROM lessons WHERE child = @0 AND mastered = 1",
                    call.ChildId
                ),
            ],
        };

    [Call(Signs = "contentXML")]
    public object SetLessonMastery(Call call)
    {
        foreach (var lesson in call.Record<MasteryData>("contentXML").Lesson ?? [])
            Database.Execute(
                "INSERT INTO lessons (child, activity, lesson, mastered) VALUES (@0, @1, @2, 1) ON CONFLICT DO UPDATE SET mastered = 1",
                call.ChildId,
                lesson.ActivityId,
                lesson.LessonId
            );
        return true;
    }

    [Call(Signs = "contentXML")]
    public object SetLessonStatus(Call call)
    {
        foreach (var lesson in call.Record<LessonData>("contentXML").Lesson ?? [])
        {
            Database.Execute(
                """
                INSERT INTO lessons (child, activity, lesson, skill, level, part, questions, status) VALUES (@0, @1, @2, @3, @4, @5, @6, @7)
                ON CONFLICT DO UPDATE SET skill = excluded.skill, level = excluded.level, part = excluded.part, questions = excluded.questions, status = excluded.status
                """,
                call.ChildId,
                lesson.ActivityId,
                lesson.LessonId,
                lesson.SkillAddress,
                lesson.Level,
                lesson.SubLevelId,
                lesson.NumQuestions,
                lesson.Status
            );
        }
        return true;
    }

    /// <summary>Answers only for children of the same family.</summary>
    [Call]
    public object? GetDisplayNameByUserID(Call call) =>
        Database.Value<string>(
            "SELECT p.name FROM players p JOIN children c ON c.id = p.child WHERE c.family = @0 AND c.guid = @1",
            call.FamilyId,
            call["GetValidatedUserID"].ToLowerInvariant()
        );
}
