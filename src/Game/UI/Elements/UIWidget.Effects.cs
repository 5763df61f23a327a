namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>How a widget answers to hover, press and click: one set of effects is in force, another may play once.</summary>
public partial class UIWidget
{
    /// <summary>Seconds that a pointer rests on something before it hears the name.</summary>
    private const float PointerRest = .4f;

    /// <summary>Seconds in which nobody needs to hear the name again.</summary>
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

    /// <summary>Carries every graphic from where it is to the set's values, or back to its own.</summary>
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

    /// <summary>Its name. A finger, which never rests above it, hears that after a tap that isn't answered with other words.</summary>
    public void SpeakUnderPointer(SoundClip? voice) => GiveVoice(_HoverEffects, voice);

    /// <summary>For who builds a screen: an entry for each graphic in every kind of a set.</summary>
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

    /// <summary>What is said under a pointer has its own time.</summary>
    private bool IsName(UIEffects effect) => ReferenceEquals(effect, _HoverEffects) && pHasName;

    private IEnumerator NameAfterRest()
    {
        yield return Wait.Seconds(PointerRest);
        SayName();
    }

    private void NameAfterTap()
    {
        if (!pHasName || Speech.pIsSpeaking || Clock.Real - mNamedAt < Remembered)
            return;
        mIsNamedByTap = true;
        SayName();
    }

    private void SayName()
    {
        mNamedAt = Clock.Real;
        _HoverEffects.PlaySound(true);
    }

    /// <summary>Who has tapped hears the name to its end.</summary>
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
        // Into the new set with its timing, else back with that of the old one.
        var moveTo = entered?._PositionEffect.Find(graphic);
        var moveBack = left?._PositionEffect.Find(graphic);
        var scaleTo = entered?._ScaleEffect.Find(graphic);
        var scaleBack = left?._ScaleEffect.Find(graphic);
        var colorTo = entered?._ColorEffect.Find(graphic);
        var colorBack = left?._ColorEffect.Find(graphic);
        var spriteTo = entered?._SpriteEffect.Find(graphic);
        var changesSprite = spriteTo != null || left is { _SpriteEffect._UseEffect: true };
        if (changesSprite && graphic is Image image)
            image.Sprite = spriteTo != null ? spriteTo._Sprite : state.pOriginalSprite;
        if (
            moveTo == null
            && moveBack == null
            && scaleTo == null
            && scaleBack == null
            && colorTo == null
            && colorBack == null
        )
            return;

        Tween.Tween.Stop(graphic.Owner);
        if (state.FindTime(0, moveTo ?? moveBack, moveTo == null) is { } move)
        {
            var home = state.pOriginalPosition;
            Tween.Tween.MoveLocalTo(
                graphic.Owner,
                graphic.Rect.LocalPosition,
                moveTo?._Offset ?? home,
                new TweenParam(move, (moveTo ?? moveBack)?._PositionEffect ?? EaseType.EaseOutQuad)
            );
        }
        if (state.FindTime(1, scaleTo ?? scaleBack, scaleTo == null) is { } scale)
            Tween.Tween.ScaleTo(
                graphic.Owner,
                graphic.Rect.LocalScale,
                scaleTo?._Scale ?? state.pOriginalScale,
                new TweenParam(scale, (scaleTo ?? scaleBack)?._ScaleEffect ?? EaseType.EaseOutQuad)
            );
        if (state.FindTime(2, colorTo ?? colorBack, colorTo == null) is { } color)
            Tween.Tween.ColorTo(
                graphic.Owner,
                graphic.Color,
                colorTo?._Color ?? state.pOriginalColor,
                new TweenParam(color, (colorTo ?? colorBack)?._ColorEffect ?? EaseType.EaseOutQuad)
            );
    }
}
