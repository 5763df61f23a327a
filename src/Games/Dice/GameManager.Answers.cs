namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The answer cards below the pond, and the hints for them.</summary>
public partial class GameManager
{
    private const string Draggable = "Draggable";
    private const float SlipTime = .6f;
    private const float PutDownTime = .15f;

    /// <summary>Menu in which the answers wait; it has the template of a card.</summary>
    public UIMenu m_AnswerArea;
    public float m_AnswerSpace = 175;

    /// <summary>Faint copy that stays where a card was picked up, until that is dropped.</summary>
    public AnswerTile m_AnswerContentDummy;

    /// <summary>Most cards that are shown at once. Others follow when there is room for them.</summary>
    public int m_MaxAnswerToDisplay = 5;

    private readonly List<AnswerTile> mAnswerTiles = [];
    private readonly List<AnswerTile> mCachedAnswerTiles = [];
    private AnswerTile? mFlashingTile;

    /// <summary>True if the game itself has filled the last gap.</summary>
    private bool mIsShown;

    /// <summary>True if the card was heard when it was picked up, so that it isn't read out again in its place.</summary>
    private bool mIsNamed;

    /// <summary>True after the first hint. That only points at the dice; later ones make it flash as well.</summary>
    private bool mPlayDiceRollHint;

