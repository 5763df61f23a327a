/*
 * Turns calls for many kinds of animation into tweeners and hands them to TweenUpdater. A public
 * call picks the method that writes the value; the private Start overloads widen start and end to
 * Vector4, so that a single ValueTweener serves floats, vectors and colors. GetDeltaMove converts
 * the duration or speed to progress per second, and SetTweenParam passes that and the settings to
 * the tweener before adding it. Shakes, timers and clips bring their own tweeners but end in
 * SetTweenParam, too. Stop, Pause and IsRunning find tweeners by their target object.
 */
namespace DEZidaz.Tween;

using System.Globalization;

/// <summary>
/// Starts, pauses and stops tweens: animations of position, rotation, scale, color, alpha, number texts and scrolling. "To" calls take a
/// duration, "By" calls a speed; both take the start and the end value. A new tween doesn't replace one that is already running: stop that
/// one first.
/// </summary>
public static class Tween
{
    /// <summary>
    /// The result takes start, end and progress: curve(2, 4, 0) is about 2 and curve(2, 4, 1) about
    /// 4.
    /// </summary>
    public static CustomCurve GetCustomCurve(EaseType easeType) => EaseCurve.Get(easeType);

    /// <summary>
    /// Moves in world space. The last argument makes _DurationOrSpeed count as seconds.
    /// </summary>
    public static void MoveTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetPosition, tweenParam, true);

    /// <summary>
    /// With false as the last argument the duration follows from the distance: 3 units at a speed
    /// of 180 take 1/60 second.
    /// </summary>
    public static void MoveBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetPosition, tweenParam, false);

    /// <summary>
    /// The Vector2 overload of SetPosition is bound here, so Z stays as it is, and the distance for
    /// MoveBy is measured in the plane.
    /// </summary>
    public static void MoveTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetPosition, tweenParam, true);

    public static void MoveBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetPosition, tweenParam, false);

    /// <summary>
    /// The tween is registered under the owner of the RectTransform, so that is the object to give
    /// to Stop, Pause or IsRunning. The values are anchored positions, not world ones.
    /// </summary>
    public static void MoveTo(RectTransform tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject.Owner, from, to, tweenObject.SetPosition, tweenParam, true);

    public static void MoveBy(RectTransform tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject.Owner, from, to, tweenObject.SetPosition, tweenParam, false);

    public static void MoveTo(RectTransform tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject.Owner, from, to, tweenObject.SetPosition, tweenParam, true);

    public static void MoveBy(RectTransform tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject.Owner, from, to, tweenObject.SetPosition, tweenParam, false);

    /// <summary>
    /// Works in the space of the parent, so the object still follows a parent that moves meanwhile.
    /// </summary>
    public static void MoveLocalTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalPosition, tweenParam, true);

    public static void MoveLocalBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalPosition, tweenParam, false);

    public static void MoveLocalTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalPosition, tweenParam, true);

    public static void MoveLocalBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalPosition, tweenParam, false);

    public static void ScaleTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalScale, tweenParam, true);

    /// <summary>
    /// The speed is in scale units per second, measured over all three axes together: from (0, 0,
    /// 0) to (1, 1, 1) is a distance of about 1.73.
    /// </summary>
    public static void ScaleBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalScale, tweenParam, false);

    public static void ScaleTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalScale, tweenParam, true);

    public static void ScaleBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalScale, tweenParam, false);

    /// <summary>Interpolates each Euler angle by itself, not along the shortest arc: from 350 to 10 degrees it turns backwards.</summary>
    public static void RotateTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetRotation, tweenParam, true);

    /// <summary>
    /// The speed is in degrees per second along the straight line between the two angle triples:
    /// from (0, 0, 0) to (30, 40, 0) is 50, which takes half a second at a speed of 100.
    /// </summary>
    public static void RotateBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetRotation, tweenParam, false);

    public static void RotateLocalTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalRotation, tweenParam, true);

    public static void RotateLocalBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) =>
        Start(tweenObject, from, to, tweenObject.Transform.SetLocalRotation, tweenParam, false);

    /// <summary>Changes the color of a renderer, or of a graphic if there is none.</summary>
    public static void ColorTo(SceneObject tweenObject, Color from, Color to, TweenParam tweenParam) =>
        Color(tweenObject, from, to, tweenParam, true);

    /// <summary>
    /// The distance counts all four channels, alpha included: opaque black to opaque white is about
    /// 1.73, so a speed of 1 takes about 1.73 seconds.
    /// </summary>
    public static void ColorBy(SceneObject tweenObject, Color from, Color to, TweenParam tweenParam) =>
        Color(tweenObject, from, to, tweenParam, false);

    /// <summary>Fades a renderer, or all graphics of a canvas group if there is none.</summary>
    public static void AlphaTo(SceneObject tweenObject, float from, float to, TweenParam tweenParam) =>
        Alpha(tweenObject, from, to, tweenParam, true);

    /// <summary>
    /// A full fade is a distance of 1, so a speed of 2 takes half a second.
    /// </summary>
    public static void AlphaBy(SceneObject tweenObject, float from, float to, TweenParam tweenParam) =>
        Alpha(tweenObject, from, to, tweenParam, false);

    /// <summary>
    /// Shows whole numbers only; fractions between them are cut off, not rounded.
    /// </summary>
    public static void TextCounterTo(SceneObject tweenObject, float from, float to, TweenParam tweenParam) =>
        TextCounter(tweenObject, from, to, tweenParam, true);

    /// <summary>
    /// The speed is in counts per second: from 0 to 100 at a speed of 50 takes 2 seconds.
    /// </summary>
    public static void TextCounterBy(SceneObject tweenObject, float from, float to, TweenParam tweenParam) =>
        TextCounter(tweenObject, from, to, tweenParam, false);

    public static void ScrollTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Scroll(tweenObject, from, to, tweenParam, true);

    public static void ScrollBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) =>
        Scroll(tweenObject, from, to, tweenParam, false);

    /// <summary>
    /// The constructor of the shake looks through the tweeners already running for another shake of
    /// this object and takes over its resting place. It must therefore run before the new shake is
    /// added, which it does as an argument of Start.
    /// </summary>
    public static void Shake(
        SceneObject tweenObject,
        float duration,
        float shakeAmount,
        OnAnimationCompleteCallback? onAnimationCompleteCallback
    ) => Start(new Shake(tweenObject, shakeAmount, flat: false), 1 / duration, onAnimationCompleteCallback);

    /// <summary>
    /// Like Shake, but Z keeps whatever value it has at each write.
    /// </summary>
    public static void Shake2D(
        SceneObject tweenObject,
        float duration,
        float shakeAmount,
        OnAnimationCompleteCallback? onAnimationCompleteCallback
    ) => Start(new Shake(tweenObject, shakeAmount, flat: true), 1 / duration, onAnimationCompleteCallback);

    /// <summary>
    /// Returns no handle, and the object that carries the timer is created inside, so the caller
    /// can't stop a single timer through Stop.
    /// </summary>
    public static void Timer(float delay, OnAnimationCompleteCallback onDelayReachesCallback) =>
        Start(new TimerTweener(), 1 / delay, onDelayReachesCallback);

    /// <summary>
    /// Needs a ClipPlayer on the object. Without one nothing starts and the callback isn't called,
    /// so don't let a game step depend on it alone.
    /// </summary>
    public static void PlayAnim(
        SceneObject tweenObject,
        string name,
        OnAnimationCompleteCallback? onAnimationCompleteCallback
    )
    {
        // The rate is 0 because no duration is known here; the tweener gets the player and the
        // name of the clip instead.
        if (tweenObject.Get<ClipPlayer>() is { } player)
            Start(new ClipTweener(tweenObject, player, name), 0, onAnimationCompleteCallback);
        else
            Log.Info("Aniamtion component has not been attached to this game object: " + tweenObject.Name);
    }

    /// <summary>
    /// Cancels all tweens of an object where they are, without calling their callbacks. Only a pop-in jumps to its full size.
    /// </summary>
    public static void Stop(SceneObject tweenObject)
    {
        // The pop-in is ended first, while its object can still be used; a null object skips this
        // step only.
        if (tweenObject != null)
            tweenObject.EndPopIn();
        // Stands outside the null check, so the updater is asked to remove the tweens even of an
        // object that compares equal to null.
        TweenUpdater.pInstance.Remove(tweenObject!);
    }

    /// <summary>
    /// Applies to all tweeners the object has at this moment; one started later runs even if the
    /// others are paused. An object without tweens is left alone.
    /// </summary>
    public static void Pause(SceneObject tweenObject, bool state)
    {
        // ReferenceEquals compares the identity of the objects, whatever the == operator of
        // SceneObject does.
        foreach (var tweener in TweenUpdater.pTweeners)
            if (ReferenceEquals(tweener.pTweenObject, tweenObject))
                tweener.pState = state ? TweenState.PAUSE : TweenState.RUNNING;
    }

    /// <summary>
    /// One running tweener is enough. An object whose tweeners are all paused counts as not
    /// running.
    /// </summary>
    public static bool IsRunning(SceneObject tweenObject) =>
        TweenUpdater.pTweeners.Any(tweener =>
            ReferenceEquals(tweener.pTweenObject, tweenObject) && tweener.pState == TweenState.RUNNING
        );

    /// <summary>
    /// Switches the updater itself and leaves the state of the tweeners alone. Objects paused one
    /// by one thus stay paused when everything goes on, and IsRunning can be true during the pause.
    /// </summary>
    public static void PauseAll(bool state) => TweenUpdater.pInstance.Enabled = !state;

    /// <summary>Starts a tweener; <paramref name="deltaMove"/> is its progress per second, where 1 is a whole run.</summary>
    public static void SetTweenParam(Tweener tweener, float deltaMove, TweenParam tweenParam)
    {
        // The duration or speed isn't passed on, as it is already contained in deltaMove. Both
        // kinds of curve are, together with the flag that chooses between them.
        tweener.SetData(
            deltaMove,
            tweenParam._Delay,
            tweenParam._LoopCount,
            tweenParam._PingPong,
            tweenParam._UseAnimationCurve,
            tweenParam._AnimationCurve,
            tweenParam.pCustomAnimationCurve,
            tweenParam.pOnTweenCompleteCallback
        );
        // Comes last, so that the updater gets a tweener with all its settings.
        TweenUpdater.Add(tweener);
    }

    /// <summary>Converts a duration in seconds, or a speed in units per second, to progress per second.</summary>
    public static float GetDeltaMove(Vector4 from, Vector4 to, float factor, bool isTimeDepndent) =>
        isTimeDepndent ? 1 / factor : factor / Vector4.Distance(from, to);

    /// <summary>
    /// The added zeros don't change the distance. A duration of .5 gives 2 runs per second; a speed
    /// of 180 over 3 units gives 60.
    /// </summary>
    public static float GetDeltaMove(Vector3 from, Vector3 to, float factor, bool isTimeDepndent) =>
        GetDeltaMove(new Vector4(from, 0), new Vector4(to, 0), factor, isTimeDepndent);

    /// <summary>
    /// If start and end are equal, a positive speed is divided by 0. With floats that gives
    /// infinity, not an exception, just as a duration of 0 does.
    /// </summary>
    public static float GetDeltaMove(Vector2 from, Vector2 to, float factor, bool isTimeDepndent) =>
        GetDeltaMove(new Vector3(from, 0), new Vector3(to, 0), factor, isTimeDepndent);

    /// <summary>
    /// The distance has no sign, so counting down works like counting up: from 100 to 0 at a speed
    /// of 50 gives .5 per second.
    /// </summary>
    public static float GetDeltaMove(float from, float to, float factor, bool isTimeDepndent) =>
        GetDeltaMove(new Vector2(from, 0), new Vector2(to, 0), factor, isTimeDepndent);

    /// <summary>
    /// If the object can't show a color, this logs its name and starts nothing, so the callback of
    /// the settings isn't called either.
    /// </summary>
    private static void Color(SceneObject target, Color from, Color to, TweenParam param, bool timed)
    {
        // The renderer wins if the object has both. The component is looked up once, here, and not
        // again for each frame.
        Action<Vector4>? write =
            target.Get<Renderer>() is { } renderer ? renderer.SetColor
            : target.Get<Graphic>() is { } graphic ? graphic.SetColor
            : null;
        if (write == null)
            Log.Info("================  Color Component Not Available ================= " + target.Name);
        else
            Start(
                target,
                new Vector4(from.R, from.G, from.B, from.A),
                new Vector4(to.R, to.G, to.B, to.A),
                write,
                param,
                timed
            );
    }

    private static void Alpha(SceneObject target, float from, float to, TweenParam param, bool timed)
    {
        // A canvas group has a plain property for its alpha, hence the lambda in place of an
        // extension method.
        Action<float>? write =
            target.Get<Renderer>() is { } renderer ? renderer.SetAlpha
            : target.Get<CanvasGroup>() is { } group ? alpha => group.Alpha = alpha
            : null;
        if (write == null)
            Log.Info("================  Renderer Component Not Available ================= " + target.Name);
        else
            Start(target, from, to, write, param, timed);
    }

    /// <summary>
    /// Writes the text only when the whole number changes, though the tween delivers a new value
    /// far more often.
    /// </summary>
    private static void TextCounter(SceneObject target, float from, float to, TweenParam param, bool timed)
    {
        // A Text is preferred to a TextMesh; both are written through SetText.
        Action<string>? write =
            target.Get<Text>() is { } text ? text.SetText
            : target.Get<TextMesh>() is { } mesh ? mesh.SetText
            : null;
        if (write == null)
        {
            Log.Info("================  Text Component Not Available ================= " + target.Name);
            // Leaves before anything is started, so no callback follows.
            return;
        }
        // Captured by the lambda below and so kept from one write to the next, separately for each
        // tween. Null differs from every number, which makes sure that the first value is written.
        int? last = null;
        Start(
            target,
            from,
            to,
            value =>
            {
                // The cast cuts toward zero: 3.2 and 3.9 both give 3, and the second of them is
                // skipped.
                if (last == (int)value)
                    return;
                last = (int)value;
                // The invariant culture keeps the digits and the minus sign the same whatever the
                // language of the device.
                write(last.Value.ToString(CultureInfo.InvariantCulture));
            },
            param,
            timed
        );
    }

    private static void Scroll(SceneObject target, Vector2 from, Vector2 to, TweenParam param, bool timed)
    {
        // Only a ScrollView can be scrolled; for other objects the name is logged and no callback
        // follows.
        if (target.Get<ScrollView>() is { } view)
            Start(target, from, to, place => view.Place = place, param, timed);
        else
            Log.Info("================  ScrollRect Component Not Available ================= " + target.Name);
    }

    /// <summary>
    /// The value travels in X. The other components are 0 at both ends, so they add nothing to the
    /// distance that GetDeltaMove measures.
    /// </summary>
    private static void Start(
        SceneObject target,
        float from,
        float to,
        Action<float> write,
        TweenParam param,
        bool timed
    ) => Start(target, new Vector4(from, 0, 0, 0), new Vector4(to, 0, 0, 0), value => write(value.X), param, timed);

    /// <summary>
    /// AsVector2 takes X and Y, the components filled here, and drops the two zeros.
    /// </summary>
    private static void Start(
        SceneObject target,
        Vector2 from,
        Vector2 to,
        Action<Vector2> write,
        TweenParam param,
        bool timed
    ) => Start(target, new Vector4(from, 0, 0), new Vector4(to, 0, 0), value => write(value.AsVector2()), param, timed);

    private static void Start(
        SceneObject target,
        Vector3 from,
        Vector3 to,
        Action<Vector3> write,
        TweenParam param,
        bool timed
    ) => Start(target, new Vector4(from, 0), new Vector4(to, 0), value => write(value.AsVector3()), param, timed);

    /// <summary>
    /// All value tweens end up here. The rate is worked out from the same start and end that the
    /// tweener gets, so progress 1 is reached exactly one distance later.
    /// </summary>
    private static void Start(
        SceneObject target,
        Vector4 from,
        Vector4 to,
        Action<Vector4> write,
        TweenParam param,
        bool timed
    ) =>
        SetTweenParam(
            new ValueTweener(target, from, to, write),
            GetDeltaMove(from, to, param._DurationOrSpeed, timed),
            param
        );

    /// <summary>
    /// For tweeners that don't interpolate between two values. The 0 is a duration that
    /// SetTweenParam doesn't read, since the rate is given; what counts are the other defaults: no
    /// delay, one run, linear.
    /// </summary>
    private static void Start(Tweener tweener, float rate, OnAnimationCompleteCallback? callback) =>
        SetTweenParam(tweener, rate, new TweenParam(0, callback));
}
