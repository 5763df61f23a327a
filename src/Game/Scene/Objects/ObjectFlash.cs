namespace DEZidaz;

using System.Collections;

/// <summary>Flashes an object's rim light to draw the child's attention to it.</summary>
public class ObjectFlash : Component
{
    /// <summary>Raised whenever the flashing ends, even if it is stopped early.</summary>
    public Action? OnAnimationComplete;

    private float m_HighlightTime = 1;
    private float m_UnHighlightTime = 1;

    /// <summary>Number of flashes; -1 for no end.</summary>
    private int m_LoopCount;
    private string m_HighlightShader = "MBHighlight";
    private Material? m_HighlightMaterial;
    private bool m_PlayOnAwake;

    /// <summary>Highlights all renderers instead of only the first.</summary>
    private bool m_IncludeChildren;

    private readonly RimLight mRim = new();
    private List<Renderer> mRenderers = [];
    private Routine? mEnumerator;

    public bool pIsPlaying { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        mRenderers = Owner.GetAllBelow<Renderer>(inactive: true);
        if (m_PlayOnAwake)
            Play();
    }

    // The coroutine that would switch the light off ends with the object.
    protected override void OnDisable() => mRim.Hide();

    public void Play()
    {
        if (pIsPlaying)
            Stop();
        pIsPlaying = true;
        mEnumerator = StartRoutine(Flash());
    }

    public void Stop()
    {
        pIsPlaying = false;
        mRim.Hide();
        StopRoutine(mEnumerator);
        mEnumerator = null;
        OnAnimationComplete?.Invoke();
    }

    private IEnumerator Flash()
    {
        for (var flashes = 1; ; flashes++)
        {
            mRim.Show(m_IncludeChildren ? mRenderers : mRenderers.Take(1), m_HighlightShader, m_HighlightMaterial);
            yield return Wait.Seconds(m_HighlightTime);
            mRim.Hide();
            if (m_LoopCount != -1 && flashes >= m_LoopCount)
                break;
            yield return Wait.Seconds(m_UnHighlightTime);
        }
        Stop();
    }
}
