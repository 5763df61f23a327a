namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Effects of hovering, pressing and clicking a widget. One set is active at a time; another may play once.</summary>
public partial class UIWidget
{
    /// <summary>Time that the mouse must rest on a widget before its name is spoken, in seconds.</summary>
    private const float PointerRest = .4f;

    /// <summary>Time during which a spoken name isn't repeated after a tap, in seconds.</summary>
    private const float Remembered = 8;

    private UIEffects? mCurrentEffect;
    private double mCurrentEffectStartTime;
    private UIEffects? mCurrentOneTimeEffect;
    private Routine? mNaming;
    private double mNamedAt = double.NegativeInfinity;
    private bool mIsNamedByTap;

    private bool pHasName =>
        _HoverEffects._Clip._AudioClip != null && _HoverEffects._Clip._Settings._Pool == Speech.Pool;

    protected virtual void SelectEffect() =>
        ApplyEffect(
            mStateInHierarchy == WidgetState.DISABLED ? _DisabledEffects
            : mIsPressed ? _PressEffects
            : mIsHovering ? _HoverEffects
            : null
        );

    /// <summary>Animates every graphic from its current look to that of the effects, or back to its original look for null.</summary>
    public void ApplyEffect(UIEffects? effect)
    {
        if (ReferenceEquals(effect, mCurrentEffect))
            return;
        var left = mCurrentEffect;
        mCurrentEffect = effect;
        foreach (var state in mGraphicsStates)
        {
            if (state.pGraphic == null)
                continue;
            if (effect != null)
                mCurrentEffectStartTime = Clock.Real;
            Animate(state, left, effect);
        }
    }

    public void ResetEffects() => ApplyEffect(null);

    public void PlayOneTimeEffect(UIEffects? effect)
    {
        StopOneTimeEffectIfPlaying(mCurrentOneTimeEffect);
        effect?.PlayParticle(true);
        if (effect != null && !IsName(effect))
            effect.PlaySound(true);
        mCurrentOneTimeEffect = effect;
    }

    public void StopOneTimeEffectIfPlaying(UIEffects? effect)
    {
        if (effect == null || !ReferenceEquals(effect, mCurrentOneTimeEffect))
            return;
        effect.PlayParticle(false);
        if (!IsName(effect))
            effect.PlaySound(false);
        mCurrentOneTimeEffect = null;
    }

    public void SpeakWhenTapped(SoundClip? voice) => GiveVoice(_ClickEffects, voice);

    /// <summary>Sets the spoken name, heard when the mouse rests on the widget or after a tap that causes no other speech.</summary>
    public void SpeakUnderPointer(SoundClip? voice) => GiveVoice(_HoverEffects, voice);

    /// <summary>For editors of screens: adds an entry for each graphic to every type of effect.</summary>
    public void FillEffectReferences(UIEffects effects)
    {
        var graphics = mGraphicsStates.ConvertAll(state => state.pGraphic);
        effects._PositionEffect.FillReferences(graphics);
        effects._ScaleEffect.FillReferences(graphics);
        effects._ColorEffect.FillReferences(graphics);
        effects._SpriteEffect.FillReferences(graphics);
    }

    public virtual void FillAllEffectReferences()
    {
        Initialize(pParentUI, pParentWidget);
        FillEffectReferences(_ClickEffects);
        FillEffectReferences(_DisabledEffects);
        FillEffectReferences(_HoverEffects);
        FillEffectReferences(_PressEffects);
    }

    /// <summary>True if the effects contain the spoken name, whose playback is timed separately.</summary>
    private bool IsName(UIEffects effect) => ReferenceEquals(effect, _HoverEffects) && pHasName;

    private IEnumerator NameAfterRest()
    {
        yield return Wait.Seconds(PointerRest);
        SayName();
    }

    private void NameAfterTap()
    {
        if (!pHasName || Speech.pIsSpeaking && !ResourceManager.pIsTransition || Clock.Real - mNamedAt < Remembered)
            return;
        // A game that opens in place of the screen starts with its own voice-over.
        if (ResourceManager.pLevelLoading && !pVisibleInHierarchy)
            return;
        mIsNamedByTap = true;
        SayName();
    }

