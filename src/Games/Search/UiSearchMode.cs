namespace ZVQMiniGames.SearchMode;

using DEZidaz.Tween;

/// <summary>Search screen: how many stickers have been found, and the celebration when all are.</summary>
public class UiSearchMode : UI
{
    private const float FlyTime = .7f;
    private const float HiddenSize = .2f;

    public Binoculars _Binoculars;
    public UIWidget _StickerCount;

    /// <summary>Selects the sticker beside which it appears.</summary>
    public UIWidget _BtnCheckmark;

    /// <summary>Confetti when all stickers are found, and sparkles around a right one that has been in view for some seconds.</summary>
    public Particles _ConfettiParticles;
    public Template _SparkleParticles;
    public float _SparkleDelay = 4;

    /// <summary>Margins in pixels, at the top and bottom of the screen, that the telescope doesn't enter.</summary>
    public float m_GameplayAreaOffsetTop;
    public float m_GameplayAreaOffsetBot;

    private UiSearchItem? mCurrentSearchItem;

    public event Action<UiSearchItem>? OnStickerClick;

    /// <summary>Seconds until a sticker in view sparkles; 0 after a mistake.</summary>
    public float pSparkleDelay { get; set; }

    public Rect GetGameplayRect() =>
        new(
            0,
            m_GameplayAreaOffsetBot,
            Screen.Width,
            Screen.Height - m_GameplayAreaOffsetTop - m_GameplayAreaOffsetBot
        );

    /// <summary>Prepares the screen for the next picture, or for the reward, whose coins would cover half of the counter.</summary>
    public void Reset()
    {
        _StickerCount.pVisible = false;
        pSparkleDelay = _SparkleDelay;
        SetCheckmarkOnTarget(null, null, false);
        _ConfettiParticles.Stop();
    }

    public void UpdateStickerCount(int count, int maxCount)
    {
        _StickerCount.pText = $"{count}/{maxCount}";
        _StickerCount.pVisible = true;
    }

    public void ClickSticker(UiSearchItem sticker)
    {
        if (pState == WidgetState.INTERACTIVE)
            OnStickerClick?.Invoke(sticker);
    }

    public void SetCheckmarkOnTarget(UiSearchItem? sticker, Transform? checkMarkReference, bool isValidTarget)
    {
        _BtnCheckmark.pVisible = isValidTarget;
        if (!isValidTarget)
            return;
        mCurrentSearchItem = sticker;
        _BtnCheckmark.pPosition = checkMarkReference!.Position;
    }

    /// <summary>Lets a found sticker fly to the counter.</summary>
    public void Collect(UiSearchItem sticker)
    {
        sticker.Enabled = false;
        sticker.ShowSparkle(false);
        sticker.Owner.SetParent(_StickerCount.Owner.Parent);
        Tween.MoveTo(
            sticker.Owner,
            sticker.Transform.Position,
            _StickerCount.pPosition,
            new TweenParam(FlyTime, EaseType.EaseInBack)
        );
        Tween.ScaleTo(
            sticker.Owner,
            Vector2.One,
            new Vector2(HiddenSize),
            new TweenParam(FlyTime, _ => Destroy(sticker.Owner))
        );
    }

    public void OnSearchComplete()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        _ConfettiParticles.Play();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Reset();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnCheckmark && mCurrentSearchItem != null)
            ClickSticker(mCurrentSearchItem);
    }
}
