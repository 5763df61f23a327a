namespace ZVQMiniGames.Concentration;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A card: face down until it is tapped. Somebody looks out of its back, and takes it along when it has found its partner.</summary>
[Needs(typeof(UIWidget))]
public abstract class BaseBehavior : ZVBehaviour
{
    /// <summary>Pixels to a place out of sight.</summary>
    private const float Away = 1000;

    public Sprite _Back, _Face, _MatchFace;
    public UIWidget _Content;

    /// <summary>Who takes it along, and how that sounds.</summary>
    public SceneObject _Carrier;
    public SoundClip? mSndExitScreen;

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
        Show(false);
    }

    public IEnumerator Flip(bool isOpen)
    {
        pIsOpen = isOpen;
        yield return Turn(isOpen);
    }

    /// <summary>It has found its partner, turns back, and leaves.</summary>
    public IEnumerator ExitScreen()
    {
        mWidget.pSprite = _MatchFace;
        mWidget.pState = WidgetState.NOT_INTERACTIVE;
        yield return Wait.Seconds(.5f);
        yield return Turn(false);
        Owner.MoveToFront();
        Effects.Play(mSndExitScreen);
        yield return PlayExitAnim();
        mWidget.pVisible = false;
    }

    /// <summary>Each carrier has its own way.</summary>
    protected abstract IEnumerator PlayExitAnim();

    protected IEnumerator Leave(Vector3 way, float seconds, EaseType ease)
    {
        Tween.MoveLocalTo(Owner, Transform.LocalPosition, Transform.LocalPosition + way * Away, new TweenParam(seconds, ease));
        yield return Wait.Seconds(seconds);
    }

    private IEnumerator Turn(bool isOpen)
    {
        yield return Squeeze(1, 0);
        Show(isOpen);
        yield return Squeeze(0, 1);
    }

    private void Show(bool isOpen)
    {
        mWidget.pSprite = isOpen ? _Face : _Back;
        _Content.pVisible = isOpen;
        _Carrier.Active = !isOpen;
    }

    private IEnumerator Squeeze(float from, float to)
    {
        Tween.ScaleTo(Owner, new Vector2(Math.Max(from, .02f), 1), new Vector2(Math.Max(to, .02f), 1), new TweenParam(_FlipTime));
        yield return Wait.Seconds(_FlipTime + .02f);
    }
}
