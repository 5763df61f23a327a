namespace ZVQMiniGames.Sequence.NameMatch;

using DEZidaz.Tween;

/// <summary>A hand carries the next letter to its place; whoever asks for help gets it placed.</summary>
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

    /// <summary>The child goes on by itself.</summary>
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

    /// <summary>There is no question but the name.</summary>
    public override void OnSpeakerClick() => _ShortIntroVO.Play(null);

    public void AutoPlaceLetter()
    {
        if (pNext is not var (block, place))
            return;
        var from = block._Object.Transform.Position;
        PlaceLetter(block, place);
        Tween.MoveTo(block._Object, from, place._Position, new TweenParam(.5f, EaseType.EaseInOutSine));
    }

    /// <summary>To its own place, or else to the last one.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        pNext is var (block, place) ? (block._Object, (isRight ? place : mWaterMarkedLetters[^1])._Object) : null;

    /// <summary>Only the next place takes a letter.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => FindMove(true)?.Where;

    /// <summary>The letter that comes next blinks.</summary>
    public void HighlightDraggableLetter()
    {
        if (pNext is var (block, _))
            HighlightLetter(block);
    }

    /// <summary>The next place and its letter blink at each other.</summary>
    public void HighlightPlacedHolderAndDraggableLetter()
    {
        if (pNext is not var (block, place))
            return;
        HighlightLetter(block);
        HighlightLetter(place);
    }

    /// <summary>The youngest can take only the next letter: whoever reaches for another one sees which it is.</summary>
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
