namespace DEZidaz.Tween;

/// <summary>Easing function: maps progress from 0 to 1 to a value between start and end, which it may overshoot on the way.</summary>
public delegate float CustomCurve(float start, float end, float val);
