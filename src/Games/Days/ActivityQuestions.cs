namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Question generator that follows a list, with additional kinds for a single date and the days next to it.</summary>
public class ActivityQuestions : QuestionBuilder
{
    private const int OnDate = 6;
    private const int DayBefore = 7;
    private const int DayAfter = 8;

    /// <summary>A number of the list that stands for two kinds, one of which is chosen at random.</summary>
    private const int BeforeOrAfter = 7;

    /// <summary>Maps the numbers of the list to kinds of questions.</summary>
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

    /// <summary>
    /// Questions to ask, in order: 1 for a date, 2 for the second Monday, 3 for the day before a date, 4 for the day after it, 5 for every
    /// Monday, 6 for every Monday and Friday, 7 for some days before or after a date, 8 for the first Monday after a date.
    /// </summary>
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
        // Days from the answer to the date that the question names.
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
