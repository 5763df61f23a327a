namespace DEZidaz.Tween;

/// <summary>
/// Moves, turns, fades and counts things. "To" calls take a duration, "By" calls a speed; both are given both ends. A call
/// doesn't replace a tween that runs already: stop that one first.
/// </summary>
public static class Tween
{
    public static CustomCurve GetCustomCurve(EaseType easeType) => EaseCurve.Get(easeType);

    public static void MoveTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, true);
    public static void MoveBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, false);
    public static void MoveTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, true);
    public static void MoveBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, false);
    public static void MoveTo(RectTransform tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, true);
    public static void MoveBy(RectTransform tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, false);
    public static void MoveTo(RectTransform tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, true);
    public static void MoveBy(RectTransform tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Move(tweenObject, from, to, tweenParam, false);
    public static void MoveLocalTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => MoveLocal(tweenObject, from, to, tweenParam, true);
    public static void MoveLocalBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => MoveLocal(tweenObject, from, to, tweenParam, false);
    public static void MoveLocalTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => MoveLocal(tweenObject, from, to, tweenParam, true);
    public static void MoveLocalBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => MoveLocal(tweenObject, from, to, tweenParam, false);
    public static void ScaleTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Scale(tweenObject, from, to, tweenParam, true);
    public static void ScaleBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Scale(tweenObject, from, to, tweenParam, false);
    public static void ScaleTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Scale(tweenObject, from, to, tweenParam, true);
    public static void ScaleBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Scale(tweenObject, from, to, tweenParam, false);

    /// <summary>Euler angles, each on its own way: from 350 to 10 it turns back.</summary>
    public static void RotateTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Rotate(tweenObject, from, to, tweenParam, true);
    public static void RotateBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => Rotate(tweenObject, from, to, tweenParam, false);
    public static void RotateLocalTo(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => RotateLocal(tweenObject, from, to, tweenParam, true);
    public static void RotateLocalBy(SceneObject tweenObject, Vector3 from, Vector3 to, TweenParam tweenParam) => RotateLocal(tweenObject, from, to, tweenParam, false);

    /// <summary>Of a renderer, else of a 3D text, else of a graphic.</summary>
    public static void ColorTo(SceneObject tweenObject, Color from, Color to, TweenParam tweenParam) => Color(tweenObject, from, to, tweenParam, true);
    public static void ColorBy(SceneObject tweenObject, Color from, Color to, TweenParam tweenParam) => Color(tweenObject, from, to, tweenParam, false);
    public static void AlphaTo(SceneObject tweenObject, float from, float to, TweenParam tweenParam) => Alpha(tweenObject, from, to, tweenParam, true);
    public static void AlphaBy(SceneObject tweenObject, float from, float to, TweenParam tweenParam) => Alpha(tweenObject, from, to, tweenParam, false);
    public static void TextCounterTo(SceneObject tweenObject, float from, float to, TweenParam tweenParam) => TextCounter(tweenObject, from, to, tweenParam, true);
    public static void TextCounterBy(SceneObject tweenObject, float from, float to, TweenParam tweenParam) => TextCounter(tweenObject, from, to, tweenParam, false);
    public static void ScrollTo(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Scroll(tweenObject, from, to, tweenParam, true);
    public static void ScrollBy(SceneObject tweenObject, Vector2 from, Vector2 to, TweenParam tweenParam) => Scroll(tweenObject, from, to, tweenParam, false);

    public static void Shake(SceneObject tweenObject, float duration, float shakeAmount, OnAnimationCompleteCallback? onAnimationCompleteCallback) =>
        Start(new Shake(tweenObject, shakeAmount, flat: false), 1 / duration, onAnimationCompleteCallback);

    public static void Shake2D(SceneObject tweenObject, float duration, float shakeAmount, OnAnimationCompleteCallback? onAnimationCompleteCallback) =>
        Start(new Shake(tweenObject, shakeAmount, flat: true), 1 / duration, onAnimationCompleteCallback);

    public static void Timer(float delay, OnAnimationCompleteCallback onDelayReachesCallback) => Start(new TimerTweener(), 1 / delay, onDelayReachesCallback);

    public static void PlayAnim(SceneObject tweenObject, string name, OnAnimationCompleteCallback? onAnimationCompleteCallback)
    {
        if (tweenObject.Get<ClipPlayer>() is { } player) Start(new ClipTweener(tweenObject, player, name), 0, onAnimationCompleteCallback);
        else Log.Info("Aniamtion component has not been attached to this game object: " + tweenObject.Name);
    }

    /// <summary>Ends all tweens of an object where they are; nobody is told.</summary>
    public static void Stop(SceneObject tweenObject) => TweenUpdater.pInstance.Remove(tweenObject);

    public static void Pause(SceneObject tweenObject, bool state)
    {
        foreach (var tweener in TweenUpdater.pTweeners)
            if (ReferenceEquals(tweener.pTweenObject, tweenObject)) tweener.pState = state ? TweenState.PAUSE : TweenState.RUNNING;
    }

    public static bool IsRunning(SceneObject tweenObject) =>
        TweenUpdater.pTweeners.Any(tweener => ReferenceEquals(tweener.pTweenObject, tweenObject) && tweener.pState == TweenState.RUNNING);

    public static void PauseAll(bool state) => TweenUpdater.pInstance.Enabled = !state;

    private static void Move(SceneObject target, Vector3 from, Vector3 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0), new(to, 0), value => transform.Position = value.AsVector3(), param, timed);
    }

    private static void Move(SceneObject target, Vector2 from, Vector2 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0, 0), new(to, 0, 0), value => transform.Position = new Vector3(value.X, value.Y, transform.Position.Z), param, timed);
    }

    private static void Move(RectTransform target, Vector3 from, Vector3 to, TweenParam param, bool timed) =>
        Start(target.Owner, new(from, 0), new(to, 0), value => target.AnchoredPosition3D = value.AsVector3(), param, timed);

    private static void Move(RectTransform target, Vector2 from, Vector2 to, TweenParam param, bool timed) =>
        Start(target.Owner, new(from, 0, 0), new(to, 0, 0), value => target.AnchoredPosition = new Vector2(value.X, value.Y), param, timed);

    private static void MoveLocal(SceneObject target, Vector3 from, Vector3 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0), new(to, 0), value => transform.LocalPosition = value.AsVector3(), param, timed);
    }

    private static void MoveLocal(SceneObject target, Vector2 from, Vector2 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0, 0), new(to, 0, 0), value => transform.LocalPosition = new Vector3(value.X, value.Y, transform.LocalPosition.Z), param, timed);
    }

    private static void Scale(SceneObject target, Vector3 from, Vector3 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0), new(to, 0), value => transform.LocalScale = value.AsVector3(), param, timed);
    }

    private static void Scale(SceneObject target, Vector2 from, Vector2 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0, 0), new(to, 0, 0), value => transform.LocalScale = new Vector3(value.X, value.Y, transform.LocalScale.Z), param, timed);
    }

    private static void Rotate(SceneObject target, Vector3 from, Vector3 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0), new(to, 0), value => transform.Euler = value.AsVector3(), param, timed);
    }

    private static void RotateLocal(SceneObject target, Vector3 from, Vector3 to, TweenParam param, bool timed)
    {
        var transform = target.Transform;
        Start(target, new(from, 0), new(to, 0), value => transform.LocalEuler = value.AsVector3(), param, timed);
    }

    private static void Color(SceneObject target, Color from, Color to, TweenParam param, bool timed)
    {
        Action<Vector4>? write = target.Get<Renderer>() is { Material: { } material } ? value => material.Color = ToColor(value)
            : target.Get<Graphic>() is { } graphic ? value => graphic.Color = ToColor(value) : null;
        if (write == null) Log.Info("================  Color Component Not Available ================= " + target.Name);
        else Start(target, new(from.R, from.G, from.B, from.A), new(to.R, to.G, to.B, to.A), write, param, timed);
    }

    private static void Alpha(SceneObject target, float from, float to, TweenParam param, bool timed)
    {
        if (target.Get<Renderer>() is not { } renderer)
        {
            Log.Info("================  Renderer Component Not Available ================= " + target.Name);
            return;
        }
        Start(target, new(from, 0, 0, 0), new(to, 0, 0, 0), value =>
        {
            foreach (var material in renderer.Materials) material.Color = material.Color.WithAlpha(value.X);
        }, param, timed);
    }

    private static void TextCounter(SceneObject target, float from, float to, TweenParam param, bool timed)
    {
        Action<string>? show = target.Get<Text>() is { } text ? shown => text.Content = shown
            : target.Get<TextMesh>() is { } mesh ? shown => mesh.Content = shown : null;
        if (show == null)
        {
            Log.Info("================  Text Component Not Available ================= " + target.Name);
            return;
        }
        int? last = null;
        Start(target, new(from, 0, 0, 0), new(to, 0, 0, 0), value =>
        {
            if (last == (int)value.X) return;
            last = (int)value.X;
            show(last.Value.ToString(System.Globalization.CultureInfo.InvariantCulture));
        }, param, timed);
    }

    private static void Scroll(SceneObject target, Vector2 from, Vector2 to, TweenParam param, bool timed)
    {
        if (target.Get<ScrollView>() is { } view) Start(target, new(from, 0, 0), new(to, 0, 0), value => view.Place = new Vector2(value.X, value.Y), param, timed);
        else Log.Info("================  ScrollRect Component Not Available ================= " + target.Name);
    }

    private static Color ToColor(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    private static void Start(SceneObject target, Vector4 from, Vector4 to, Action<Vector4> write, TweenParam param, bool timed)
    {
        var tweener = new ValueTweener(target, from, to, write);
        tweener.SetData(timed ? 1 / param._DurationOrSpeed : param._DurationOrSpeed / Vector4.Distance(from, to), param._Delay, param._LoopCount, param._PingPong,
            param._UseAnimationCurve, param._AnimationCurve, param.pCustomAnimationCurve, param.pOnTweenCompleteCallback);
        TweenUpdater.Add(tweener);
    }

    private static void Start(Tweener tweener, float rate, OnAnimationCompleteCallback? callback)
    {
        tweener.SetData(rate, 0, 1, false, false, null, null, callback);
        TweenUpdater.Add(tweener);
    }
}