    /// <summary>Creates the cards: first those that the gaps need, then distractors as far as there is room.</summary>
    public override void InitialSlotSetUp()
    {
        m_AnswerArea.ClearChildren();
        mAnswerTiles.Clear();
        mCachedAnswerTiles.Clear();
        foreach (var item in mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE))
            (mAnswerTiles.Count < m_MaxAnswerToDisplay ? mAnswerTiles : mCachedAnswerTiles).Add(MakeAnswer(item));
        for (var i = 0; i < mDistractorAssets.Count && mAnswerTiles.Count < m_MaxAnswerToDisplay; i++)
            mAnswerTiles.Add(
                MakeAnswer(
                    new AnswerSequence
                    {
                        pAsset = mDistractorAssets[i],
                        _AnswerID = mDistractorIDs[i],
                        _AudioClip = mDistractorVOs[i],
                    }
                )
            );
        SetAnswerTileSiblingIndicies();
    }

    /// <summary>Arranges the cards in random order, except for the youngest.</summary>
    public void SetAnswerTileSiblingIndicies()
    {
        if ((ProductSettings.pInstance as ProductSettingsZVQ)?._Grade != Grade.Preschool)
            Utilities.Shuffle(mAnswerTiles);
        for (var i = 0; i < mAnswerTiles.Count; i++)
            mAnswerTiles[i].pHome = new Vector3((i - (mAnswerTiles.Count - 1) / 2f) * m_AnswerSpace, 0, 0);
    }

    /// <summary>Replaces the card that has found its place by one that is waiting.</summary>
    public void ReArrangeAnswerTile()
    {
        if (mAnswerTiles.RemoveAll(tile => tile.pData == mAnswersSequence[pCurrentTileToReach]) == 0)
            return;
        if (mCachedAnswerTiles.Count > 0)
        {
            mAnswerTiles.Add(mCachedAnswerTiles[0]);
            mCachedAnswerTiles.RemoveAt(0);
        }
        SetAnswerTileSiblingIndicies();
    }

    /// <summary>Called when a card is picked up; it says its name.</summary>
    public override void OnItemPick2D(UIWidget inWidget)
    {
        if (inWidget.Get<AnswerTile>() is not { } answer)
            return;
        // The card may still be gliding back and shaking.
        Tween.Stop(inWidget.Owner);
        answer.Transform.LocalRotation = Quaternion.Identity;
        m_AnswerContentDummy.pCard.pLocalPosition = answer.pHome;
        m_AnswerContentDummy.UpdaAnswerContent(answer);
        mIsNamed = SayName(answer.pData?._AudioClip);
    }

    public override void OnItemDrop2D(UIWidget? inWidget, UIWidget? inTarget, Vector3 inPreviousPosition)
    {
        m_AnswerContentDummy.UpdaAnswerContent(null);
        if (inWidget == null || inWidget.Get<AnswerTile>() is not { } answer || mBoard == null)
            return;
        var tile = mBoard.GetBoardTileContent(pCurrentTileToReach);
        var isRight = answer.pData == tile.pData;
        // The right card may be let go early. A wrong one has to lie on the leaf, as it may only be on its way back.
        var reach = ((RectTransform)tile.pLeaf.Transform).Rect.Width * (isRight ? 1 : .5f);
        var isThere = Vector3.Distance(answer.pCard.pPosition, tile.pLeaf.pPosition) < reach;
        if (State != ControlState.PlaceAnswer || !tile.m_Interactable || !isThere)
        {
            answer.GlideHome();
            return;
        }
        mIsShown = false;
        SetAnswer(mQuestion, answer.pData?._AnswerID, null, true);
        if (isRight)
            StartRoutine(Place(answer));
        else
            StartRoutine(Refuse(answer, tile));
    }

    /// <summary>Puts the right card in its place after the words of comfort, unless the child does so first.</summary>
    public void ShowCorrectAnswer() => StartRoutine(ShowAnswer());

    /// <summary>Makes the next hint come without the usual delay.</summary>
    public void HintSoon()
    {
        if (_HintManager != null)
            _HintManager.HintSoon();
    }

    public override void PlayHint()
    {
        // Restarts the delay. Otherwise this would be called again in every tick while there is nothing to show.
        EnableHint(true);
        if (State == ControlState.DiceRoll && !mPlayDiceRollHint)
            PointAt(m_Dice.m_DiceRotationContainer.Position);
        else
            ShowHelp();
        mPlayDiceRollHint = true;
    }

    /// <summary>Says what to do now. While the frog hops, there is nothing to do.</summary>
    public override void OnHelp()
    {
        _HelpVO._Clips = State switch
        {
            ControlState.DiceRoll => FindVoice("FirstRoll")?._Clips ?? [],
            ControlState.PlaceAnswer => FindVoice("WhatNextVO")?._Clips ?? [],
            _ => [],
        };
        base.OnHelp();
    }

    public override void OnHintComplete(HintStep inHintStep) => StopFlash();

    public override void OnHintInterrupt() => StopFlash();

    public override void OnTutorialStepStart(int inStepIndex, string inStepName)
    {
        if (inStepName.Length > 0 && State != ControlState.None)
            ShowHelp();
    }

    /// <summary>Returns a wrong card to its place among the others.</summary>
    public void HideWrongAnswerFromTheBoard(AnswerTile answer)
    {
        answer.Transform.LocalRotation = Quaternion.Identity;
        answer.SetColor(m_DefaultBoardTileContentColor);
        answer.pCard.pState = WidgetState.INTERACTIVE;
        answer.GlideHome();
    }

    protected override void ShowHelp()
    {
        if (State == ControlState.DiceRoll)
        {
            m_Dice.Flash(true);
            PointAt(m_Dice.m_DiceRotationContainer.Position);
        }
        if (State != ControlState.PlaceAnswer || FindAnswer(true) is not { } answer)
            return;
        mFlashingTile = answer;
        Tween.ScaleTo(
            answer.Owner,
            Vector2.One,
            new Vector2(1.12f),
            new TweenParam(.4f, -1, true, EaseType.EaseInOutQuad)
        );
        ShowMove(answer.Owner, mBoard!.GetBoardTileContent(pCurrentTileToReach).Owner);
    }

    private void StopFlash()
    {
        m_Dice.Flash(false);
        if (mFlashingTile != null)
        {
            Tween.Stop(mFlashingTile.Owner);
            mFlashingTile.pCard.pLocalScale = Vector3.One;
        }
        mFlashingTile = null;
    }

    private AnswerTile MakeAnswer(AnswerSequence item)
    {
        var card = m_AnswerArea.AddWidget($"Answer{m_AnswerArea.pChildWidgets.Count}");
        card.Owner.Tag = Draggable;
        card.pVisible = false;
        var tile = card.Get<AnswerTile>()!;
        tile.SetDisplayContent(item);
        return tile;
    }

    private void ShowAnswers(bool areShown)
    {
        // A card that was tapped while another was read out is still in the hand.
        if (!areShown && mDragDropController2D != null && mDragDropController2D.pSelectedWidget != null)
            mDragDropController2D.DetachWidgetFromPointer(null);
        m_AnswerContentDummy.UpdaAnswerContent(null);
        foreach (var tile in mAnswerTiles)
            tile.Show(areShown);
    }

    private AnswerTile? FindAnswer(bool isRight) =>
        mAnswerTiles.Find(tile => tile.pData == mAnswersSequence[pCurrentTileToReach] == isRight);

    private void AskForAnswer()
    {
        State = ControlState.PlaceAnswer;
        m_QAData.Clear();
        ShowAnswers(true);
        EnableHint(true);
        // The tutorial has its own line for this.
        if (_TutorialManager != null && !_TutorialManager.pIsTutorialPaused)
            TellTutorial("TokenArrived");
        else
            Say("WhatNextVO");
    }

    private IEnumerator ShowAnswer()
    {
        var latest = Clock.Game + LongestComfort;
        while (Speech.pIsSpeaking && Clock.Game < latest || mDragDropController2D.OrNull() is { pIsDragging: true })
            yield return null;
        if (State != ControlState.PlaceAnswer || FindAnswer(true) is not { } right)
            yield break;
        mIsShown = true;
        SetAnswer(mQuestion, right.pData?._AnswerID, UserAnswerDetail.Shown, true);
        yield return Place(right);
    }

    /// <summary>Routine (a coroutine) for a right answer: the card is read out, then the dice comes back or the row is complete.</summary>
    private IEnumerator Place(AnswerTile answer)
    {
        State = ControlState.None;
        StopFlash();
        EnableHint(false);
        Say(m_QAData.pCorrectAnswerVO);
        var tile = pCurrentTileToReach;
        mAnswersSequence[tile]._DisplayType = AnswerSequence.DisplayType.DISPLAY;
        mBoard!.Uncover(tile);
        mBoard.GetBoardTileContent(tile).Interactable(false);
        if (tile == mFinalTileToReach)
            LockAtTheEnd();
        answer.pCard.pVisible = false;
        TellTutorial("AnswerPlaced");
        yield return mIsNamed && !mIsShown
            ? Wait.While(() => Speech.IsSaying(mItemVOs[tile]))
            : Speech.Say(mItemVOs[tile]);
        ReArrangeAnswerTile();
        ShowAnswers(false);
        SetNextTileToReach();
        if (tile == mFinalTileToReach)
            yield return Celebrate();
        else
            m_Dice.ShowDiceOnCentre();
    }

    // Rejects a wrong card: it changes color and slips off the leaf.
    private IEnumerator Refuse(AnswerTile answer, BoardTileContent tile)
    {
        _WrongSFX.Play(null);
        answer.pCard.pState = WidgetState.NOT_INTERACTIVE;
        answer.pCard.Owner.GlideTo(tile.pLeaf.pPosition, PutDownTime);
        answer.SetColor(m_WrongTileContentColor);
        Tween.RotateLocalTo(
            answer.Owner,
            Vector3.Zero,
            new Vector3(0, 0, 14),
            new TweenParam(.14f, 4, true, EaseType.EaseInOutQuad)
        );
        m_Token.Shake();
        yield return Wait.Seconds(SlipTime);
        HideWrongAnswerFromTheBoard(answer);
        if (State == ControlState.PlaceAnswer)
            Say(m_QAData.pWrongAnswerVO);
    }
}
