namespace ZVQMiniGames.PresentFinder.Pet;

using DEZidaz.Tween;

/// <summary>Pet with a box that may hold the present. Once asked, it falls asleep.</summary>
public class PetBehavior : ZVBehaviour, IPointerClick, IPointerEnter, IPointerExit
{
    private const string Still = "IdleStand";
    private const string Glad = "TrickDance";

    /// <summary>How far a toy rises out of its box, and the greatest height at which it is seen whole.</summary>
    private const float Rise = 1.5f;
    private const float HighestToy = 2.05f;

    private const string Sorry = "BathShakeFur";
    private const string Winning = "Trick360";
    private const string Asleep = "Sleep";

    /// <summary>
    /// Times in seconds: shortest and longest pause between two idle movements, light of a hint, half a blink, and fade to another color.
    /// </summary>
    private const float ShortestRest = 5;
    private const float LongestRest = 19;
    private const float HintTime = .5f;
    private const float BlinkTime = .2f;
    private const float FadeTime = .55f;

    /// <summary>Cross-fade between two animation clips, in seconds.</summary>
    private const float MoveTime = .25f;

    /// <summary>Tilt in degrees that shows the pet a little from above.</summary>
    private const float Lean = 12;

    public SceneObject boxObj;
    public Template[] _PetTypesList;
    public float _PetSize = 1.7f;

    /// <summary>Colors for each <see cref="BoxLook"/>.</summary>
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

    /// <summary>The meadow on which the pet stands.</summary>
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

    /// <summary>Resets the pet and its box for a new search.</summary>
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

    /// <summary>Marks the pet from which the mouse gives its direction.</summary>
    public void Speak()
    {
        mClicked = true;
        mAnimation.CrossFade(Glad, MoveTime);
        Show(BoxLook.Speaking);
    }

    /// <summary>Plays the reaction of a pet that doesn't have the present.</summary>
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

    /// <summary>Plays the reaction of the pet that has the present.</summary>
    public void Win()
    {
        mClicked = true;
        mAnimation.CrossFade(Winning, MoveTime);
        blinkBox(BoxLook.Right);
    }

    /// <summary>Lets the pet cheer after a random delay, so that the pets don't move in step.</summary>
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

    /// <summary>Fades the box to another color scheme.</summary>
    public void fadeOut(BoxLook look)
    {
        Show(look);
        mFadeEnd = Clock.Game + FadeTime;
    }

    /// <summary>Opens the box and shows what is in it.</summary>
    public void Open(Sprite? surprise)
    {
        Show(BoxLook.Speaking);
        mAnimation.CrossFade(Glad, MoveTime);
        boxObj.Get<ClipPlayer>()!.CrossFade("Open", MoveTime);
        _Surprise.Sprite = surprise;
        var rise = Math.Min(Rise, (HighestToy - Transform.Position.Y) / Transform.LocalScale.Y);
        Tween.ScaleTo(_Surprise.Owner, new Vector3(.05f), Vector3.One, new TweenParam(.7f, EaseType.EaseOutBack));
        Tween.MoveLocalTo(
            _Surprise.Owner,
            new Vector3(.3f, .5f, -4),
            new Vector3(.3f, rise, -4),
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
