namespace DEZidaz;

/// <summary>Touch sample: the state of a finger at a moment.</summary>
public struct FakeTouchExt
{
    /// <summary>True if no finger was down.</summary>
    public bool dirty;
    public float time;
    public int fingerId;
    public Vector2 position;
    public Vector2 deltaPosition;
    public float deltaTime;
    public int tapCount;

    /// <summary>Began, Moved or Ended.</summary>
    public TouchPhase phase;

    public readonly bool IsDown => !dirty && phase != TouchPhase.Ended;
}
