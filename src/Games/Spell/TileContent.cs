/*
 * Keeps the answer of one tile and passes its picture, text and sound to a displayer. Without a
 * displayer the answer is stored all the same.
 */
namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A letter that lies on a tile.</summary>
public class TileContent : ZVBehaviour
{
    public MSContentDisplayer? m_ContentDisplayer;

    public Answer? pAnswer { get; private set; }
    /// <summary>
    /// Read back from the displayer, not from the answer, so it stays null without one even after
    /// SetAnswer.
    /// </summary>
    public SoundClip? pContentAudio => m_ContentDisplayer == null ? null : m_ContentDisplayer._ContentClip;

    public void SetAnswer(Answer answer)
    {
        pAnswer = answer;
        if (m_ContentDisplayer != null)
            m_ContentDisplayer.SetDisplayContent(
                answer.GetPicture(),
                answer.GetText(),
                answer.FindPart(AssetType.Sound)?.pVO
            );
    }

    public void EnableContent(bool isEnabled)
    {
        if (m_ContentDisplayer != null)
            m_ContentDisplayer.SetVisibilty(isEnabled);
    }
}
