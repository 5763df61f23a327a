namespace ZVQMiniGames.Calendar;

using System.Collections;
using System.Text.RegularExpressions;

/// <summary>
/// Manager of the calendar game: the child puts missing dates and day names back into a month, then plans it with stickers.
/// </summary>
public partial class GameManager : PlannerGame
{
    private const string Sequencing = "calendar sequencing";
    private const string UsualSequencing = "Numbers 3-4, Days 1-2";
    private const int LastDateToHide = 28;
    private const int DaysOfWeek = 7;

    public string m_DateKey = "Numbers";
    public string m_DayKey = "Days";
    public UICalendarMain m_UICalendarMain;
    public QuestionBuilder m_ClientQuestionBuilder;
    public UICalendar m_UICalendar;
    public Calendar m_Calendar;
    public SoundClip m_Music;
    public SoundClip[] m_BuildModeHelp;
    public SoundClip[] m_QAModeHelp;
    public SoundClip[] m_BuildModeIdle;
    public SoundClip[] m_QAModeIdle;

    private readonly List<int> mDatesToHide = [];
    private readonly List<DayOfWeek> mDaysToHide = [];
    private UserQuestionResponse mQuestionResponse = new();

    protected override Tray pTray => m_UICalendarMain.m_UIStickersMenu;

    protected override UIWidget pDoneButton => m_UICalendarMain.m_Checkmark;