    private void SayName()
    {
        mNamedAt = Clock.Real;
        _HoverEffects.PlaySound(true);
    }

    /// <summary>Called for a tap on a locked widget: plays the press sound, and explains how to unlock it unless somebody speaks.</summary>
    private void SayHowItOpens()
    {
        if (
            mState != WidgetState.DISABLED
            || mParentState != WidgetState.INTERACTIVE
            || !mVisibleInHierarchy
            || _DisabledEffects._Clip._AudioClip == null
        )
            return;
        _PressEffects.PlaySound(true);
        if (!Speech.pIsSpeaking)
            _DisabledEffects.PlaySound(true);
    }

    /// <summary>Stops the spoken name when the pointer leaves. A name that was triggered by a tap plays to its end.</summary>
    private void StopNaming()
    {
        StopRoutine(mNaming);
        if (pHasName && !mIsNamedByTap)
            _HoverEffects.PlaySound(false);
        mIsNamedByTap = false;
    }

    private static void GiveVoice(UIEffects effects, SoundClip? voice)
    {
        if (voice == null)
            return;
        effects._Clip._AudioClip = voice;
        effects._Clip._Settings._Pool = Speech.Pool;
        effects._Clip._Settings._Priority = 0;
    }

    private void EndEffectAfterItsTime()
    {
        if (
            mCurrentEffect is { _MaxDuration: > 0 }
            && mCurrentEffectStartTime > 0
            && Clock.Real - mCurrentEffectStartTime > mCurrentEffect._MaxDuration
        )
            ApplyEffect(null);
    }

    private static void Animate(GraphicState state, UIEffects? left, UIEffects? entered)
    {
        var graphic = state.pGraphic;
        var sprite = entered?._SpriteEffect.Find(graphic);
        if (graphic is Image image && (sprite != null || left is { _SpriteEffect._UseEffect: true }))
            image.Sprite = sprite != null ? sprite._Sprite : state.pOriginalSprite;

        var place = FindChange(left?._PositionEffect, entered?._PositionEffect, graphic);
        var size = FindChange(left?._ScaleEffect, entered?._ScaleEffect, graphic);
        var color = FindChange(left?._ColorEffect, entered?._ColorEffect, graphic);
        if (place.Timing == null && size.Timing == null && color.Timing == null)
            return;
        Tween.Tween.Stop(graphic.Owner);
        if (state.FindTime(0, place.Timing, place.To == null) is { } moves)
        {
            // Reading it stores the original position, so this comes before the graphic is first moved.
            var home = state.pOriginalPosition;
            Tween.Tween.MoveLocalTo(
                graphic.Owner,
                graphic.Rect.LocalPosition,
                place.To?._Offset ?? home,
                new TweenParam(moves, place.Timing?._PositionEffect ?? EaseType.EaseOutQuad)
            );
        }
        if (state.FindTime(1, size.Timing, size.To == null) is { } grows)
            Tween.Tween.ScaleTo(
                graphic.Owner,
                graphic.Rect.LocalScale,
                size.To?._Scale ?? state.pOriginalScale,
                new TweenParam(grows, size.Timing?._ScaleEffect ?? EaseType.EaseOutQuad)
            );
        if (state.FindTime(2, color.Timing, color.To == null) is { } fades)
            Tween.Tween.ColorTo(
                graphic.Owner,
                graphic.Color,
                color.To?._Color ?? state.pOriginalColor,
                new TweenParam(fades, color.Timing?._ColorEffect ?? EaseType.EaseOutQuad)
            );
    }

    /// <summary>Returns the entry to animate to (null: the original look), and the one that sets the timing (the new or the old).</summary>
    private static (TData? To, TData? Timing) FindChange<TValue, TData>(
        UIEffects.EffectBase<TValue, TData>? left,
        UIEffects.EffectBase<TValue, TData>? entered,
        Graphic graphic
    )
        where TData : UIEffects.EffectData, new()
    {
        var to = entered?.Find(graphic);
        return (to, to ?? left?.Find(graphic));
    }
}
