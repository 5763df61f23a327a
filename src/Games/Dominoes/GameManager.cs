namespace ZVQMiniGames.Dominoes;

using System.Collections;

/// <summary>
/// Dominoes with words, against Bruno: what belongs together lies side by side. He plays the first domino that fits, so whoever thinks of
/// the next turn beats him.
/// </summary>
public class GameManager : QuestionGame
{
    private const int HandSize = 4;

    /// <summary>Seconds in which Bruno thinks, and for a look at what was laid.</summary>
    private const float ThinkTime = 1.6f, LookTime = .8f;

    /// <summary>Metres from a place at which a domino that is let go still finds it.</summary>
    private const float Reach = 1.4f;

    public TextAsset m_BoardShapeData;
    public Table _Table;
    public UIDominoes m_UIDominoes;
    public ClipPlayer _Bruno;

    /// <summary>What is said: nothing fits, something does, it belongs to an end, Bruno or the child has to pass; and at the end.</summary>
    public SoundClip? _DrawVO, _AlreadyHasDominoVO, _PlaceCloseToOpenEndsVO, _BrunoBlockedVO, _BlockedVO, _WinVO, _LossVO;

    [Usually("#")] public DominoSelector m_DominoSelector;

    private DominoesController? mMatch;
    private Placement? mPlacement;

    /// <summary>The end of the chain that a domino was laid to.</summary>
    private RhymData? mEnd;
    private bool mIsChildsTurn;

