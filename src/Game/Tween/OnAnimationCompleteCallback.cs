namespace DEZidaz.Tween;

/// <summary>Called when a tween has finished; the argument is always null.</summary>
public delegate void OnAnimationCompleteCallback(object? inObject);
