namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A letter that lies on a tile.</summary>
public class TileContent : ZVBehaviour
{
    public MSContentDisplayer m_ContentDisplayer;

    public Answer? pAnswer { get; private set; }
    public SoundClip? pContentAudio => m_ContentDisplayer._ContentClip;

    public void SetAnswer(Answer answer)
    {
        pAnswer = answer;
        m_ContentDisplayer.SetDisplayContent(answer);
    }
}
