namespace DEZidaz.Pet.Activity;

/// <summary>What a pet does once the child has drawn the shape.</summary>
public class TrickTraceInfo : Component
{
    /// <summary>Heard when the shape is drawn.</summary>
    public SoundClip? m_TraceVO;

    /// <summary>Heard with the trick.</summary>
    public SoundClip? m_TrickVO;

    /// <summary>One of these clips shows the trick.</summary>
    public string[] m_TraceAnimName = [];

    public SoundClip? pTraceVO => m_TraceVO;
    public SoundClip? pTrickVO => m_TrickVO;
    public string[] pTraceAnimNames => m_TraceAnimName;
}
