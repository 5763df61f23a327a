namespace ZVQMiniGames.SearchMode;

using DEZidaz.Tween;

/// <summary>What stands round the search: how much was found, and the joy when that was all.</summary>
public class UiSearchMode : UI
{
    private const float FlyTime = .7f;
    private const float HiddenSize = .2f;

    public Binoculars _Binoculars;
    public UIWidget _StickerCount;

    /// <summary>Chooses the sticker beside which it stands.</summary>
    public UIWidget _BtnCheckmark;

    /// <summary>When all were found; and round each that is looked for, once it was in the telescope for some seconds.</summary>
    public Particles _ConfettiParticles;
    public Template _SparkleParticles;
    public float _SparkleDelay = 4;

    /// <summary>Pixels above and below where the telescope has nothing to look for.</summary>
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

    /// <summary>Another picture comes.</summary>
    public void Reset()
    {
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

    /// <summary>It flies to the others that were found.</summary>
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
