namespace ZVQMiniGames.Calendar.Bosko;

using System.Globalization;

/// <summary>
/// Screen of the day planner: a page for the current month, first with gaps for dates and day names, then with room for stickers of
/// activities.
/// </summary>
public partial class UIMain : UI
{
    public const string Game = "Days";

    /// <summary>Layout of the page, in canvas units.</summary>
    private const float ColumnStep = 94;
    private const float RowStep = 70;
    private const float FirstRow = 50;
    private const float DateWidth = 87;
    private const float DateHeight = 63;
    private const float NameHeight = 25;

    /// <summary>Smallest height of a sticker in the menu, so that a thumb can grab it.</summary>
    private const float LeastHeight = 50;

    /// <summary>Size of a picture in the menu if there is enough room.</summary>
    private const float PictureSize = 80;

    /// <summary>Offset for the IDs of missing day names. Missing dates use their own number as ID.</summary>
    private const int DayName = 1000;

    /// <summary>Offset for the IDs of dates that are shown from the start.</summary>
    private const int ShownDate = 200;

    /// <summary>Offset for the IDs of day names that are shown from the start.</summary>
    private const int ShownDay = 300;

    /// <summary>Offset for the IDs of hints.</summary>
    private const int Shadow = 500;
    private const int Days = 7;

    /// <summary>Templates for the places and the stickers on the page.</summary>
    public StickerText _DateBlank;
    public StickerText _DatePlaced;
    public StickerText _DatePlacedSmall;
    public StickerText _DateSticker;
    public StickerText _DayNameBlank;
    public StickerText _DayNamePlaced;
    public StickerText _DayNameSticker;
    public StickerActivity _StickerActivityTemplate;

    /// <summary>Center of the first day's name.</summary>
    public Vector2 _CalenderPos;

    /// <summary>Target for stickers that fly back to the menu.</summary>
    public Vector2 _MenuRectLoc = new(328, 0);
    public UIWidget _Page;
    public StickerMenu mStickerMenu;
    public UIWidget mDoneBtn;
    public UIWidget mTxtMonthName;
    public UIWidget mTxtYear;

    [Usually("#Game")]
    public UIWidgetDragDropController _Fingers;

    [Usually("#Game")]
    public ActivityQuestions _Questions;
    public UILesson mKnLessonMenu;
    public DaysConfig _DayNames;

    /// <summary>Pictures of activities; each is named after its word.</summary>
    public List<Sprite> _ActivityImage;
    public SoundClip? _PickUpSfx;
    public SoundClip? _PutDownSfx;
    public SoundClip? _SwapSfx;

    private readonly List<StickerText> mCalendarElements = [];
    private readonly List<StickerText> mSlotsToEmpty = [];
    private readonly List<StickerText> mShadows = [];

    /// <summary>All places on the page, each with its sticker or null.</summary>
    private readonly Dictionary<StickerText, UIWidget?> mPlacedStickers = [];
    private readonly List<UIWidget> mStickers = [];

    /// <summary>Number of day names that are missing in the chosen level.</summary>
    private int mDayNamesMissing;

    /// <summary>Number of dates that are missing in the chosen level.</summary>
    private int mDaysMissing;

    /// <summary>Questions of the chosen level, by number: see <see cref="ActivityQuestions.mQuestionList"/>.</summary>
    private List<int> mQuestionList = [];

    /// <summary>Raised when the child has chosen a level and its page is ready.</summary>
    public event Action? Begun;

    /// <summary>Raised when the child says that it is done; true if everything is right.</summary>
    public event Action<bool>? Checked;

    /// <summary>1 while the page is being completed, 2 while it is being planned.</summary>
    [NotInScene]
    public int pMode { get; private set; } = 1;

    public int pNumStickersToPlace { get; private set; }
    public int pNumStickersPlaced { get; private set; }
    public int pNumQuestions => mQuestionList.Count;

