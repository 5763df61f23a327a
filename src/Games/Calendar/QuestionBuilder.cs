namespace ZVQMiniGames.Calendar;

/// <summary>
/// Generates the questions of the calendar games: chooses the days on which a sticker belongs, and the clips that say so, such as "every
/// Monday" or "two days before the fourteenth". Each kind of question comes once, and no day is asked for twice.
/// </summary>
public partial class QuestionBuilder : Component
{
    /// <summary>Added to a question's index; the sum marks its cells in <see cref="pMonthTemplate"/>.</summary>
    public const int StickerOffsetID = 250;

    /// <summary>Kinds of questions, as indices into <see cref="m_QuestionType"/>.</summary>
    protected const int TwoWeekdays = 0;
    protected const int NthWeekday = 1;
    protected const int Weekday = 2;
    protected const int FirstAfterDate = 3;
    protected const int DaysBeforeDate = 4;
    protected const int DaysAfterDate = 5;

    protected const int Weeks = 6;
    protected const int Days = 7;

    /// <summary>Highest value of a cell that no question has marked.</summary>
    private const int LastFree = 199;

    /// <summary>Stands for a missing date, also in cells outside the month.</summary>
    protected const int None = -1;

    public SoundClip[] m_MonthVoList;
    public SoundClip[] m_DayNameVoList;

    /// <summary>"First", "second" and so on, for the days of the month.</summary>
    public SoundClip[] m_DayNumberVoList;
    public SoundClip[] m_OrdinalVoList;

    /// <summary>Numbers of days, starting with "two".</summary>
    public SoundClip[] m_NumberVoList;

    /// <summary>The six kinds of questions. A short game asks a random choice of them.</summary>
    public QuestionType[] m_QuestionType;

    private int[] mKinds = [];
    private int mCurrentQuestion = -1;
    protected int mNumDaysInMonth;

    public List<SoundClip> pQuestionVO { get; } = [];

    /// <summary>Clip with the name of the month.</summary>
    public SoundClip? pMonthVo { get; private set; }

    /// <summary>
    /// Cells of the month by week, from Sunday to Saturday: a date, <see cref="None"/>, or the mark of the question that asked for it.
    /// </summary>
    public int[][] pMonthTemplate { get; private set; } = [];

    public int pNumStickersToPlace { get; private set; } = -1;
    public int pFirstDayOfMonth { get; private set; }

    /// <summary>Marks the cells that answer the current question.</summary>
    public int pCorrectAnswerValue => mCurrentQuestion + StickerOffsetID;

    /// <summary>Number of different kinds of questions.</summary>
    public virtual int pKinds => m_QuestionType.Length;

    public void SetUp(DateTime month)
    {
        mKinds = GetRandomNumberdArray(m_QuestionType.Length);
        mCurrentQuestion = -1;
        mNumDaysInMonth = DateTime.DaysInMonth(month.Year, month.Month);
        pMonthVo = m_MonthVoList.ElementAtOrDefault(month.Month - 1);
        pFirstDayOfMonth = (int)new DateTime(month.Year, month.Month, 1).DayOfWeek;
        CreateMonthTemplate();
    }

    /// <summary>Builds the next question and returns its clips. After the last question, these stay the same.</summary>
    public List<SoundClip> NextQuestion()
    {
        mCurrentQuestion++;
        Build(ChooseKind(mCurrentQuestion));
        return pQuestionVO;
    }

    /// <summary>Returns the kind of a question; negative after the last one.</summary>
    protected virtual int ChooseKind(int question) => question < mKinds.Length ? mKinds[question] : None;

    protected virtual void Build(int kind)
    {
        // If the month has no unmarked weekday left, ask for a single date instead.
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

    /// <summary>Returns a random weekday for which nothing has been asked yet. There must be one, or this never returns.</summary>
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

    /// <summary>Asks for two days of the week, such as "every Monday and every Thursday".</summary>
    private void AskTwoWeekdays()
    {
        var one = GetAFreeWeekDay();
        int other;
        do other = GetAFreeWeekDay();
        while (other == one);
        MarkDays(one, other);
        BuildQuestionVOQueue(TwoWeekdays, None, None, None, Math.Min(one, other), Math.Max(one, other));
    }

    /// <summary>Asks for a date by its day of the week, such as "the second Tuesday".</summary>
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

    /// <summary>Asks for one day of the week, such as "every Friday".</summary>
    private void AskWeekday()
    {
        var day = GetAFreeWeekDay();
        MarkDays(day);
        BuildQuestionVOQueue(Weekday, None, None, None, day, None);
    }

    /// <summary>Asks for the first such day after a date, such as "the first Wednesday after the fifth".</summary>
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

    /// <summary>Asks for the day two or three days before or after a date, such as "two days before the fourteenth".</summary>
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

    /// <summary>True if the month has this date and no sticker covers it, since the child has to find it.</summary>
    private bool CanBeSeen(int date) =>
        date >= 1
        && date <= mNumDaysInMonth
        && IsFree((date + pFirstDayOfMonth - 1) / Days, (date + pFirstDayOfMonth - 1) % Days);

    private bool IsFree(int day) => !pMonthTemplate.Any(week => week[day] > LastFree);

    protected bool IsFree(int week, int day) => pMonthTemplate[week][day] is > 0 and <= LastFree;

    /// <summary>Marks a cell as the answer and returns its date.</summary>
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
