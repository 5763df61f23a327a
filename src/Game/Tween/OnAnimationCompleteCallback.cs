namespace DEZidaz.Tween;

/// <summary>Hears that a tween has finished; the argument is always null.</summary>
public delegate void OnAnimationCompleteCallback(object? inObject);
