namespace ZVQMiniGames;

/// <summary>Plays voice-overs by name, and runs actions from the scene when they start and end.</summary>
public class AudioSequencerWithAction : Component
{
    public AudioActionMap[] m_AudioClips;

    /// <summary>Plays a voice-over and runs its actions. Does nothing if the name is unknown.</summary>
    public void Play(string name)
    {
        if (Array.Find(m_AudioClips, entry => entry.m_AudioName == name) is not { } entry)
            return;
        entry.m_AudioSequencer.Play(Owner);
        entry.m_Actions.Run();
    }

    public void OnSnEvent(SoundEvent soundEvent)
    {
        if (soundEvent.mType is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE)
            Array
                .Find(m_AudioClips, entry => entry.m_AudioSequencer.CheckForCompletion(soundEvent))
                ?.m_VOCompletionActions.Run();
    }

    /// <summary>Voice-over with a name and actions.</summary>
    [SceneRecord]
    public class AudioActionMap
    {
        public string m_AudioName = "";
        public AudioSequencer m_AudioSequencer = new();
        public CallList m_Actions = new();
        public CallList m_VOCompletionActions = new();

        public string pAudioName => m_AudioName;
        public AudioSequencer pAudioSequencer => m_AudioSequencer;
        public CallList pActions => m_VOCompletionActions;
    }
}
