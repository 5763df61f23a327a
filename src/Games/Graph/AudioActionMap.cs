namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Plays a voice and runs actions that the scene has set, some at once and others when the voice has ended.</summary>
[SceneRecord]
public class AudioActionMap
{
    public AudioSequencer m_AudioSequencer = new() { _PoolName = Speech.Pool };
    public CallList m_Actions = new();
    public CallList m_VOCompletionActions = new();

    public AudioSequencer pAudioSequencer => m_AudioSequencer;

    public void DoAction(SceneObject soundEventReceiver)
    {
        m_AudioSequencer.Play(soundEventReceiver);
        m_Actions.Run();
    }

    public void InvokeVOCompletionActions() => m_VOCompletionActions.Run();
}
