namespace ZVQMiniGames.StickerBook;

using System.Collections;

/// <summary>Stickers: the child decorates a picture for each question with stickers of its choice.</summary>
public class GameManager : MiniGameManager
{
    public ABCBook _UIMain;
    public SoundClip? _ConfirmClearPageVO;
    public SoundClip? _PanelSlideInSFX;
    public SoundClip? _PanelSlideOutSFX;
    public SoundClip? _ClearPageSFX;
    public AudioSequencer _UnlockedStickerSFX = Effect();

    protected override void Start()
    {
        base.Start();
        _UIMain.SetAnswer += SetAnswer;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain.SetAnswer -= SetAnswer;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        if (BeginQuestion() is not { } question)
            return;
        PlayPromptVO(question);
        _UIMain.LoadQuestion(question);
        _UIMain.Init();
        StartIdle();
    }

    /// <summary>Offers a sticker, the button that opens the panel, or the one for the next page. There are no wrong moves.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        isRight && _UIMain.FindNext() is { } next ? (next.Owner, null) : null;

    /// <summary>A child that has put down a sticker is playing and needs no help.</summary>
    protected override object? FindState() => _UIMain.pDroppedItems.Count == 0 ? base.FindState() : null;

    public override void OnPlayAgain()
    {
        base.OnPlayAgain();
        _UIMain.OnClearStickersYes();
        _UIMain.Init();
    }

    /// <summary>Called by the button for the next page.</summary>
    public virtual void OnNextClick()
    {
        // Another finger may still hold a sticker, which would enable the button again when it is dropped.
        _UIMain.DropSelectedSticker();
        _UIMain.pState = _UIMain.m_BtnNext.pState = WidgetState.NOT_INTERACTIVE;
        StartRoutine(TurnPage());
    }

    /// <summary>Goes on to the next page; there is no reward in between.</summary>
    public void ShowRewardDB()
    {
        _UIMain.pState = WidgetState.NOT_INTERACTIVE;
        _UIGameHUD!.PauseTimer(true);
        SetupQuestions();
    }

    private IEnumerator TurnPage()
    {
        yield return Admire(_UIMain.ReadPage());
        _UIMain.OnClearStickersYes();
        _UIMain.pState = WidgetState.NOT_INTERACTIVE;
        SetupQuestions();
    }

    public void PlayVO(SoundClip? clip, SceneObject? messageTarget)
    {
        if (clip != null)
            SoundChannel.Play(clip, Speech.Pool, true, messageTarget);
    }

    public void PlayVO(SoundClip[] clips, SceneObject? messageTarget)
    {
        if (clips.Length > 0)
            SoundChannel.Play(clips, Speech.Pool, 0, true, messageTarget);
    }

    public void PlaySFX(SoundClip? clip, SceneObject? messageTarget)
    {
        if (clip != null)
            SoundChannel.Play(clip, Effects.Pool, true, messageTarget);
    }

    public void PlayUnlockStickerSFX() => _UnlockedStickerSFX.Play(null);
}
