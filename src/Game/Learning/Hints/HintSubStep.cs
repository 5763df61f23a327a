namespace ZVQMiniGames;

using DEZidaz.Tween;

/// <summary>Part of a hint step: one effect on one object. Parts with the same order play at the same time.</summary>
[SceneRecord]
public class HintSubStep
{
    public string _Name = "";
    public SceneObject? _EffectObject;

    /// <summary>Name by which the object is looked up in the scene if none is set.</summary>
    public string m_EffectObjectName = "";
    public HintEffect _Effect;

    /// <summary>Scale or world position at the start of the effect.</summary>
    public Vector3 _StartValue;

    /// <summary>Scale or world position at the end of the effect.</summary>
    public Vector3 _EndValue;

    /// <summary>Duration in seconds; -1 to blink until stopped.</summary>
    public float _BlinkDuration;

    /// <summary>Time for which the object is hidden, and then visible, in seconds.</summary>
    public float _Blinkfrequency = .5f;
    public int _Order;
    public SoundClip? m_Clip;

    /// <summary>True if the effect plays on a copy of the object, which is destroyed afterward.</summary>
    public bool _MakeInstance;
    public TweenParam? _TweenParam = new();
    public AnimatorInfo? _AnimatorInfo;

    /// <summary>Animator of the guide hand. A hint without one is a drag hint.</summary>
    public Animator? _Animator;

    private UIAnim2D? mFlashAnimation;
    private ObjectFlash? mFlash;

    static HintSubStep() => Stage.Resetting += () => OnComplete = null;

    public HintSubStep() { }

    public HintSubStep(
        SceneObject? effectObject,
        HintEffect effect,
        Vector3 startValue,
        Vector3 endValue,
        TweenParam? tweenParam,
        int order,
        bool makeInstance,
        AnimatorInfo? animatorInfo,
        Animator? animator
    )
    {
        _EffectObject = effectObject;
        _Effect = effect;
        _StartValue = startValue;
        _EndValue = endValue;
        _TweenParam = tweenParam;
        _Order = order;
        _MakeInstance = makeInstance;
        _AnimatorInfo = animatorInfo;
        _Animator = animator;
    }

    public HintSubStep(
        SceneObject? effectObject,
        HintEffect effect,
        int order,
        float blinkDuration,
        float blinkFrequency
    )
    {
        _EffectObject = effectObject;
        _Effect = effect;
        _Order = order;
        _BlinkDuration = blinkDuration;
        _Blinkfrequency = blinkFrequency;
    }

    /// <summary>Copies everything but the sound and the name of the object.</summary>
    public HintSubStep(HintSubStep source, string name, int order)
        : this(
            source._EffectObject,
            source._Effect,
            source._StartValue,
            source._EndValue,
            source._TweenParam,
            order,
            source._MakeInstance,
            source._AnimatorInfo,
            source._Animator
        )
    {
        _Name = name;
        _BlinkDuration = source._BlinkDuration;
        _Blinkfrequency = source._Blinkfrequency;
    }

    /// <summary>Called when a part has ended. Set by the step that plays.</summary>
    public static Action? OnComplete { get; set; }

    /// <summary>Bounding box of the whole path if this is a section of one, so that the hand isn't mirrored half-way.</summary>
    internal (Vector3 Low, Vector3 High)? WholeWay { get; set; }

    /// <summary>Object on which the effect plays: the original or its copy.</summary>
    public SceneObject? mHintObject { get; private set; }

    /// <summary>Sets the values of the effect, and its object unless that is null.</summary>
    public void UpdateData(SceneObject? effectObject, Vector3 startValue, Vector3 endValue)
    {
        if (effectObject != null)
            _EffectObject = effectObject;
        _StartValue = startValue;
        _EndValue = endValue;
    }

    public bool IsDragHint() => _Animator == null;

