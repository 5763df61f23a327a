namespace ZVQMiniGames.Sequence.NameMatch;

using DEZidaz.Tween;

/// <summary>
/// Hints: a hand drags the next letter to its place. If the child has pressed the help button, the game then places the letter.
/// </summary>
public partial class GameManager
{
    private const float HighlightTime = .25f;

    private bool mCanAutoPlaceLetter;

    public override void OnHintComplete(HintStep inHintStep)
    {
        base.OnHintComplete(inHintStep);
        if (!mCanAutoPlaceLetter)
            return;
        EndHelp();
        AutoPlaceLetter();
    }

    /// <summary>Called when the child acts during a hint; the letter then isn't placed for it.</summary>
    public override void OnHintInterrupt()
    {
        base.OnHintInterrupt();
        if (mCanAutoPlaceLetter)
            EndHelp();
    }

    public override void OnHelp()
    {
        if (mGrade != Grade.Preschool)
        {
            base.OnHelp();
        }
        else if (mDragDropController3D == null || mDragDropController3D.pSelectedObject == null)
        {
            mCanAutoPlaceLetter = true;
            _HelpVO.Play(null);
            PlayHint();
            ShowHelpButton(_HintManager == null || _HintManager.pCurrentStep == null);
        }
    }

    /// <summary>Repeats the introduction, as this game has no questions.</summary>
    public override void OnSpeakerClick() => _ShortIntroVO.Play(null);

    public void AutoPlaceLetter()
    {
        if (pNext is not var (block, place))
            return;
        var from = block._Object.Transform.Position;
        PlaceLetter(block, place);
        Tween.MoveTo(block._Object, from, place._Position, new TweenParam(.5f, EaseType.EaseInOutSine));
    }

    /// <summary>Drags the next letter to its place or, for a wrong move, to the last place in the row.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        pNext is var (block, place) ? (block._Object, (isRight ? place : mWaterMarkedLetters[^1])._Object) : null;

    /// <summary>A tapped letter goes to the next place, as no other accepts one.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => FindMove(true)?.Where;

    /// <summary>Makes the next letter blink.</summary>
    public void HighlightDraggableLetter()
    {
        if (pNext is var (block, _))
            HighlightLetter(block);
    }

    /// <summary>Makes the next letter and its place blink.</summary>
    public void HighlightPlacedHolderAndDraggableLetter()
    {
        if (pNext is not var (block, place))
            return;
        HighlightLetter(block);
        HighlightLetter(place);
    }

    /// <summary>In preschool only the next letter can be picked up, so any touch makes it blink.</summary>
    private void OnFingerDown(int finger, Vector2 place)
    {
        if (mGrade == Grade.Preschool && mDragDropController3D != null && mDragDropController3D.pSelectedObject == null)
            HighlightDraggableLetter();
    }

    private void EndHelp()
    {
        mCanAutoPlaceLetter = false;
        ShowHelpButton(true);
    }

    private void ShowHelpButton(bool isShown)
    {
        if (_UIGameHUD != null && _UIGameHUD._HUDItems._HelpBtn != null)
            _UIGameHUD._HUDItems._HelpBtn.pVisible = isShown;
    }

    private void HighlightLetter(Letter letter)
    {
        var shown = letter._LetterRenderer!;
        if (!Tween.IsRunning(shown.Owner))
            Tween.ColorTo(
                shown.Owner,
                shown.Color,
                _HightlightColor,
                new TweenParam(HighlightTime, 6, true, EaseType.Linear)
            );
    }
}
