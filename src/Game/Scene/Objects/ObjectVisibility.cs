namespace DEZidaz;

/// <summary>Reports when its object comes into view of a camera or leaves it.</summary>
public class ObjectVisibility : Component
{
    public Action<bool>? OnVisibilityChanged;

    protected override void OnSeen(bool seen) => OnVisibilityChanged?.Invoke(seen);
}
