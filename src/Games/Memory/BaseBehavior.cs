namespace ZVQMiniGames.Concentration;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A card: face down until it is tapped.</summary>
[Needs(typeof(UIWidget))]
public class BaseBehavior : ZVBehaviour
{
    public Sprite _Back, _Face, _MatchFace;
    public UIWidget _Content;

    /// <summary>Seconds for half a turn.</summary>
    public float _FlipTime = .14f;

    private UIWidget mWidget = null!;

    /// <summary>A question, or its answer.</summary>
    public Base? pContent { get; private set; }

    /// <summary>The same for both cards of a pair.</summary>
    public int pPairID { get; private set; }

    public bool pIsOpen { get; private set; }

    public SoundClip? pVO => pContent?.Parts?.Find(part => part.pVO != null)?.pVO;

    protected override void OnCreate() => mWidget = Get<UIWidget>()!;

    public void AddContent(Base content, int pairID)
    {
        (pContent, pPairID, pIsOpen) = (content, pairID, false);
        var picture = content.GetPicture();
        _Content.pText = picture == null ? content.GetText() : "";
        _Content.pTexture = picture;
        _Content.pTextureColor = picture == null ? Color.Clear : Color.White;
        _Content.pVisible = false;
        mWidget.pSprite = _Back;
    }

    public IEnumerator Flip(bool isOpen)
    {
        pIsOpen = isOpen;
        yield return Squeeze(1, 0);
        mWidget.pSprite = isOpen ? _Face : _Back;
        _Content.pVisible = isOpen;
        yield return Squeeze(0, 1);
    }

    /// <summary>It has found its partner, and flies away.</summary>
    public IEnumerator ExitScreen()
    {
        mWidget.pSprite = _MatchFace;
        mWidget.pState = WidgetState.NOT_INTERACTIVE;
        yield return Wait.Seconds(.5f);
        Tween.ScaleTo(Owner, Vector2.One, new Vector2(.05f), new TweenParam(.35f, EaseType.EaseInBack));
        yield return Wait.Seconds(.35f);
        mWidget.pVisible = false;
    }

    private IEnumerator Squeeze(float from, float to)
    {
        Tween.ScaleTo(Owner, new Vector2(Math.Max(from, .02f), 1), new Vector2(Math.Max(to, .02f), 1), new TweenParam(_FlipTime));
        yield return Wait.Seconds(_FlipTime + .02f);
    }
}
