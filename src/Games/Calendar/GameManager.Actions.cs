/*
 * Carries out the scene's cues for planning the month, and supplies the moves behind hints and
 * automatic solving. FindAnswers picks the date cells that the question builder has marked for the
 * current question; flashing, placing and the QA moves work from that list. In QA mode, Make ends
 * in the same check as the child's own submission, so the answer is accepted the usual way.
 */
namespace ZVQMiniGames.Calendar;

/// <summary>Actions that the scene triggers after voice lines, and the moves for hints.</summary>
public partial class GameManager
{
    public void SetQuestionAnswerMode() => SetMode(GameMode.QA, m_QAModeHelp, m_QAModeIdle);

    /// <summary>
    /// Needs OnContentLoaded to have run: it stores the response and puts mBuild, which isn't a
    /// sticker question, among the questions.
    /// </summary>
    public void CreateStickersItems() =>
        m_UICalendarMain.CreateStickersItems(
            mQuestionResponse.Rounds![0].Questions!.FindAll(question => question != mBuild)
        );

    public void FlashCorrectSticker()
    {
        if (mQuestion != null)
            m_UICalendarMain.FlashCorrectSticker(mQuestion);
    }

    public void FlashCorrectCalendarDates()
    {
        foreach (var cell in FindAnswers())
            cell.Flash(true);
    }

    public void PlaceCorrectStickerOnCalendarDates()
    {
        if (mQuestion == null || m_UICalendarMain.GetCorrectSticker(mQuestion) is not { } sticker)
            return;
        foreach (var cell in FindAnswers())
        {
            // The check counts list entries, so a cell listed twice would spoil it: with four
            // Mondays to fill, five finds don't match pNumStickersToPlace, and the answer is a
            // miss.
            if (!m_UICalendarMain.pStickersPlacedCalendarItems.Contains(cell))
                m_UICalendarMain.pStickersPlacedCalendarItems.Add(cell);
            cell.UpdateDisplayContent(sticker, m_Calendar.pCurrentMode);
        }
    }

    public void RepeatQuestionVO() => PlayPromptVO();

    public void PlayNextPartOfIntroVO() => m_Calendar.PlayIntro();

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        m_Calendar.pCurrentMode == GameMode.QA
            ? m_UICalendarMain.FindPlan(isRight, mQuestion, FindAnswers())
            : m_UICalendarMain.FindGap(isRight);

    /// <summary>A tap on a sticker that belongs on no other day sends it back into the tray.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing)
    {
        if (base.FindPlaceFor(thing) is { } place)
            return place;
        var isLost =
            m_Calendar.pCurrentMode == GameMode.QA
            && m_UICalendarMain.pIsTakenOut
            && FindMove(true)?.What == m_UICalendar.m_TxtMonth.Owner;
        return isLost ? m_UICalendarMain.m_UIStickersMenu.Owner : null;
    }

    /// <summary>Solves the whole task at once.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        if (m_Calendar.pCurrentMode == GameMode.Build)
        {
            m_UICalendarMain.AutoCorrectCalendarItem();
            return;
        }
        m_UICalendarMain.LetGo();
        // Correct stickers are listed as wrong too, so that the clearing covers whatever the child
        // has placed.
        m_UICalendarMain.pWrongStickersPlaced.AddRange(m_UICalendarMain.pStickersPlacedCalendarItems);
        m_UICalendarMain.ClearWrongStickerFromTheCalendar();
        PlaceCorrectStickerOnCalendarDates();
        IsStickerPlacedOnCalendarCorrect();
    }

    /// <summary>
    /// The mark is 250 plus the question's index, so the second question matches cells with 251,
    /// not the first one's 250. Before the first question the value is 249, which no cell has, and
    /// the list is empty.
    /// </summary>
    private List<CalendarItem> FindAnswers() =>
        [.. m_UICalendar.pDateMenu.pChildWidgets.Select(UICalendar.FindItem).OfType<CalendarItem>().Where(IsAnswer)];
}