    public void Play()
    {
        if (_TweenParam != null)
            _TweenParam.pOnTweenCompleteCallback = _ => OnEffectComplete();
        if (_EffectObject == null && m_EffectObjectName.Length > 0)
            _EffectObject = Stage.Find(m_EffectObjectName);
        if (_EffectObject == null)
        {
            ZVDebug.LogError($"The hint {_Name} has nothing to show.");
            OnEffectComplete();
            return;
        }
        mHintObject = _MakeInstance ? _EffectObject.Copy(_EffectObject.Parent) : _EffectObject;
        if (_MakeInstance)
            mHintObject.Active = true;
        if (m_Clip != null)
            SoundChannel.Play(m_Clip);
        if (_Effect == HintEffect.Scale)
            ScaleEffect();
        else if (_Effect == HintEffect.Position)
            PositionEffect();
        else if (_Effect is HintEffect.Activate or HintEffect.Deactivate)
            ActivateObject(_Effect == HintEffect.Activate);
        else if (_Effect == HintEffect.Flash)
            FlashEffect();
        else
            BlinkEffect();
        if (_Animator != null)
            _Animator.Apply(_AnimatorInfo);
    }

    public void Stop()
    {
        if (mHintObject == null)
            return;
        Tween.Stop(mHintObject);
        StopFlash();
        if (Blink.pInstance is { } blink)
            blink.Stop();
        if (IsDragHint() && Trail.pInstance is { } trail)
            trail.Stop();
        RemoveCopy();
    }

    public void ScaleEffect() => Tween.ScaleTo(mHintObject!, _StartValue, _EndValue, _TweenParam!);

    public void PositionEffect()
    {
        mHintObject!.Transform.Position = _StartValue;
        if (mHintObject.GetAbove<Canvas>() is { } canvas)
        {
            var (from, to) = WholeWay ?? (_StartValue, _EndValue);
            mHintObject.Transform.LocalScale = PointingHand.FindScale(
                UIUtility.WorldToScreenPoint(from, canvas.Camera),
                UIUtility.WorldToScreenPoint(to, canvas.Camera)
            );
        }
        Tween.MoveTo(mHintObject, _StartValue, _EndValue, _TweenParam!);
        if (IsDragHint() && Trail.pInstance is { } trail)
            trail.DrawTrail(_StartValue, _EndValue);
    }

    public void ActivateObject(bool isActive)
    {
        mHintObject!.Active = isActive;
        OnEffectComplete();
    }

    public void FlashEffect()
    {
        ForgetFlash();
        if (mHintObject!.Get<UIAnim2D>() is { } animation)
        {
            mFlashAnimation = animation;
            animation.OnAnimationComplete += OnFlashEnd;
            animation.Play("Flash");
        }
        else if (mHintObject.Get<ObjectFlash>() is { IsActive: true } flash)
        {
            mFlash = flash;
            flash.OnAnimationComplete += OnFlashEnd;
            flash.Play();
        }
    }

    public void BlinkEffect()
    {
        if (Blink.pInstance is not { } blink)
        {
            OnEffectComplete();
            return;
        }
        blink.OnBlinkComplete = OnEffectComplete;
        blink.Play(mHintObject!, _BlinkDuration, _Blinkfrequency);
    }

    public void StopFlash()
    {
        var animation = mFlashAnimation;
        var flash = mFlash;
        // Unsubscribe first, since a stop would count as an end.
        ForgetFlash();
        if (animation != null)
            animation.Stop("Flash");
        if (flash != null)
            flash.Stop();
    }

    public void OnEffectComplete()
    {
        RemoveCopy();
        OnComplete?.Invoke();
    }

    private void OnFlashEnd()
    {
        ForgetFlash();
        OnEffectComplete();
    }

    private void ForgetFlash()
    {
        if (mFlashAnimation != null)
            mFlashAnimation.OnAnimationComplete -= OnFlashEnd;
        if (mFlash != null)
            mFlash.OnAnimationComplete -= OnFlashEnd;
        mFlashAnimation = null;
        mFlash = null;
    }

    private void RemoveCopy()
    {
        if (!_MakeInstance || mHintObject == null)
            return;
        StageObject.Destroy(mHintObject);
        mHintObject = null;
    }
}
