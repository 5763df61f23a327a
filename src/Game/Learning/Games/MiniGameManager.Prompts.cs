namespace ZVQMiniGames;

using System.Collections;

/// <summary>Voice-overs of a game: its introduction and the prompts. The game never hangs if a voice-over fails to play.</summary>
public partial class MiniGameManager
{
    private bool mIsIntroPlaying;
    private bool mIsPromptPlaying;
    private SoundChannel? mPromptChannel;
    private Routine? mPromptEnding;
    private Routine? mWaitingPrompt;

    /// <summary>Lines that were last spoken to repeat the prompt; it comes at their end.</summary>
    private List<SoundClip> mRepetition = [];

    /// <summary>
    /// True while the child hears a question for the first time and touches nothing. What moves by itself holds still until then.
    /// </summary>
    public bool pIsListening { get; private set; }

    /// <summary>True if something else has cut off the question. The child hears it again as soon as it pauses.</summary>
    public bool pIsCutOff { get; private set; }

    public static List<SoundClip> GetPromptVOs(List<DEZidaz.Content.Asset>? inParts) =>
        [
            .. (inParts ?? [])
                .Where(part => Is(part.AssetType, nameof(AssetType.Sound)) && Is(part.AssetSubType, "VO"))
                .Select(part => part.pVO)
                .OfType<SoundClip>(),
        ];

    public static bool IsClipExist(SoundClip? inClip, List<SoundClip> inClips) =>
        inClips.Exists(clip => SoundChannel.ClipCompare(clip, inClip));

    public virtual void LoadBasePromptVO(UserQuestionResponse? inQuestionResponse)
    {
        if (inQuestionResponse?.Prompt is { } parts)
            mPromptVos = mBasePromptVos = GetPromptVOs(parts);
    }

