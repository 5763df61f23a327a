namespace ZVQMiniGames.PresentFinder.Pet;

using DEZidaz.Tween;

/// <summary>A pet before its present. Once it was asked, it sleeps.</summary>
public class PetBehavior : ZVBehaviour, IPointerClick, IPointerEnter, IPointerExit
{
    private const string Still = "IdleStand";
    private const string Glad = "TrickDance";
    private const string Sorry = "BathShakeFur";
    private const string Winning = "Trick360";
    private const string Asleep = "Sleep";

    /// <summary>Seconds between two small moves, of a light that goes on and off, of half a blink, and until a box has changed its paper.</summary>
    private const float ShortestRest = 5;
    private const float LongestRest = 19;
    private const float HintTime = .5f;
    private const float BlinkTime = .2f;
    private const float FadeTime = .55f;

    /// <summary>Seconds from one movement to the next.</summary>
    private const float MoveTime = .25f;

    /// <summary>Degrees by which its top is seen.</summary>
    private const float Lean = 12;

    public SceneObject boxObj;
    public Template[] _PetTypesList;
    public float _PetSize = 1.7f;

    /// <summary>One for each <see cref="BoxLook"/>.</summary>
    public BoxTexture[] _BoxTextures;
    public SpriteRenderer _Surprise;

    private ClipPlayer mAnimation = null!;
    private BoxLook? mBlinkBox;
    private BoxLook mLook;
    private double mNextBlink;
    private double mNextIdle;
    private double mFadeEnd;
    private double? mPlayCheer;
    private double? mHintEnd;

    /// <summary>Where it stands.</summary>
    public UIMain _PtMain { get; private set; } = null!;

    public int petId { get; private set; }

    public bool mClicked { get; private set; }

    public void Init(UIMain main, int id, int kind)
    {
        _PtMain = main;
        petId = id;
        var pet = _PetTypesList[kind].Copy(Owner);
        pet.Transform.LocalPosition = new Vector3(-.42f, 0, -1.5f);
        pet.Transform.LocalEuler = new Vector3(Lean, 180, 0);
        pet.Transform.LocalScale *= _PetSize;
        mAnimation = pet.GetBelow<ClipPlayer>()!;
        mAnimation.Play(Still);
    }

    /// <summary>All begins anew.</summary>
    public void Wake()
    {
        mClicked = false;
        mPlayCheer = null;
        mHintEnd = null;
        _Surprise.Sprite = null;
        boxObj.Get<ClipPlayer>()!.CrossFade("Idle", MoveTime);
        mAnimation.CrossFade(Still, MoveTime);
        Show(BoxLook.Normal);
        RestAWhile();
    }

    /// <summary>The mouse looks from here.</summary>
    public void Speak()
    {
        mClicked = true;
        mAnimation.CrossFade(Glad, MoveTime);
        Show(BoxLook.Speaking);
    }

    /// <summary>It was asked, and hasn't the present.</summary>
    public void Deny(bool isRightWay)
    {
        mClicked = true;
        mAnimation.CrossFade(isRightWay ? Glad : Sorry, MoveTime);
        blinkBox(isRightWay ? BoxLook.Right : BoxLook.Wrong);
    }

    public void Sleep()
    {
        mClicked = true;
        mAnimation.CrossFade(Asleep, MoveTime);
        fadeOut(BoxLook.Asleep);
    }

    /// <summary>It has the present.</summary>
    public void Win()
    {
        mClicked = true;
        mAnimation.CrossFade(Winning, MoveTime);
        blinkBox(BoxLook.Right);
    }

    /// <summary>Each pet begins to cheer at a time of its own.</summary>
    public void PlayCheer() => mPlayCheer = Clock.Game + Chance.Range(0, 2);

    public void setHint()
    {
        Paint(_BoxTextures[(int)BoxLook.Hint]);
        mHintEnd = Clock.Game + HintTime;
    }

    public void blinkBox(BoxLook look)
    {
        Show(look);
        mBlinkBox = look;
        mNextBlink = Clock.Game + BlinkTime;
    }

    /// <summary>The box slowly gets other paper.</summary>
    public void fadeOut(BoxLook look)
    {
        Show(look);
        mFadeEnd = Clock.Game + FadeTime;
    }

    /// <summary>The present opens.</summary>
    public void Open(Sprite? surprise)
    {
        Show(BoxLook.Speaking);
        mAnimation.CrossFade(Glad, MoveTime);
        boxObj.Get<ClipPlayer>()!.CrossFade("Open", MoveTime);
        _Surprise.Sprite = surprise;
        Tween.ScaleTo(_Surprise.Owner, new Vector3(.05f), Vector3.One, new TweenParam(.7f, EaseType.EaseOutBack));
        Tween.MoveLocalTo(
            _Surprise.Owner,
            new Vector3(.3f, .5f, -4),
            new Vector3(.3f, 1.5f, -4),
            new TweenParam(.7f, EaseType.EaseOutQuad)
        );
    }

    public void OnPointerClick(PointerEvent e) => _PtMain.Choose(this);

    public void OnPointerEnter(PointerEvent e) => Hover(BoxLook.Hovered);

    public void OnPointerExit(PointerEvent e) => Hover(BoxLook.Normal);

    protected override void Update()
    {
        if (mBlinkBox is { } blinking && Clock.Game >= mNextBlink)
        {
            mNextBlink = Clock.Game + BlinkTime;
            mLook = mLook == blinking ? BoxLook.Normal : blinking;
            Paint(_BoxTextures[(int)mLook]);
        }
        if (mFadeEnd > 0)
            Fade();
        if (mHintEnd is { } hintEnd && Clock.Game >= hintEnd)
        {
            mHintEnd = null;
            Paint(_BoxTextures[(int)mLook]);
            _PtMain.blockSquares = false;
        }
        if (mPlayCheer is { } cheer && Clock.Game >= cheer)
        {
            mPlayCheer = null;
            mAnimation.CrossFade(Glad, MoveTime);
        }
        if (mClicked || Clock.Game < mNextIdle)
            return;
        mAnimation.CrossFade(Still, MoveTime);
        boxObj.Get<ClipPlayer>()!.CrossFade("Shake", MoveTime);
        RestAWhile();
    }

    private void RestAWhile() => mNextIdle = Clock.Game + Chance.Range(ShortestRest, LongestRest);

    private void Hover(BoxLook look)
    {
        if (!mClicked && mHintEnd == null && !_PtMain.blockSquares)
            Show(look);
    }

    private void Show(BoxLook look)
    {
        mLook = look;
        mBlinkBox = null;
        mFadeEnd = 0;
        Paint(_BoxTextures[(int)look]);
    }

    private void Fade()
    {
        var from = _BoxTextures[(int)BoxLook.Normal];
        var to = _BoxTextures[(int)mLook];
        var left = Math.Max((float)(mFadeEnd - Clock.Game) / FadeTime, 0);
        Paint(Color.Lerp(to.Paper, from.Paper, left), Color.Lerp(to.Ribbon, from.Ribbon, left));
        if (left == 0)
            mFadeEnd = 0;
    }

    private void Paint(BoxTexture texture) => Paint(texture.Paper, texture.Ribbon);

    private void Paint(Color paper, Color ribbon)
    {
        foreach (var renderer in boxObj.GetAllBelow<Renderer>())
        {
            renderer.Material!.Set("_PrimaryColor", paper);
            renderer.Material!.Set("_SecondaryColor", ribbon);
        }
    }
}
