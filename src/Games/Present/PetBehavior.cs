namespace ZVQMiniGames.PresentFinder.Pet;

using DEZidaz.Tween;

/// <summary>A pet before its present. Once it was asked, it sleeps.</summary>
public class PetBehavior : ZVBehaviour, IPointerClick
{
    private const string Still = "IdleStand", Glad = "TrickDance", Sorry = "Refuse", Asleep = "Sleep";

    /// <summary>Seconds between two small moves, and of a light that goes on and off.</summary>
    private const float ShortestRest = 5, LongestRest = 19, HintTime = .5f;

    /// <summary>Degrees by which its top is seen.</summary>
    private const float Lean = 12;

    public SceneObject boxObj;
    public Template[] _PetTypesList;
    public float _PetSize = 1.7f;

    /// <summary>Paper and ribbon: as usual, of the pet from which the mouse looks, of one that sleeps, and of one that could be next.</summary>
    public Color[] _NormalLook, _SpeakingLook, _SleepingLook, _HintLook;
    public SpriteRenderer _Surprise;

    private ClipPlayer mAnimation = null!;
    private Color[] mLook = [];
    private double mNextIdle, mHintEnd;

    public event Action<PetBehavior>? OnTapped;

    public int petId { get; private set; }

    public bool mClicked { get; private set; }

    public void Init(int id, int kind)
    {
        petId = id;
        var pet = _PetTypesList[kind].Copy(Owner);
        (pet.Transform.LocalPosition, pet.Transform.LocalEuler) = (new Vector3(-.42f, 0, -1.5f), new Vector3(Lean, 180, 0));
        pet.Transform.LocalScale *= _PetSize;
        mAnimation = pet.GetBelow<ClipPlayer>()!;
    }

    /// <summary>All begins anew.</summary>
    public void Wake()
    {
        mClicked = false;
        _Surprise.Sprite = null;
        boxObj.Get<ClipPlayer>()!.Play("Idle");
        mAnimation.Play(Still);
        Show(_NormalLook);
        mNextIdle = Clock.Game + Chance.Range(ShortestRest, LongestRest);
    }

    /// <summary>The mouse looks from here.</summary>
    public void Speak()
    {
        mClicked = true;
        mAnimation.Play(Glad);
        Show(_SpeakingLook);
    }

    public void Refuse()
    {
        mClicked = true;
        mAnimation.Play(Sorry);
    }

    public void Sleep()
    {
        mClicked = true;
        mAnimation.Play(Asleep);
        Show(_SleepingLook);
    }

    public void PlayCheer() => mAnimation.Play(Glad);

    /// <summary>It could be this one.</summary>
    public void setHint()
    {
        Paint(_HintLook);
        mHintEnd = Clock.Game + HintTime;
    }

    /// <summary>The present opens.</summary>
    public void Open(Sprite? surprise)
    {
        mClicked = true;
        PlayCheer();
        boxObj.Get<ClipPlayer>()!.Play("Open");
        _Surprise.Sprite = surprise;
        Tween.ScaleTo(_Surprise.Owner, new Vector3(.05f), Vector3.One, new TweenParam(.7f, EaseType.EaseOutBack));
        Tween.MoveLocalTo(_Surprise.Owner, new Vector3(.3f, .5f, -4), new Vector3(.3f, 1.5f, -4), new TweenParam(.7f, EaseType.EaseOutQuad));
    }

    public void OnPointerClick(PointerEvent e) => OnTapped?.Invoke(this);

    protected override void Update()
    {
        if (mHintEnd != 0 && Clock.Game > mHintEnd)
        {
            mHintEnd = 0;
            Paint(mLook);
        }
        if (mClicked || Clock.Game < mNextIdle) return;
        mNextIdle = Clock.Game + Chance.Range(ShortestRest, LongestRest);
        boxObj.Get<ClipPlayer>()!.Play("Shake");
    }

    private void Show(Color[] look)
    {
        mLook = look;
        Paint(look);
    }

    private void Paint(Color[] look)
    {
        foreach (var renderer in boxObj.GetAllBelow<Renderer>())
        {
            renderer.Material!.Set("_PrimaryColor", look[0]);
            renderer.Material!.Set("_SecondaryColor", look[1]);
        }
    }
}
