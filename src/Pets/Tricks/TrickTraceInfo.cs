namespace DEZidaz.Pet.Activity;

/// <summary>Animations and sounds of a trick, stored with the shape that triggers it.</summary>
public class TrickTraceInfo : Component
{
    /// <summary>Played when the shape has been traced.</summary>
    public SoundClip? m_TraceVO;

    /// <summary>Played during the trick.</summary>
    public SoundClip? m_TrickVO;

    /// <summary>Clips to pick the trick's animation from.</summary>
    public string[] m_TraceAnimName = [];

    public SoundClip? pTraceVO => m_TraceVO;
    public SoundClip? pTrickVO => m_TrickVO;
    public string[] pTraceAnimNames => m_TraceAnimName;
}