    protected override int pPlaced => m_UICalendarMain.pItemPlacedCount;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_UICalendarMain.OnAnswerSubmitted += OnAnswerSubmitted;
        m_UICalendarMain.OnQAModeAnswerSubmitted += IsStickerPlacedOnCalendarCorrect;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UICalendarMain.OnAnswerSubmitted -= OnAnswerSubmitted;
        m_UICalendarMain.OnQAModeAnswerSubmitted -= IsStickerPlacedOnCalendarCorrect;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mQuestionResponse = inQuestionResponse;
        foreach (var item in FindSequencing(inQuestionResponse).Split(','))
            if (item.Contains(m_DateKey, StringComparison.Ordinal))
                mDatesToHide.AddRange(GetNumberToHide(item, LastDateToHide));
            else if (item.Contains(m_DayKey, StringComparison.Ordinal))
                HideDays(GetNumberToHide(item, DaysOfWeek));
        inQuestionResponse.Rounds = [inQuestionResponse.Rounds![0]];
        var questions = inQuestionResponse.Rounds[0].Questions!;
        // Each kind of question is asked only once.
        if (questions.Count > m_ClientQuestionBuilder.pKinds)
            questions.RemoveRange(m_ClientQuestionBuilder.pKinds, questions.Count - m_ClientQuestionBuilder.pKinds);
        m_ClientQuestionBuilder.SetUp(m_UICalendar.pCalendarToDisplay);
        m_UICalendarMain.HideCalendarItems(mDatesToHide, mDaysToHide);
        m_UICalendarMain.CreateMenuItemsFromHiddenItems();
        questions.Insert(0, mBuild);
        _BackgroundMusic = m_Music;
        // Locked until the child has been told what to do.
        m_UICalendarMain.pState = WidgetState.NOT_INTERACTIVE;
        base.OnContentLoaded(inQuestionResponse);
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        m_UICalendarMain.pStickersPlacedCalendarItems.Clear();
        m_UICalendarMain.pWrongStickersPlaced.Clear();
        if (inQuestion != null && inQuestion != mBuild)
        {
            m_Calendar.pModeData[1].pQAData.Clear();
            m_ClientQuestionBuilder.NextQuestion();
        }
        base.OnQuestionLoaded(inQuestion);
    }

    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase)
    {
        base.LoadPromptVO(inParts, inIncludeBase);
        if (m_Calendar.pCurrentMode == GameMode.QA)
            mPromptVos.AddRange(m_ClientQuestionBuilder.pQuestionVO);
        else
            mPromptVos = [.. m_BuildModeHelp];
    }

    /// <summary>Returns the numbers of missing dates and day names, such as "Numbers 3-5, Days 1-2".</summary>
    private static string FindSequencing(UserQuestionResponse response) =>
        GetAttribute(response.GameSetup?.Attributes, Sequencing) ?? UsualSequencing;

    protected override IEnumerator Ask(Question question)
    {
        if (question == mBuild)
            SetMode(GameMode.Build, m_BuildModeHelp, m_BuildModeIdle);
        m_UICalendarMain.DisableUI(false);
        yield return Answered();
        m_Calendar.pAudioSequencer.Play(m_Calendar.pQAData!.pCorrectAnswerVO);
        if (question != mBuild)
            yield break;
        yield return Wait.While(() => Speech.pIsSpeaking);
        SetQuestionAnswerMode();
        yield return Wait.While(() => Speech.pIsSpeaking);
    }

    /// <summary>Called when the child says that the calendar is complete.</summary>
    private void OnAnswerSubmitted(bool correct)
    {
        if (correct)
            Accept(mBuild.Answers![0]);
        else
            Miss();
    }

    private void IsStickerPlacedOnCalendarCorrect()
    {
        if (mQuestion?.Answers is not [var sticker, ..])
            return;
        var placed = m_UICalendarMain.pStickersPlacedCalendarItems;
        var found = 0;
        foreach (var cell in placed)
            if (IsAnswer(cell) && (cell.pData as Answer)?.Id == sticker.Id)
                found++;
            else
                m_UICalendarMain.pWrongStickersPlaced.Add(cell);
        var isWhole = found == m_ClientQuestionBuilder.pNumStickersToPlace;
        if (isWhole && found == placed.Count)
        {
            Accept(sticker);
            return;
        }
        Miss();
        // The check has only removed surplus stickers, so the child can finish at once.
        if (isWhole)
            m_UICalendarMain.m_Checkmark.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>
    /// Accepts the answer and locks the calendar until the next question: a sticker placed in between would lie on one of its days.
    /// </summary>
    private void Accept(Answer answer)
    {
        if (!Take(answer))
            return;
        // With multi-touch, another finger may still hold a sticker.
        m_UICalendarMain.LetGo();
        m_UICalendarMain.pState = WidgetState.NOT_INTERACTIVE;
        m_UICalendarMain.m_Checkmark.pState = WidgetState.DISABLED;
    }

    private void Miss()
    {
        if (Miss(new object()))
            m_Calendar.pAudioSequencer.Play(m_Calendar.pQAData!.pWrongAnswerVO);
    }

    private bool IsAnswer(CalendarItem cell)
    {
        var place = cell.pActualContent + m_ClientQuestionBuilder.pFirstDayOfMonth - 1;
        return m_ClientQuestionBuilder.pMonthTemplate[place / DaysOfWeek][place % DaysOfWeek]
            == m_ClientQuestionBuilder.pCorrectAnswerValue;
    }

    private void SetMode(GameMode mode, SoundClip[] help, SoundClip[] idle)
    {
        m_Calendar.pCurrentMode = mode;
        SetVoices(help, idle);
    }

    /// <summary>Returns the value of an attribute, or null if it is missing.</summary>
    public static string? GetAttribute(List<DEZidaz.Content.Attribute>? attributes, string name) =>
        attributes?.Find(attribute => attribute.Key == name)?.Value;

    /// <summary>
    /// Returns random numbers from 1 to the maximum, without repeats. "Numbers 3-5" gives three to five of them; a single number is an
    /// exact count.
    /// </summary>
    public static List<int> GetNumberToHide(string item, int maxValue)
    {
        var numbers = Digits()
            .Matches(item)
            .Select(match => int.Parse(match.Value, System.Globalization.CultureInfo.InvariantCulture))
            .ToArray();
        if (numbers.Length == 0)
            return [];
        var least = numbers[0];
        var most = Math.Max(numbers[0], numbers.ElementAtOrDefault(1));
        return GetRandomNumberdArray(maxValue, Math.Min(Chance.Range(least, most + 1), maxValue));
    }

    public static List<int> GetRandomNumberdArray(int maxCount, int count)
    {
        int[] numbers = [.. Enumerable.Range(1, maxCount)];
        Utilities.Shuffle(numbers);
        return [.. numbers.Take(count)];
    }

    /// <summary>The days are counted from 1, which is Sunday.</summary>
    private void HideDays(List<int> days) => mDaysToHide.AddRange(days.Select(day => (DayOfWeek)(day - 1)));

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
