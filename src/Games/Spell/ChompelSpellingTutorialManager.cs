namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;

/// <summary>
/// Spell tutorial: a hand shows the way until the child has sent the hopper to the first letter, and then points at the munch button.
/// </summary>
public class ChompelSpellingTutorialManager : TutorialManager
{
    private const string WayStep = "DrawPath";
    private const string MunchStep = "EnableMunch";

    /// <summary>After this many walks to other tiles, the child knows how to steer, and the hopper goes to the letter by itself.</summary>
    private const int EnoughWays = 3;

    public GameManager m_GameManager;
    public string m_CorrectAnswerPositionAsyncMessage = "ReachedCorrectAnswer";

    private int mWays;

    private bool IsThere =>
        m_GameManager.mCharacterController.pIsIdle
        && m_GameManager.mCharacterController._CurrentPosition == m_GameManager.GetNextCorrectTileIndex();

    protected override void Start()
    {
        base.Start();
        m_GameManager.mCharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        _StepStartedEvent += OnTutorialStepStart;
        _StepEndedEvent += OnTutorialStepEnd;
    }

    /// <summary>Repeats the request at once for a child who taps elsewhere while only the munch button works.</summary>
    protected override void Update()
    {
        base.Update();
        if (GetStepName() != MunchStep || !Inputs.IsMouseReleased(0))
            return;
        if (Speech.pIsSpeaking)
            m_GameManager.ShowMunch();
        else
            StartTutorialStep();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        m_GameManager.mCharacterController.OnCharacterMovementComplete -= OnCharacterMovementComplete;
        _StepStartedEvent -= OnTutorialStepStart;
        _StepEndedEvent -= OnTutorialStepEnd;
    }

    public virtual void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName.StartsWith(WayStep, StringComparison.Ordinal))
            StartRoutine(ShowWay());
        else if (stepName == MunchStep)
            m_GameManager.ShowMunch();
    }

    public virtual void OnTutorialStepEnd(int stepIndex, string stepName, bool quit)
    {
        if (!stepName.StartsWith(WayStep, StringComparison.Ordinal))
            return;
        m_GameManager.mCharacterPath.pIsInputEnabled = false;
        m_GameManager.SetMunchEnabled(true);
    }

    private IEnumerator ShowWay()
    {
        // Wait until the first board is loaded.
        while (m_GameManager.pQuestion == null)
            yield return null;
        m_GameManager.mCharacterPath.pIsInputEnabled = m_GameManager.mCharacterController.pIsIdle;
        // A quick child may have sent the hopper there already.
        if (IsThere)
            TutorialManagerAsyncMessage(m_CorrectAnswerPositionAsyncMessage);
        else
            m_GameManager.DrawHintPath();
    }

    private void OnCharacterMovementComplete()
    {
        if (GetStepName()?.StartsWith(WayStep, StringComparison.Ordinal) != true)
            return;
        if (IsThere)
            TutorialManagerAsyncMessage(m_CorrectAnswerPositionAsyncMessage);
        else if (
            ++mWays >= EnoughWays
            && m_GameManager.m_BoardManager.pBoard.GetTile(m_GameManager.GetNextCorrectTileIndex()) is { } letter
        )
            m_GameManager.GoTo(letter);
        else
            m_GameManager.DrawHintPath();
    }
}
