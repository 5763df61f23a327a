namespace ZVQMiniGames.Calendar;

/// <summary>
/// Thinks up on which days of the month a sticker belongs, and says it: every Monday, two days before the fourteenth. Each kind of
/// question comes once, and no day is asked for twice.
/// </summary>
public partial class QuestionBuilder : Component
{
    /// <summary>Added to a question's number, which then stands in its cells.</summary>
    public const int StickerOffsetID = 250;

    /// <summary>What is asked, in the order of <see cref="m_QuestionType"/>.</summary>
    protected const int TwoWeekdays = 0;
    protected const int NthWeekday = 1;
    protected const int Weekday = 2;
    protected const int FirstAfterDate = 3;
    protected const int DaysBeforeDate = 4;
    protected const int DaysAfterDate = 5;

    protected const int Weeks = 6;
    protected const int Days = 7;
    private const int LastFree = 199;

    /// <summary>No date.</summary>
    protected const int None = -1;

    public SoundClip[] m_MonthVoList;
    public SoundClip[] m_DayNameVoList;

    /// <summary>"First", "second" …, for the days of the month.</summary>
    public SoundClip[] m_DayNumberVoList;
    public SoundClip[] m_OrdinalVoList;

    /// <summary>Two days and more.</summary>
    public SoundClip[] m_NumberVoList;

    /// <summary>The easier ones come first: short games ask only those.</summary>
    public QuestionType[] m_QuestionType;

    private int[] mKinds = [];
    private int mCurrentQuestion = -1;
    protected int mNumDaysInMonth;

    public List<SoundClip> pQuestionVO { get; } = [];

    /// <summary>The month's name.</summary>
    public SoundClip? pMonthVo { get; private set; }

    /// <summary>Weeks from Sunday to Saturday.</summary>
    public int[][] pMonthTemplate { get; private set; } = [];

    public int pNumStickersToPlace { get; private set; } = -1;
    public int pFirstDayOfMonth { get; private set; }

    /// <summary>What stands in the cells that answer the question.</summary>
    public int pCorrectAnswerValue => mCurrentQuestion + StickerOffsetID;

    /// <summary>So many questions can be asked.</summary>
    public virtual int pKinds => m_QuestionType.Length;

    public void SetUp(DateTime month, int questions)
    {
        mKinds = GetRandomNumberdArray(Math.Clamp(questions, 0, m_QuestionType.Length));
        mCurrentQuestion = -1;
        mNumDaysInMonth = DateTime.DaysInMonth(month.Year, month.Month);
        pMonthVo = m_MonthVoList.ElementAtOrDefault(month.Month - 1);
        pFirstDayOfMonth = (int)new DateTime(month.Year, month.Month, 1).DayOfWeek;
        CreateMonthTemplate();
    }

    /// <summary>What is to be said; after the last one that of the last.</summary>
    public List<SoundClip> NextQuestion()
    {
        mCurrentQuestion++;
        Build(ChooseKind(mCurrentQuestion));
        return pQuestionVO;
    }

    /// <summary>Below 0 after the last one.</summary>
    protected virtual int ChooseKind(int question) => question < mKinds.Length ? mKinds[question] : None;

    protected virtual void Build(int kind)
    {
        // Whole days may be used up: then one date is asked for.
        var free = Enumerable.Range(0, Days).Count(IsFree);
        switch (kind)
        {
            case NthWeekday:
            case TwoWeekdays when free < 2:
            case Weekday when free < 1:
                AskNthWeekday();
                break;
            case TwoWeekdays:
                AskTwoWeekdays();
                break;
            case Weekday:
                AskWeekday();
                break;
            case FirstAfterDate:
                AskFirstAfterDate();
                break;
            case DaysBeforeDate:
            case DaysAfterDate:
                AskNearDate(kind);
                break;
        }
    }

    /// <summary>In whose column nothing was asked yet; there must be one.</summary>
    public int GetAFreeWeekDay()
    {
        int day;
        do day = Chance.Range(0, Days);
        while (!IsFree(day));
        return day;
    }

