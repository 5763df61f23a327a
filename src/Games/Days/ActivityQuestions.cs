namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Questions in the order of a list, also for a single date and for the days beside it.</summary>
public class ActivityQuestions : QuestionBuilder
{
    private const int OnDate = 6;
    private const int DayBefore = 7;
    private const int DayAfter = 8;

    /// <summary>A type of the list that stands for two kinds.</summary>
    private const int BeforeOrAfter = 7;

    /// <summary>Which kind each type of the list is.</summary>
    private static readonly int[] Kinds =
    [
        None,
        OnDate,
        NthWeekday,
        DayBefore,
        DayAfter,
        Weekday,
        TwoWeekdays,
        DaysBeforeDate,
        FirstAfterDate,
    ];

    /// <summary>1 to 8: on a date, on the second Monday, the day before a date, the day after it, every Monday, every Monday and Friday, some days before or after a date, the first Monday after a date.</summary>
    [NotInScene]
    public List<int> mQuestionList { get; set; } = [];

    public override int pKinds => mQuestionList.Count;

    protected override int ChooseKind(int question) =>
        mQuestionList.ElementAtOrDefault(question) switch
        {
            BeforeOrAfter => Chance.Range(DaysBeforeDate, DaysAfterDate + 1),
            var type => Kinds.ElementAtOrDefault(type),
        };

    protected override void Build(int kind)
    {
        if (kind >= OnDate)
            AskDate(kind);
        else
            base.Build(kind);
    }

    private void AskDate(int kind)
    {
        // From the answer to the date that is said.
        var distance = kind switch
        {
            DayBefore => 1,
            DayAfter => -1,
            _ => 0,
        };
        int week;
        int day;
        int said;
        do
        {
            week = Chance.Range(0, Weeks);
            day = Chance.Range(0, Days);
            said = pMonthTemplate[week][day] + distance;
        } while (!IsFree(week, day) || said < 1 || said > mNumDaysInMonth);
        Mark(week, day);
        BuildQuestionVOQueue(kind, said - 1, None, None, day, None);
    }
}
