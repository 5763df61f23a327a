namespace DEZidaz;

/// <summary>Plays named animations, each of which has one or more clips with sounds, and then returns to the default clip.</summary>
public class ObjectAnimate : Component
{
    private const float Fade = .3f;

    private List<AnimationInfo> m_AnimationsInfo;

    private ClipPlayer? mAnimation;
    private WrapMode mDefaultWrapMode;
    private AnimationClipInfo? mCurrentClipInfo;
    private float mTime;

    protected override void OnCreate()
    {
        base.OnCreate();
        mAnimation = Get<ClipPlayer>();
        if (mAnimation != null)
            mDefaultWrapMode = mAnimation.Wrap;
    }

    protected override void Update()
    {
        if (mAnimation == null || mAnimation.Default == null || mCurrentClipInfo is not { } current)
            return;
        if (mAnimation.IsPlaying(current.pName))
        {
            if (current.pTime <= 0 || (mTime -= Clock.Delta) > 0)
                return;
            mTime = current.pTime;
        }
        else if (mAnimation.IsPlaying(mAnimation.Default.Name))
        {
            return;
        }
        mAnimation.CrossFade(mAnimation.Default.Name, current.pReturnFade);
        mAnimation.Wrap = mDefaultWrapMode;
    }

    public void Play(string animName) => Play(animName, "");

    /// <summary>Plays a certain clip of an animation, or the next one if the name of the clip is empty.</summary>
    public void Play(string animName, string clipName)
    {
        if (mAnimation == null || clipName.Length > 0 && mAnimation.IsPlaying(clipName))
            return;
        if (m_AnimationsInfo.Find(info => info.pName == animName)?.GetClipData(clipName) is not { } clip)
            return;
        if (!mAnimation.CrossFade(clip.pName, Fade))
        {
            ZVDebug.Log(clip.pName + " clip not found !!");
            return;
        }
        mAnimation.Wrap = clip.pWrapMode;
        mCurrentClipInfo = clip;
        mTime = clip.pTime;
        clip.pAudio.Play(Owner);
    }

    /// <summary>Named animation with its clips, which are played in turn or at random.</summary>
    [SceneRecord]
    public class AnimationInfo
    {
        private string m_Name = "";
        private List<AnimationClipInfo> m_ClipsInfo = [];
        private bool m_Random;

        private int mCurrentClipIndex = -1;

        public string pName => m_Name;

        public AnimationClipInfo? GetClipData(string clipName)
        {
            if (clipName.Length > 0)
                return m_ClipsInfo.Find(clip => clip.pName == clipName);
            if (m_ClipsInfo.Count == 0)
                return null;
            if (m_Random)
                return m_ClipsInfo[Chance.Range(0, m_ClipsInfo.Count)];
            mCurrentClipIndex = (mCurrentClipIndex + 1) % m_ClipsInfo.Count;
            return m_ClipsInfo[mCurrentClipIndex];
        }
    }

    /// <summary>Clip of an animation, with its settings and its sound.</summary>
    [SceneRecord]
    public class AnimationClipInfo
    {
        private string m_Name = "";
        private float m_Time;
        private float m_ReturnFade = Fade;
        private WrapMode m_WrapMode = WrapMode.Loop;
        private AudioSequencer m_Audio = new();

        public string pName => m_Name;

        /// <summary>Seconds before the default clip returns; 0 lets the clip end by itself.</summary>
        public float pTime => m_Time;
        public float pReturnFade => m_ReturnFade;
        public WrapMode pWrapMode => m_WrapMode;
        public AudioSequencer pAudio => m_Audio;
    }
}