    public static int[] GetRandomNumberdArray(int length)
    {
        int[] numbers = [.. Enumerable.Range(0, length)];
        Utilities.Shuffle(numbers);
        return numbers;
    }

    private void CreateMonthTemplate() =>
        pMonthTemplate = [
            .. Enumerable
                .Range(0, Weeks)
                .Select(week =>
                    Enumerable
                        .Range(1 - pFirstDayOfMonth + week * Days, Days)
                        .Select(date => date >= 1 && date <= mNumDaysInMonth ? date : None)
                        .ToArray()
                ),
        ];

    /// <summary>Every Monday and every Thursday.</summary>
    private void AskTwoWeekdays()
    {
        var one = GetAFreeWeekDay();
        int other;
        do other = GetAFreeWeekDay();
        while (other == one);
        MarkDays(one, other);
        BuildQuestionVOQueue(TwoWeekdays, None, None, None, Math.Min(one, other), Math.Max(one, other));
    }

    /// <summary>The second Tuesday.</summary>
    private void AskNthWeekday()
    {
        int week;
        int day;
        do
        {
            week = Chance.Range(0, 4);
            day = Chance.Range(0, Days);
        } while (!IsFree(week, day));
        var date = Mark(week, day);
        var ordinal = pMonthTemplate[0][day] == None ? week - 1 : week;
        BuildQuestionVOQueue(NthWeekday, date, ordinal, None, day, None);
    }

    /// <summary>Every Friday.</summary>
    private void AskWeekday()
    {
        var day = GetAFreeWeekDay();
        MarkDays(day);
        BuildQuestionVOQueue(Weekday, None, None, None, day, None);
    }

    /// <summary>The first Wednesday after a date of the week before.</summary>
    private void AskFirstAfterDate()
    {
        int distance;
        int week;
        int day;
        do
        {
            distance = Chance.Range(1, Days);
            week = Chance.Range(0, Weeks);
            day = Chance.Range(0, Days);
        } while (!IsFree(week, day) || !CanBeSeen(pMonthTemplate[week][day] - distance));
        var date = Mark(week, day);
        BuildQuestionVOQueue(FirstAfterDate, date - distance - 1, None, None, day, None);
    }

    /// <summary>Two or three days before a date, or after it.</summary>
    private void AskNearDate(int kind)
    {
        int distance;
        int week;
        int day;
        int reference;
        do
        {
            distance = Chance.Range(2, 4);
            week = Chance.Range(0, Weeks);
            day = Chance.Range(0, Days);
            reference = pMonthTemplate[week][day] + (kind == DaysBeforeDate ? distance : -distance);
        } while (!IsFree(week, day) || !CanBeSeen(reference));
        Mark(week, day);
        BuildQuestionVOQueue(kind, reference - 1, None, distance - 2, day, None);
    }

    /// <summary>A date of the month on which no sticker lies: children look for it.</summary>
    private bool CanBeSeen(int date) =>
        date >= 1
        && date <= mNumDaysInMonth
        && IsFree((date + pFirstDayOfMonth - 1) / Days, (date + pFirstDayOfMonth - 1) % Days);

    private bool IsFree(int day) => !pMonthTemplate.Any(week => week[day] > LastFree);

    protected bool IsFree(int week, int day) => pMonthTemplate[week][day] is > 0 and <= LastFree;

    /// <summary>Its date.</summary>
    protected int Mark(int week, int day)
    {
        var date = pMonthTemplate[week][day];
        pMonthTemplate[week][day] = pCorrectAnswerValue;
        pNumStickersToPlace = 1;
        return date;
    }

    private void MarkDays(params int[] days)
    {
        pNumStickersToPlace = 0;
        foreach (var week in pMonthTemplate)
        foreach (var day in days)
        {
            if (week[day] == None)
                continue;
            week[day] = pCorrectAnswerValue;
            pNumStickersToPlace++;
        }
    }
}
