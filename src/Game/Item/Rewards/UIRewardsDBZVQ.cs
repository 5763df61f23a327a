namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The end of a game: a star for a win, and the buttons to play again or go on.</summary>
public class UIRewardsDBZVQ : UI
{
    public UIWidget? _TxtTitle, _TxtScore, _Star;
    public UIButton? _BtnReplay, _BtnNext;
    public LocaleString _WonTitle = new("You did it!");
    public LocaleString _LostTitle = new("Try again!");
    public Particles? _Confetti;
    public SoundClip? _RewardSFX;
    public SoundClip? _RewardVO;

    /// <summary>Seconds between the press and the way on.</summary>
    public float _NextDelay = .3f;

    private Action? mOnReplay, mOnNext;

    public void Show(int inScore, Action? inOnReplay, Action? inOnNext, bool inGameWon)
    {
        (mOnReplay, mOnNext) = (inOnReplay, inOnNext);
        Owner.Active = true;
        pVisible = true;
        SetExclusive();
        Write(_TxtTitle, (inGameWon ? _WonTitle : _LostTitle).GetLocalizedString());
        Write(_TxtScore, $"{inScore}");
        if (_BtnNext != null) _BtnNext.pState = inGameWon ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (!inGameWon) return;
        // One after the other: the voice would drown the star.
        Speech.Say(_RewardSFX, _RewardVO);
        if (_Confetti != null) _Confetti.Play();
        if (_Star != null) Tween.Tween.ScaleTo(_Star.Owner, new Vector2(.1f), Vector2.One, new TweenParam(.7f, EaseType.EaseOutBack));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnReplay) mOnReplay?.Invoke();
        else if (widget == _BtnNext) StartRoutine(GoOn());
    }

    private static void Write(UIWidget? widget, string text)
    {
        if (widget != null) widget.pText = text;
    }

    private IEnumerator GoOn()
    {
        pState = WidgetState.DISABLED;
        yield return Wait.Seconds(_NextDelay);
        RemoveExclusive();
        pVisible = false;
        mOnNext?.Invoke();
    }
}
