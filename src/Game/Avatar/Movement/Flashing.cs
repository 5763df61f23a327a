namespace DEZidaz.Avatar;

/// <summary>Makes renderers flash, as after a hit.</summary>
public sealed class Flashing
{
    private readonly List<Renderer> mParts = [];
    private float mLeft;

    /// <summary>Seconds between switching the renderers on and off.</summary>
    public float Interval { get; set; }

    public void Start(IEnumerable<Renderer> parts, float interval)
    {
        // A renderer that is listed twice would be switched twice, and so seem still.
        Stop();
        mLeft = interval;
        Interval = interval;
        mParts.AddRange(parts.Where(part => part.Enabled));
    }

    public void Step(float delta)
    {
        if (mLeft <= 0)
            return;
        mLeft -= delta;
        if (mLeft > 0)
            return;
        mLeft = Interval;
        foreach (var part in mParts)
            if (part != null)
                part.Enabled = !part.Enabled;
    }

    public void Stop()
    {
        mLeft = 0;
        foreach (var part in mParts)
            if (part != null)
                part.Enabled = true;
        mParts.Clear();
    }
}
