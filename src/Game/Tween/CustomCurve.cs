namespace DEZidaz.Tween;

/// <summary>Turns progress into the weight between two values; it may leave 0 to 1 on the way.</summary>
public delegate float CustomCurve(float start, float end, float val);
