/*
 * Holds what a caller can choose about a tween, to be passed to the methods of Tween. The
 * constructors without a curve lead to the one that sets all fields; those with a Curve lead to
 * another, which first calls that one with linear easing and then switches to the curve.
 * Tween.SetTweenParam reads the fields when a tween starts, so one object can serve several
 * tweens, and changes made later affect only those started afterwards.
 */
namespace DEZidaz.Tween;

/// <summary>Settings of a tween: duration or speed, delay, loops and easing. They are copied when the tween starts.</summary>
[SceneRecord]
public class TweenParam
{
    /// <summary>Seconds per run for the "To" calls, units per second for the "By" calls.</summary>
    public float _DurationOrSpeed = 1;
    /// <summary>
    /// Seconds before the movement begins. With a delay of .5 and a duration of .5, the object is
    /// halfway after .75 seconds.
    /// </summary>
    public float _Delay;

    /// <summary>Number of runs from start to end; loops for ever if below 0.</summary>
    public int _LoopCount = 1;

    /// <summary>Goes back to the start after each run, which takes the same time again.</summary>
    public bool _PingPong;

    /// <summary>Easing function, unless <see cref="_UseAnimationCurve"/> is set.</summary>
    public EaseType _Type;
    /// <summary>
    /// Must be set together with _AnimationCurve, as the constructors with a Curve do. _Type is
    /// then still Linear but has no say.
    /// </summary>
    public bool _UseAnimationCurve;
    /// <summary>
    /// Null unless a curve was given, which is fine as long as the flag above is false.
    /// </summary>
    public Curve? _AnimationCurve;

    /// <summary>
    /// Leaves the initial values of the fields: a duration or speed of 1, one run, no delay and no
    /// callback.
    /// </summary>
    public TweenParam() { }

    /// <summary>
    /// Easing is linear, also for the tweens that Tween starts without settings from the caller,
    /// such as shakes and timers.
    /// </summary>
    public TweenParam(float durationOrSpeed, OnAnimationCompleteCallback? onAnimationCompleteCallback = null)
        : this(durationOrSpeed, 0, 1, false, EaseType.Linear, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, 1, false, type, onAnimationCompleteCallback) { }

    /// <summary>
    /// Differs from the next constructor only in the type of the second argument. Write 2f for a
    /// delay of two seconds: a plain 2 is an int and means two runs.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        float delay,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, 1, false, type, onAnimationCompleteCallback) { }

    /// <summary>
    /// Chosen for an int as the second argument; the delay is then 0.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        int loopCount,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, loopCount, false, type, onAnimationCompleteCallback) { }

    /// <summary>
    /// One run there and one back: with a duration of .5 the object is at the end after half a
    /// second and at its start again after a whole one.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        bool pingPong,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, 1, pingPong, type, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        float delay,
        int loopCount,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, loopCount, false, type, onAnimationCompleteCallback) { }

    /// <summary>
    /// Here, too, the second argument must be a float; an int selects the overload with the loop
    /// count.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        float delay,
        bool pingPong,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, 1, pingPong, type, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        int loopCount,
        bool pingPong,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, loopCount, pingPong, type, onAnimationCompleteCallback) { }

    /// <summary>
    /// The constructors without a curve end here, so a new setting needs its default in their
    /// calls. The flag for the curve stays false.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        float delay,
        int loopCount,
        bool pingPong,
        EaseType type,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
    {
        _DurationOrSpeed = durationOrSpeed;
        _Delay = delay;
        _LoopCount = loopCount;
        _PingPong = pingPong;
        _Type = type;
        pOnTweenCompleteCallback = onAnimationCompleteCallback;
    }

    public TweenParam(
        float durationOrSpeed,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, 1, false, animationCurve, onAnimationCompleteCallback) { }

    /// <summary>
    /// The same trap as with the easing types: 2f is a delay, 2 a number of runs.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        float delay,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, 1, false, animationCurve, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        int loopCount,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, loopCount, false, animationCurve, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        bool pingPong,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, 1, pingPong, animationCurve, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        float delay,
        int loopCount,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, loopCount, false, animationCurve, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        float delay,
        bool pingPong,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, 1, pingPong, animationCurve, onAnimationCompleteCallback) { }

    public TweenParam(
        float durationOrSpeed,
        int loopCount,
        bool pingPong,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, 0, loopCount, pingPong, animationCurve, onAnimationCompleteCallback) { }

    /// <summary>
    /// The constructors with a curve end here. Linear only fills the place of the easing type.
    /// </summary>
    public TweenParam(
        float durationOrSpeed,
        float delay,
        int loopCount,
        bool pingPong,
        Curve animationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback = null
    )
        : this(durationOrSpeed, delay, loopCount, pingPong, EaseType.Linear, onAnimationCompleteCallback)
    {
        // Without the flag the tween would follow _Type, and the curve would be ignored.
        _UseAnimationCurve = true;
        _AnimationCurve = animationCurve;
    }

    /// <summary>
    /// Can still be set after construction, but only until the tween starts, because it is handed
    /// over then.
    /// </summary>
    public OnAnimationCompleteCallback? pOnTweenCompleteCallback { get; set; }

    /// <summary>
    /// Looked up from _Type at each read, so it follows a later change of that field. It gives a
    /// function even if an animation curve is in use.
    /// </summary>
    public CustomCurve pCustomAnimationCurve => Tween.GetCustomCurve(_Type);
}
