namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;

/// <summary>The first letter of the first word: a hand shows the way until the child has sent the hopper there.</summary>
public class ChompelSpellingTutorialManager : TutorialManager
{
    private const string WayStep = "DrawPath";

    /// <summary>Who has gone elsewhere so often knows how to walk.</summary>
    private const int EnoughWays = 3;

    public GameManager m_GameManager;
    public string m_CorrectAnswerPositionAsyncMessage = "ReachedCorrectAnswer";

    private int mWays;

    protected override void Start()
    {
        base.Start();
        m_GameManager.mCharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        _StepStartedEvent += OnTutorialStepStart;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        m_GameManager.mCharacterController.OnCharacterMovementComplete -= OnCharacterMovementComplete;
        _StepStartedEvent -= OnTutorialStepStart;
    }

    private void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName.StartsWith(WayStep, StringComparison.Ordinal)) StartRoutine(ShowWay());
    }

    private IEnumerator ShowWay()
    {
        // The first board may still be on its way.
        while (m_GameManager.pQuestion == null) yield return null;
        m_GameManager.mCharacterPath.pIsInputEnabled = m_GameManager.mCharacterController.pIsIdle;
        m_GameManager.DrawHintPath();
    }

    private void OnCharacterMovementComplete()
    {
        var place = m_GameManager.m_BoardManager.pBoard.GetTile(m_GameManager.mCharacterController._CurrentPosition)!;
        var isThere = place.pObjectOnTile.OrNull() is { } content && content.Get<TileContent>() is { pAnswer.IsCorrectAnswer: true };
        if (isThere || ++mWays >= EnoughWays) TutorialManagerAsyncMessage(m_CorrectAnswerPositionAsyncMessage);
        else m_GameManager.DrawHintPath();
    }
}