    /// <summary>Makes the voice-overs of a question the current prompt.</summary>
    public virtual void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase)
    {
        mPromptVos = [.. inIncludeBase ? mBasePromptVos : [], .. GetPromptVOs(inParts)];
        mRepetition = [];
        pIsCutOff = false;
    }

    public virtual void PlayPromptVO()
    {
        // The child may have asked for the last question again during the praise.
        var isOutdated =
            mIsPromptPlaying && mPromptChannel.OrNull() is { } outdated && !IsClipExist(outdated.pClip, mPromptVos);
        var channel =
            mPromptVos.Count == 0 ? null : SoundChannel.Play([.. mPromptVos], Speech.Pool, 0, isOutdated, Owner);
        if (channel == null)
        {
            if (mPromptVos.Count == 0 || !Speech.pIsSpeaking)
                OnPromptDone(true);
            else if (!mIsPromptPlaying)
                WaitForVoice();
            else if (mPromptChannel.OrNull() is { } speaking && IsClipExist(speaking.pClip, mPromptVos))
                // The question arrived while the task of the game is being spoken: it follows.
                speaking._ClipQueue = [.. mPromptVos];
            return;
        }
        mPromptChannel = channel;
        mIsPromptPlaying = true;
        pIsCutOff = false;
        ShowSpeaking(true);
        StopRoutine(mPromptEnding);
        mPromptEnding = StartRoutine(After(Speech.End(channel), () => EndPrompt(true)));
    }

    public virtual void PlayPromptVO(Question inQuestion)
    {
        LoadPromptVO(inQuestion.Parts, true);
        if (mIsTutorialPlaying)
            return;
        PlayPromptVO();
        StartRoutine(HearOut());
    }

    /// <summary>Says what is left to do if the prompt no longer fits, such as "Tap the check mark" below a full row; otherwise null.</summary>
    protected virtual SoundClip? pNextStep => null;

    /// <summary>Repeats the prompt, without the game waiting for its end. Returns false if there is none.</summary>
    public bool RepeatPrompt()
    {
        if (pNextStep.OrNull() is { } next)
        {
            Speech.Say(next);
            return true;
        }
        // A child who goes on in the meantime isn't asked again: it would hear the prompt begin after each of its answers.
        Speech.Say([.. mPromptVos]);
        pIsCutOff = false;
        return mPromptVos.Count > 0;
    }

    /// <summary>Speaks some lines and then the prompt again. If they are cut off, the child hears it once more as soon as it pauses.</summary>
    protected Wait RepeatPromptAfter(params ReadOnlySpan<SoundClip?> lines)
    {
        List<SoundClip> repetition = [.. lines.ToArray().OfType<SoundClip>(), .. mPromptVos];
        // As the game is notified, it knows if something cuts them off.
        var channel = repetition.Count == 0 ? null : SoundChannel.Play([.. repetition], Speech.Pool, 0, true, Owner);
        mRepetition = repetition;
        pIsCutOff = false;
        return Speech.End(channel);
    }

    /// <summary>Drops a prompt that still waits for another voice-over or for a pause. Called when its question is over.</summary>
    protected void CancelWaitingPrompt()
    {
        StopRoutine(mWaitingPrompt);
        pIsCutOff = false;
    }

    /// <summary>Called when the prompt has ended or has been interrupted.</summary>
    public virtual void OnPromptDone(bool inCompleted)
    {
        pIsCutOff = !inCompleted;
        ShowSpeaking(false);
    }

    public virtual void OnSnEvent(SoundEvent inEvent)
    {
        pIsCutOff |= inEvent.mType == SoundEventType.STOP && IsClipExist(inEvent.mClip, mRepetition);
        if (mIsIntroPlaying && _ShortIntroVO.CheckForCompletion(inEvent))
            EndIntro();
        else if (
            inEvent.mType == SoundEventType.END_QUEUE
            && mPromptVos.Count > 0
            && SoundChannel.ClipCompare(inEvent.mClip, mPromptVos[^1])
        )
            EndPrompt(true);
        else if (inEvent.mType == SoundEventType.STOP && IsClipExist(inEvent.mClip, mPromptVos))
            EndPrompt(false);
    }

    public void ShowSpeaking(bool isSpeaking)
    {
        if (_UIGameHUD == null)
            return;
        if (isSpeaking)
            _UIGameHUD.PlaySpeakerAnimation();
        else
            _UIGameHUD.StopSpeakerAnimation();
    }

    /// <summary>Coroutine that runs an action after a wait. <see cref="Speech.End"/> ends even if no sound event arrives.</summary>
    protected static IEnumerator After(Wait wait, Action next)
    {
        yield return wait;
        next();
    }

    /// <summary>Coroutine that runs while a new question is spoken and nothing has been touched.</summary>
    protected IEnumerator HearOut()
    {
        pIsListening = true;
        yield return Wait.While(() => Speech.pIsSpeaking && !Inputs.AnyBusy);
        pIsListening = false;
    }

    private static bool Is(string? text, string name) => string.Equals(text, name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Queues the prompt behind the current voice-over; only once, however often the child asks.</summary>
    private void WaitForVoice()
    {
        StopRoutine(mWaitingPrompt);
        mWaitingPrompt = StartRoutine(PlayAfterVoice(mPromptVos));
    }

    /// <summary>
    /// Coroutine that plays a prompt after the current voice-over, so that neither cuts off the other. It is skipped if that voice-over
    /// ends with the prompt, as words of comfort may.
    /// </summary>
    private IEnumerator PlayAfterVoice(List<SoundClip> prompt)
    {
        var heard = 0;
        while (Speech.pIsSpeaking)
        {
            if (heard < prompt.Count && Speech.IsSaying(prompt[heard]))
                heard++;
            yield return null;
        }
        if (!ReferenceEquals(prompt, mPromptVos))
            yield break;
        if (heard == prompt.Count)
            OnPromptDone(true);
        else
            PlayPromptVO();
    }

    private void EndIntro()
    {
        if (!mIsIntroPlaying)
            return;
        mIsIntroPlaying = false;
        ShowSpeaking(false);
        OnIntroVODone();
    }

    private void EndPrompt(bool isCompleted)
    {
        if (!mIsPromptPlaying)
            return;
        mIsPromptPlaying = false;
        OnPromptDone(isCompleted);
    }
}