    private int[][] mMonthTemplate => _Questions.pMonthTemplate;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _Fingers.OnWidgetSelected += OnPicked;
        _Fingers.OnWidgetDropped += OnDropped;
        mDoneBtn.pState = WidgetState.DISABLED;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _Fingers.OnWidgetSelected -= OnPicked;
        _Fingers.OnWidgetDropped -= OnDropped;
    }

    public void LessonMenuDone()
    {
        ResetActivity();
        ReadContent();
        CreateCalendar();
        Begun?.Invoke();
    }

    /// <summary>Clears the page.</summary>
    public void ResetActivity()
    {
        RemoveOldStickers();
        pMode = 1;
    }

    public virtual void ReadContent()
    {
        mDayNamesMissing = Number(nameof(mDayNamesMissing));
        mDaysMissing = Number(nameof(mDaysMissing));
        mQuestionList =
        [
            .. Read(nameof(mQuestionList))
                .Split(' ')
                .Select(type => int.Parse(type, CultureInfo.InvariantCulture))
                .Where(type => type > 0),
        ];
        _Questions.mQuestionList = mQuestionList;
    }

    public void CreateCalendar()
    {
        var today = ServerTime.pCurrentTime.ToLocalTime();
        mTxtMonthName.pText = today.ToString("MMMM", CultureInfo.InvariantCulture).ToUpperInvariant();
        mTxtYear.pText = $"{today.Year}";
        _Questions.SetUp(new DateTime(today.Year, today.Month, 1));
        pNumStickersToPlace = mDayNamesMissing + mDaysMissing;
        pNumStickersPlaced = 0;
        LayDayNamesWithGaps();
        LayDatesWithGaps();
        AddStickersToStickerMenu();
        CheckPlacedStickersCount();
    }

    /// <summary>Starts the second part: shows the complete page, and a sticker for each question.</summary>
    public void StartMode2()
    {
        RemoveOldStickers();
        pMode = 2;
        LayDayNames();
        LayDates();
        ChooseActivityStickers();
    }

    /// <summary>Loads the next question and marks the days that answer it.</summary>
    public void DoNextQuestion()
    {
        _Questions.NextQuestion();
        foreach (var cell in mCalendarElements.Where(cell => IsAnswer(cell.pStickerID - ShownDate)).ToArray())
            cell.pStickerID = _Questions.pCorrectAnswerValue;
        pNumStickersToPlace = _Questions.pNumStickersToPlace;
        pNumStickersPlaced = 0;
        CheckPlacedStickersCount();
    }

    public void CheckAnswer() => Checked?.Invoke(pMode == 1 ? IsCalendarRebuildCorrect() : ActivityStickersCorrect());

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == mDoneBtn)
            CheckAnswer();
        else
            SayName(
                widget == mTxtMonthName ? _Questions.pMonthVo
                : widget == mTxtYear ? Library.Load<SoundClip>("year-" + mTxtYear.pText)
                : (widget as ISticker)?.pRolloverVo
            );
    }

    /// <summary>Speaks the name of a sticker, for children who can't read. Doesn't interrupt another voice.</summary>
    private static void SayName(SoundClip? name)
    {
        if (name != null)
            SoundChannel.Play(name, Speech.Pool, false);
    }

    private void LayDayNamesWithGaps()
    {
        int[] days = [.. Enumerable.Range(0, Days)];
        Utilities.Shuffle(days);
        foreach (var day in days.Take(mDayNamesMissing))
            AddGap(
                _DayNameBlank,
                _DayNameSticker,
                _DayNames.GetDisplayName(day),
                NameHeight,
                DayName + day,
                NameOf(day),
                _Questions.m_DayNameVoList[day]
            );
        foreach (var day in days.Skip(mDayNamesMissing))
            ShowDayName(day);
    }

    private void LayDatesWithGaps()
    {
        (int Week, int Day, int Date)[] dates = [.. Dates()];
        Utilities.Shuffle(dates);
        foreach (var (week, day, date) in dates.Take(mDaysMissing))
            AddGap(
                _DateBlank,
                _DateSticker,
                $"{date}",
                DateHeight,
                date,
                PlaceOf(week, day),
                _Questions.m_DayNumberVoList[date - 1]
            );
        foreach (var (week, day, date) in dates.Skip(mDaysMissing))
            ShowDate(_DatePlaced, week, day, date);
    }

    private void LayDayNames()
    {
        for (var day = 0; day < Days; day++)
            ShowDayName(day);
    }

    private void LayDates()
    {
        foreach (var (week, day, date) in Dates())
            mPlacedStickers.Add(ShowDate(_DatePlacedSmall, week, day, date), null);
    }

    private void AddGap(
        StickerText blank,
        StickerText sticker,
        string text,
        float height,
        int stickerID,
        Vector2 place,
        SoundClip name
    )
    {
        var slot = Put(blank, $"StickerSpot{stickerID}", "", height, stickerID, place);
        mCalendarElements.Add(slot);
        mPlacedStickers.Add(slot, null);
        var waiting = (StickerText)sticker.Duplicate();
        waiting.Initialize(text, DateWidth, Math.Max(height, LeastHeight), stickerID);
        waiting.Owner.Active = true;
        waiting.pRolloverVo = name;
        mStickers.Add(waiting);
    }

    private void ShowDayName(int day)
    {
        var name = Put(
            _DayNamePlaced,
            $"DayName{day}",
            _DayNames.GetDisplayName(day),
            NameHeight,
            ShownDay + day,
            NameOf(day)
        );
        name.pRolloverVo = _Questions.m_DayNameVoList[day];
        mCalendarElements.Add(name);
    }

    private StickerText ShowDate(StickerText template, int week, int day, int date)
    {
        var cell = Put(template, $"PrePlacedDate{date}", $"{date}", DateHeight, date + ShownDate, PlaceOf(week, day));
        cell.pRolloverVo = _Questions.m_DayNumberVoList[date - 1];
        mCalendarElements.Add(cell);
        return cell;
    }

    private StickerText Put(StickerText template, string name, string text, float height, int stickerID, Vector2 place)
    {
        var element = (StickerText)template.Duplicate();
        element.Initialize(text, DateWidth, height, stickerID);
        element.Owner.Active = true;
        element.Owner.Name = name;
        _Page.AddWidget(element);
        element.pLocalPosition = new Vector3(place, 0);
        // Draws it behind the stickers.
        element.Owner.SiblingIndex = 0;
        return element;
    }

    private IEnumerable<(int Week, int Day, int Date)> Dates() =>
        from week in Enumerable.Range(0, mMonthTemplate.Length)
        from day in Enumerable.Range(0, Days)
        where mMonthTemplate[week][day] > 0
        select (week, day, mMonthTemplate[week][day]);

    private bool IsAnswer(int date)
    {
        var place = date + _Questions.pFirstDayOfMonth - 1;
        return date is > 0 and <= 31 && mMonthTemplate[place / Days][place % Days] == _Questions.pCorrectAnswerValue;
    }

    private Vector2 NameOf(int day) => _CalenderPos + new Vector2(ColumnStep * day, 0);

    private Vector2 PlaceOf(int week, int day) =>
        _CalenderPos + new Vector2(ColumnStep * day, -(RowStep * week + FirstRow));

    private int Number(string setting) => int.Parse(Read(setting), CultureInfo.InvariantCulture);

    /// <summary>Returns a setting for the chosen level. The table has a value for each level, such as "4/5/5".</summary>
    private string Read(string setting) => GameLevels.Get(Game, setting).Split('/')[mKnLessonMenu.mCurLevel - 1];
}
