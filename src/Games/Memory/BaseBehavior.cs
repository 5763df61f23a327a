namespace ZVQMiniGames.Concentration;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Card of the memory game, face down until it is tapped. An animal or a kite carries it off the board once its partner is found.
/// </summary>
[Needs(typeof(UIWidget))]
[Needs(typeof(ClipPlayer))]
public abstract class BaseBehavior : ZVBehaviour
{
    /// <summary>Animation clip that turns the card face up; played in reverse, it turns the card back.</summary>
    private const string Reveal = "MemoryReveal";

    /// <summary>Distance in pixels that takes a card off the screen.</summary>
    private const float Away = 1000;

    /// <summary>Scale of a card under the pointer, and the seconds it takes to grow.</summary>
    private const float LiftedSize = 1.07f;
    private const float LiftTime = .12f;

    public UIWidget _Content;
    public Image _Front;
    public Sprite _MatchFace;
    public float _FlipSpeed = 1.5f;

    /// <summary>Played when the card leaves the board.</summary>
    public SoundClip? mSndExitScreen;

    private GameManager mGameManager = null!;
    private bool mIsOpen;
    private bool mLeaving;
    private bool mRollover;

    /// <summary>Raised when the card is tapped and starts to turn over.</summary>
    public event Action<BaseBehavior>? OnClicked;

    /// <summary>Index of the card's square on the board.</summary>
    public int _ID { get; private set; }

    /// <summary>Content of the card's face: a question or its answer.</summary>
    public Base pContent { get; private set; } = null!;

    /// <summary>Shared by both cards of a pair.</summary>
    public int mPairID { get; private set; }

    public bool pFlipping { get; private set; }

    public bool pIsLeaving => mLeaving;

    public bool pCanBeTurned => !mIsOpen && !pFlipping && !mLeaving;

    public void AddContent(GameManager game, int square, ContentIdPair content)
    {
        mGameManager = game;
        _ID = square;
        pContent = content._Content;
        mPairID = content._Id;
        pContent.ShowOn(_Content);
    }

    public SoundClip? GetVO() => pContent.Parts?.Find(part => part.pVO != null)?.pVO;

    public void OnClick()
    {
        if (!mGameManager.pAllowClicks || !pCanBeTurned || mGameManager.pNumOpen == GameManager.MAX_OPEN)
            return;
        mGameManager.pNumOpen++;
        Flip(true);
        OnClicked?.Invoke(this);
    }

    public void OnHoverEnter()
    {
        if (!mGameManager.pAllowClicks || !pCanBeTurned)
            return;
        Effects.Play(mGameManager._SndRollover);
        Lift(true);
    }

    public void OnHoverExit()
    {
        if (mRollover)
            Lift(false);
    }

    public void ShowMatch() => _Front.Sprite = _MatchFace;

    /// <summary>Turns the card face down.</summary>
    public void HideItem() => Flip(false);

    /// <summary>Coroutine: the carrier leaves with its card, then the tile below is removed.</summary>
    public IEnumerator ExitScreen()
    {
        mLeaving = true;
        Owner.MoveToFront();
        Effects.Play(mSndExitScreen);
        yield return PlayExitAnim();
        Get<UIWidget>()!.pVisible = false;
        mGameManager.RevealSquare(_ID);
    }

    /// <summary>Exit animation of this kind of carrier.</summary>
    protected abstract IEnumerator PlayExitAnim();

    protected IEnumerator Leave(Vector3 way, float seconds, EaseType ease)
    {
        Tween.MoveLocalTo(
            Owner,
            Transform.LocalPosition,
            Transform.LocalPosition + way * Away,
            new TweenParam(seconds, ease)
        );
        yield return Wait.Seconds(seconds);
    }

    protected override void Update()
    {
        if (!pFlipping || animation!.IsPlaying())
            return;
        pFlipping = false;
        if (mIsOpen)
            mGameManager.OnItemReveal(_ID);
        else
            mGameManager.OnItemHide(_ID);
    }

    private void Lift(bool isLifted)
    {
        mRollover = isLifted;
        Tween.ScaleTo(Owner, Transform.LocalScale, new Vector3(isLifted ? LiftedSize : 1), new TweenParam(LiftTime));
    }

    private void Flip(bool isOpen)
    {
        mIsOpen = isOpen;
        pFlipping = true;
        animation!.SetSpeed(Reveal, isOpen ? _FlipSpeed : -_FlipSpeed);
        animation.Play(Reveal);
    }
}
