/*
 * Ties a mode to what follows its last right answer; QAData runs this instead of the usual
 * right-answer reaction, so the two don't sound together.
 */
namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Reaction to the last answer of one mode.</summary>
[SceneRecord]
public class ModeCompletionActionData
{
    public GameMode m_Mode;
    public AudioActionMap m_ModeCompletionAction = new();

    public GameMode pMode => m_Mode;
    public AudioActionMap pAudioActionMap => m_ModeCompletionAction;
    public AudioSequencer pAudioSequencer => m_ModeCompletionAction.m_AudioSequencer;

    public void DoAction(SceneObject soundEventReceiver) => m_ModeCompletionAction.DoAction(soundEventReceiver);
}
