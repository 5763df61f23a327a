/*
 * Ties a mode to its spoken introduction, which TallyChart.GetIntroVO finds by the current mode.
 */
namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Introduction to one mode.</summary>
[SceneRecord]
public class ModeVOMap
{
    public GameMode m_Mode;
    public AudioSequencer m_IntroVO = new() { _PoolName = Speech.Pool };

    public GameMode pMode => m_Mode;
    public AudioSequencer pIntroVO => m_IntroVO;
}
