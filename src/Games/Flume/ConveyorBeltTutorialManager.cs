/*
 * Leads the child through the first boat by listening to the dial between the ends of the first
 * two tutorial steps. When a boat reaches the middle, it and its sign flash and the other signs
 * close. When it leaves for the right sign, all that is undone and the tutorial is told by a
 * message. The boat and the sign that flash are kept in fields from one event to the other.
 */
namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Tutorial for the first boat of a new child: highlights the sign where it belongs, and locks all others.</summary>
public class ConveyorBeltTutorialManager : TutorialManager
{
    private const string Chosen = "CorrectAnswerSelected";

    public GameManager _ConveyorBeltGM;

    /// <summary>
    /// Kept from the highlight on, since the game forgets its waiting boat once it is sent, and a
    /// new search would then go by another boat or none.
    /// </summary>
    private AnswerScanner? mAnswerScanner;
    private Bot? mPlayer;

    protected override void OnCreate()
    {
        base.OnCreate();
        _StepEndedEvent += OnStepCompleted;
    }

    protected override void OnDestroy()
    {
        _StepEndedEvent -= OnStepCompleted;
        StopWatching();
    }

    /// <summary>Follows the boats from the end of the first step to that of the second.</summary>
    public void OnStepCompleted(int stepIdx, string stepName, bool tutQuit)
    {
        if (stepIdx == 1)
            StopWatching();
        if (stepIdx != 0 || _ConveyorBeltGM.pSwitcherDial.OrNull() is not { } dial)
            return;
        dial.OnPlayerReachedCenter += HighlightCorrectAnswer;
        dial.OnExitPathSelected += CorrectAnswerSelected;
        // A boat that already waits in the middle got there before anybody listened, so it is
        // highlighted here.
        if (dial.pIsWaiting)
            HighlightCorrectAnswer(_ConveyorBeltGM.pPlayerInSwitcherDial);
    }

    public void HighlightCorrectAnswer(Bot? player)
    {
        if (player == null)
        {
            ZVDebug.LogError("Player is null");
            return;
        }
        mPlayer = player;
        mAnswerScanner = _ConveyorBeltGM.FindCorrectAnswerScanner();
        AnimateObjectHighlight(player.Owner, true);
        if (mAnswerScanner != null)
            AnimateObjectHighlight(mAnswerScanner.Owner, true);
        // Closed signs take no dropped card and are passed over by GameManager.FindMove, so just
        // the right one is left.
        EnableIncorrectAnswers(player, false);
        if (_ConveyorBeltGM._HintManager != null)
            _ConveyorBeltGM._HintManager.HintSoon();
    }

    public void CorrectAnswerSelected(SwitcherDial switcherDial, TileData tileData, bool isCorrectAnswer, Bot? player)
    {
        if (player == null)
        {
            ZVDebug.LogError("Player is null");
            return;
        }
        if (!isCorrectAnswer)
            return;
        RestoreUI();
        TutorialManagerAsyncMessage(Chosen);
    }

    /// <summary>Undoes all highlights and locks, also if the child leaves the tutorial early.</summary>
    public override void RestoreUI()
    {
        if (mPlayer != null)
            AnimateObjectHighlight(mPlayer.Owner, false);
        if (mAnswerScanner != null)
            AnimateObjectHighlight(mAnswerScanner.Owner, false);
        mPlayer = null;
        mAnswerScanner = null;
        EnableIncorrectAnswers(null, true);
    }

    /// <summary>
    /// Sets the signs that are wrong for the given boat. Without a boat it sets them all, which is
    /// how RestoreUI opens them again.
    /// </summary>
    public void EnableIncorrectAnswers(Bot? player, bool enable)
    {
        foreach (var scanner in _ConveyorBeltGM.pAnswerScanners)
            if (scanner != null && (player == null || !scanner.IsCorrectAnswer(player.pAnswer)))
                scanner.pIsOpen = enable;
    }

    public void AnimateObjectHighlight(SceneObject obj, bool highlight)
    {
        if (obj.GetBelow<ObjectFlash>() is not { } flash)
            return;
        if (highlight)
            flash.Play();
        else
            flash.Stop();
    }

    private void StopWatching()
    {
        if (_ConveyorBeltGM.pSwitcherDial.OrNull() is not { } dial)
            return;
        // Removing a handler that isn't there does nothing, so this may run after the second step
        // and again on destruction.
        dial.OnPlayerReachedCenter -= HighlightCorrectAnswer;
        dial.OnExitPathSelected -= CorrectAnswerSelected;
    }
}
