namespace Zidaz;

/// <summary>A finger on the screen, or the pressed mouse.</summary>
public readonly record struct Touch(
    int Number,
    Vector2 Position,
    Vector2 Delta,
    float Seconds,
    int TapCount,
    TouchPhase Phase
);