    /// <summary>Matches that the child is ahead; below zero Bruno is.</summary>
    private int mLead;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!mIsChildsTurn || mMatch == null) return null;
        if (mMatch.pMustDraw) return isRight ? (m_UIDominoes.m_DrawButton.Owner, null) : null;
        foreach (var domino in _Table.pDominoes.Where(domino => domino.Owner.Tag == Domino.Draggable))
            foreach (var slot in mMatch.pBoard.FindSlots())
                if (mMatch.pBoard.Fit(domino.pBone, slot) != null == isRight) return (domino.Owner, _Table.Find(slot));
        return null;
    }

    protected override void Start()
    {
        base.Start();
        m_DominoSelector.pObjectSelectedEvent += OnDominoSelected;
        m_DominoSelector.pObjectDroppedEvent += OnDominoDropped;
        m_UIDominoes.OnDraw += DrawDomino;
    }

    /// <summary>The words of all questions are dealt.</summary>
    public override void DisplayNextQuestion() => _ContentManager.GetQuestions(questions =>
    {
        if (questions.Count == 0) return;
        foreach (var question in questions) question.StartAttempt();
        mMatch = new DominoesController([.. questions.SelectMany(question => question.Answers!, (question, answer) => new RhymData(answer.GetText(), question.Id!, question, answer))], Board.Read(m_BoardShapeData.Text), HandSize);
        OnQuestionLoaded(questions[0]);
    }, -1);

    /// <summary>All words lie on the table; none is asked for.</summary>
    public override void PlayPromptVO(Question inQuestion)
    {
        LoadPromptVO(null, true);
        if (!mIsTutorialPlaying) PlayPromptVO();
    }

    public override void OnPlayAgain()
    {
        mLead = 0;
        base.OnPlayAgain();
    }

    public override void EndRound() => SetResult(mLead >= 0);

    protected override IEnumerator Ask(Question question)
    {
        var match = mMatch!;
        _Table.Lay(match);
        while (match.pResult == null)
        {
            _Table.ShowEnds(match.pBoard);
            if (match.pCurrentPlayer == 0) yield return PlayChild(match);
            else yield return PlayBruno(match);
            yield return Wait.Seconds(LookTime);
        }
        mLead += match.pResult == GameResult.Loss ? -1 : 1;
        _Table.ShowEnds(match.pBoard);
        _Bruno.Play("Cheer");
        while (Speech.pIsSpeaking) yield return null;
        yield return Admire(Speech.Say(match.pResult == GameResult.Loss ? _LossVO : _WinVO));
    }

    /// <summary>Mistakes count for the whole match; answers belong to the word at the chain's end.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone) => base.SetAnswer(mEnd!.pData, inAnswerID, inAnswerInput, inAttemptDone);

    protected override bool IsRight(Answer answer) => mPlacement != null;

    protected override bool IsLast(Answer answer) => mMatch!.pPlayer.pDominoInHandCount == 1;

    /// <summary>Dominoes that fit nowhere can't be taken any more.</summary>
    protected override void FadeWrong()
    {
        foreach (var domino in _Table.pDominoes)
            if (domino.Owner.Tag == Domino.Draggable && mMatch!.pBoard.Fit(domino.pBone) == null) domino.SetDisable(true);
    }

    private IEnumerator PlayChild(DominoesController match)
    {
        foreach (var domino in _Table.pDominoes)
        {
            if (match.pPlayers[0].IndexOf(domino.pBone) < 0) continue;
            domino.SetDisable(false);
            domino.Beckon();
        }
        var (left, mustDraw) = (match.pPlayers[0].pDominoInHandCount, match.pMustDraw);
        if (mustDraw) Speech.Say(_DrawVO);
        m_UIDominoes.m_DrawButton.pState = WidgetState.INTERACTIVE;
        mIsChildsTurn = true;
        yield return Wait.While(() => match.pPlayers[0].pDominoInHandCount == left);
        mIsChildsTurn = false;
        m_UIDominoes.m_DrawButton.pState = WidgetState.NOT_INTERACTIVE;
        if (mustDraw || match.pResult != null || match.pCurrentPlayer != 0) yield break;
        while (Speech.pIsSpeaking) yield return null;
        yield return Speech.Say(_BrunoBlockedVO);
    }

    private IEnumerator PlayBruno(DominoesController match)
    {
        _Bruno.Play("Think");
        yield return Wait.Seconds(ThinkTime);
        if (match.pPlayer.DominoToPlay(match.pBoard) is { } placement)
        {
            match.Place(placement);
            _Table.Place(placement);
            if (match.pResult == null && match.pCurrentPlayer != 0) yield return Speech.Say(_BlockedVO);
        }
        else
        {
            Draw(match);
        }
    }

    private void Draw(DominoesController match)
    {
        var player = match.pPlayer;
        if (match.DrawDomino() is { } bone) _Table.Deal(match, player, bone);
    }

    private void DrawDomino()
    {
        if (!mIsChildsTurn) return;
        ResetIdle();
        if (mMatch!.pMustDraw) Draw(mMatch);
        else Speech.Say(_AlreadyHasDominoVO);
    }

    /// <summary>It says its words.</summary>
    private void OnDominoSelected(SceneObject selected)
    {
        ResetIdle();
        var bone = selected.Get<Domino>()!.pBone;
        Speech.Say(VoiceOf(bone.pLeft), VoiceOf(bone.pRight));
    }

    private static SoundClip? VoiceOf(RhymData word) => word.pAnswer.FindPart(AssetType.Sound)?.pVO;

    private void OnDominoDropped(SceneObject dropped, SceneObject? under)
    {
        var (domino, board) = (dropped.Get<Domino>()!, mMatch!.pBoard);
        if (!mIsChildsTurn || _Table.FindSlot(board, dropped.Transform.Position, Reach) is not { } slot)
        {
            domino.SnapBack();
            if (mIsChildsTurn && under != null && !Speech.pIsSpeaking) Speech.Say(_PlaceCloseToOpenEndsVO);
            return;
        }
        mPlacement = board.Fit(domino.pBone, slot);
        var end = board.pOpenEnds[mPlacement?.pEnd ?? board.FindEnds(slot).First()].pWord;
        var touching = domino.pBone.pRight.pMatchId == end.pMatchId ? domino.pBone.pRight : domino.pBone.pLeft;
        mEnd = end;
        if (!Take(touching.pAnswer!) || mPlacement is not { } placement)
        {
            domino.SnapBack();
            return;
        }
        mMatch.Place(placement);
        _Table.Place(placement);
    }
}
