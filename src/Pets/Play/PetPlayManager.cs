namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.AI;
using DEZidaz.CommonInventory;
using DEZidaz.Item;

/// <summary>
/// Activity for feeding the pet and playing with it. An item from the tray follows the finger until it is released over
/// the pet or thrown; the pet then uses it, and it is consumed or returns.
/// </summary>
public partial class PetPlayManager : ActivityManager
{
    public const string Fed = "FeedWumbles";
    public const string Played = "PlayWithWumbles";

    // Touch tolerance in screen points, for a tap on the item and for a release over the pet. Generous, since a pet is
    // small and children aim roughly.
    private const float TapRange = 110;
    private const float PetRange = 170;

    /// <summary>Seconds before the pet runs after a thrown ball, or it would take it out of the child's hand.</summary>
    private const float HeadStart = .3f;

    /// <summary>
    /// Screen offset from a tapped ball to the point at which it is thrown: past the pet, onto the meadow.
    /// </summary>
    private static readonly Vector2 mAway = new(60, 380);

    /// <summary>Walking animation speed while the pet turns on the spot, as a share of running.</summary>
    private const float TurningPace = .4f;

    /// <summary>Scale of the ball while the child holds it.</summary>
    public float _BallInHandScale = 1;
    public AudioSequencer m_HungerVo = new();

    /// <summary>Played when the pet is too tired to play.</summary>
    public AudioSequencer _TiredVO = new();

    /// <summary>Played when the pet refuses because it is angry: nobody has played with it for a long time.</summary>
    public AudioSequencer _CrossVO = new();

    /// <summary>Played when the pet refuses food because it is full.</summary>
    public AudioSequencer _FullVO = new();

    /// <summary>Played after a newborn's first meal.</summary>
    public SoundClip? _FirstMealVO;

    /// <summary>Played when the child starts stroking the pet.</summary>
    public SoundClip? _HappySFX;
    public float m_BottleDrinkRotationSpeed = 10;
    public float m_EatBowlRotationSpeed = 1;
    public float m_ForceToApplyOnBall = 10;

    /// <summary>Name of the scene object with the activity's tutorial.</summary>
    public string m_TutorialName = "{ActivityName}Tutorial";
    public TutorialManager? m_TutorialManager;

    /// <summary>Spoken hints on how to use each type of item.</summary>
    public ToyHint[] _Hints = [];

    private readonly ToyLoader m3DData = new();
    private bool mLoadingData;
    private UIWidget? mLoadingItem;
    private Vector2? mLetGoAt;
    private bool mIsGiven;

    [NotInScene, Living]
    public PetBall? mPetBall
    {
        get => field.OrNull();
        set;
    }

    [NotInScene, Living]
    public PetToy? mPetLaser
    {
        get => field.OrNull();
        set;
    }

    private UiPetPlaySelect mPetUI => (UiPetPlaySelect)m_UIMain!;
    private RaisedPet mPet => mPetUI.pPet!;

    /// <summary>The action that the pet's needs are updated with after playing with this type of toy.</summary>
    public static PetActions GetAction(PetToyType inType) =>
        inType switch
        {
            PetToyType.TOW => PetActions.TOW,
            PetToyType.BALL => PetActions.FETCHBALL,
            PetToyType.CHEWTOY => PetActions.CHEWTOY,
            PetToyType.LASER => PetActions.FOLLOWLASER,
            _ => PetActions.UNKNOWN,
        };

    public override SoundClip? FindNextStep(SoundClip? inChoose) =>
        mPetUI.pGivenObject != null ? null
        : mPetUI.pObjectInHand == null ? inChoose
        : FindHint(mPetUI.pObjectinHandType)?._Clips.FirstOrDefault();

    public override void InitStartPetPlay()
    {
        if (pActivityMenuWidgetData is not { } entry)
            return;
        if (FindMarker(entry.pPetMarkerName) is { } place)
        {
            mPetUI._PetMarker = place;
            if (mPetUI._HomeObjects.Length > UiPetPlaySelect.OnGrass)
                mPetUI._HomeObjects[UiPetPlaySelect.OnGrass] = place;
        }
        if (FindMarker(entry.pPetRotationMarkerName) is { } turn)
            mPetUI._PetRotationMarker = turn;
        if (m_TutorialManager == null)
            m_TutorialManager = Stage
                .Find(m_TutorialName.Replace("{ActivityName}", entry.pName))
                ?.Get<TutorialManager>();
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.PlayTutorial();
        else
            Introduce(() => mPetUI.pObjectInHand == null);
    }

    public override void StartPetPlay()
    {
        mPetUI.Owner.Active = true;
        mPetUI.StartPetPlay();
    }

    public override void Reset() => mPetUI.ExitPetPlay();

    public override void Restart()
    {
        Reset();
        InitStartPetPlay();
        StartPetPlay();
    }

    public override void Exit()
    {
        mPetUI.ExitPetPlay();
        Destroy(Owner.Parent ?? Owner);
    }

    /// <summary>Enables or disables the activity screen, and shows or hides the tray.</summary>
    public void EnableUI(bool inOn)
    {
        if (pUIInventorySelectMenu.OrNull() is not { } tray)
            return;
        if (tray.pParentUI.OrNull() is { } screen)
            screen.pState = inOn ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        tray.pVisible = inOn;
    }

    /// <summary>Called when the child's hand is empty again: it can choose another item, and the pet strolls again.</summary>
    public void OfferThings()
    {
        EnableUI(true);
        OpenTray();
        mPetUI.ResetNextHomeTimer();
    }

    /// <summary>Called when an item is selected in the tray.</summary>
    public void OnItemSelected(UIWidget inItem)
    {
        if (inItem.pData is not InventorySelectItemData entry || mPetUI.pPet == null)
            return;
        mLetGoAt = (pUIInventorySelectMenu as UIActivityItemsMenu)?.pLetGoAt;
        // Check now: below, a pet that strolls about is put back in its place.
        mIsGiven = mLetGoAt is { } place && IsOverPet(place);
        if (mPetUI.pIsFaceToFace)
            mPetUI.SetHome(UiPetPlaySelect.OnGrass, false);
        mPetUI.SnapToHome();
        mPetUI.ResetNextHomeTimer();
        mPet.SetState(Character_State.idle);
        mPetUI.LookAtHand();
        if (mPetUI.pObjectInHand != null || mPetUI.pGivenObject != null)
            mPetUI.DropObject(false);
        mPetUI.mNextHomeTimerPaused = true;
        mLoadingItem = inItem;
        mLoadingData = true;
        m3DData.Load(entry.pPrefResName);
    }

    /// <summary>Returns UNKNOWN for items that aren't made for pets.</summary>
    public virtual PetToyType GetType(ItemData inItem) =>
        Enum.TryParse<PetToyType>(inItem.GetAttribute("Type", ""), ignoreCase: true, out var type)
        && Enum.IsDefined(type)
            ? type
            : PetToyType.UNKNOWN;

    /// <summary>Called when the finger is lifted: gives the item to the pet, throws it, or puts it back.</summary>
    public virtual void ActivateToy(Vector2 inPoint)
    {
        if (mPetUI.pObjectInHand is not { } thing || !mPetUI.mObjectAttachToMouse)
            return;
        var screen = mPetUI._Camera.WorldToScreen(thing.Transform.Position);
        if (inPoint.X < 0 || inPoint.Y < 0 || inPoint.X > Screen.Width || inPoint.Y > Screen.Height || screen.Z < 0)
            return;
        var type = mPetUI.pObjectinHandType;
        if (type == PetToyType.BRUSH)
            return;
        var isTapped = Vector2.Distance(inPoint, UiPetPlaySelect.mRest) < TapRange;
        if (type == PetToyType.BALL)
        {
            // A tap on the ball throws it as well.
            if (mPetBall is { } ball && (mPet.GetState() == Character_State.idle || !ball.pBallWasThrown))
                Throw(ball, isTapped ? inPoint + mAway : inPoint);
            return;
        }
        // A tap on an item in its rest position gives it to the pet as well.
        if (!isTapped && !IsOverPet(inPoint))
        {
            mPetUI.ConsumeItem(false);
            mPetUI.DropObject(true);
            return;
        }
        if (mPet.pData?.pStage == RaisedPetStage.EGGINHAND)
        {
            mPet.PlayAnim("Wiggle", 0, 1, 0);
            mPetUI.ConsumeItem(false);
            mPetUI.DropObject(true);
            return;
        }
        EnableUI(false);
        if (type is PetToyType.FOODBOTTLE or PetToyType.FOODBOWL && !mPet.pIsSated && mPetUI._PetRotationMarker != null)
            TurnToEat(thing, type);
        else
            ApplyObject();
    }

    /// <summary>Gives the item in the child's hand to the pet.</summary>
    public virtual void ApplyObject()
    {
        if (mPetUI.pObjectInHand is not { } thing)
            return;
        mPet.StopLookAtObject();
        mPetUI.mObjectAttachToMouse = false;
        thing.Active = true;
        thing.Transform.LocalScale = Vector3.One;
        var accepted = mPetUI.pObjectinHandType switch
        {
            PetToyType.FOODBOWL => mPet.DoEatBowl(thing.Transform),
            PetToyType.FOODBOTTLE => mPet.DoEatBottle(thing.Transform),
            PetToyType.FOODCUP => mPet.DoEatCup(thing.Transform),
            PetToyType.FOODFIREBERRY => mPet.DoEatBerry(thing.Transform),
            PetToyType.CHEWTOY => PlayWith(thing) || mPet.DoChewToy(thing.Transform),
            _ => true,
        };
        if (!accepted && mPetUI.pObjectinHandType == PetToyType.CHEWTOY)
        {
            mPetUI.DropObject(false);
            _CrossVO.Play(Owner);
        }
        else
        {
            mPetUI.pGivenObject = thing;
            if (!accepted)
                FindReason(mPetUI.pObjectinHandType).Play(Owner);
        }
        mPetUI.pObjectInHand = null;
    }

    protected override void Start()
    {
        base.Start();
        InitStartPetPlay();
    }

    protected override void Update()
    {
        base.Update();
        pIsReady = mPetUI.pIsReady;
        if (!mLoadingData || !m3DData.pIsReady)
            return;
        mLoadingData = false;
        EnableUI(false);
        OnItemReady();
    }

    protected void Celebrate(string achievement)
    {
        Owner.Send("SetAchievement", achievement);
        TutorialManagerPetPlay.pInstance?.TutorialManagerAsyncMessage("Played");
    }

    /// <summary>Starts a mechanical toy. Returns false for ordinary chew toys, and if the pet is angry.</summary>
    private bool PlayWith(SceneObject thing)
    {
        if (thing.Get<LivelyToy>() is not { } toy || mPet.HasMood(Character_Mood.angry))
            return false;
        toy.Begin(mPetUI);
        // The child may switch to another toy at any time.
        EnableUI(true);
        return true;
    }

    /// <summary>
    /// Voice-over that explains a refusal: a berry is refused because of mood, all other food because the pet is full.
    /// </summary>
    private AudioSequencer FindReason(PetToyType food) =>
        food != PetToyType.FOODFIREBERRY ? _FullVO
        : mPet.HasMood(Character_Mood.tired) ? _TiredVO
        : _CrossVO;

    private AudioSequencer? FindHint(PetToyType type) => Array.Find(_Hints, hint => hint._Type == type)?._Voice;

    private Transform? FindMarker(string name) => name.Length == 0 ? null : Owner.Parent?.FindChild(name)?.Transform;

    private bool IsOverPet(Vector2 point) => Vector2.Distance(point, FindPet()) < PetRange;

    private Vector2 FindPet()
    {
        var pet = mPetUI._Camera.WorldToScreen(mPetUI.pPetsMiddle);
        return new Vector2(pet.X, pet.Y);
    }

    private void Throw(PetBall ball, Vector2 point)
    {
        EnableUI(false);
        mPet.StopLookAtObject();
        var view = mPetUI._Camera;
        var height = ball.Transform.Position.Y - mPet.transform.Position.Y;
        mPetUI.mObjectAttachToMouse = false;
        ball.Throw(BallThrow.Aim(view.ScreenRay(point).Direction, m_ForceToApplyOnBall, height), view.Transform.Right);
        if (AIEntity.GetObjectAIEntity(ball.Owner) is { } mind && mPetUI._UseAI)
            StartRoutine(Attract(mind));
        ball.pBallWasThrown = true;
    }

    private static IEnumerator Attract(AIEntity ball)
    {
        yield return Wait.Seconds(HeadStart);
        if (ball == null)
            yield break;
        ball.EnableAI();
        ball.ResetStimuli();
    }

    private void TurnToEat(SceneObject thing, PetToyType type)
    {
        var isBowl = type == PetToyType.FOODBOWL;
        var turn = isBowl ? TurnTo(thing) : mPetUI._PetRotationMarker!.Rotation;
        if (isBowl)
        {
            PlaceBowl(thing, turn);
        }
        else
        {
            thing.Active = false;
            mPet.OnDrinkIdleAnimationDone += OnDrinkIdleDone;
        }
        mPetUI.mObjectAttachToMouse = false;
        StartRoutine(
            Turn(
                isBowl,
                ApplyObject,
                mPetUI._PetMarker!.Rotation,
                turn,
                isBowl ? m_EatBowlRotationSpeed : m_BottleDrinkRotationSpeed,
                0
            )
        );
    }

    /// <summary>The pet eats on the side on which the child released the bowl.</summary>
    private Quaternion TurnTo(SceneObject thing)
    {
        var view = mPetUI._Camera;
        var isRight = view.WorldToScreen(thing.Transform.Position).X > view.WorldToScreen(mPetUI.pPetsMiddle).X;
        var ahead = mPetUI._PetMarker!.Rotation;
        var turn = mPetUI._PetRotationMarker!.Rotation;
        return Vector3.Dot(Vector3.Transform(Vector3.UnitZ, turn), view.Transform.Right) > 0 == isRight
            ? turn
            : ahead * Quaternion.Inverse(turn) * ahead;
    }

    private void PlaceBowl(SceneObject bowl, Quaternion turn)
    {
        if (mPet.FindToyPlace(PetToyType.FOODBOWL) is not { } place)
            return;
        // Grown pets are scaled down for play.
        var size = mPet.transform.LocalScale;
        bowl.Transform.Position = mPet.transform.Position + Vector3.Transform(place._PositionOffset * size, turn);
        bowl.Transform.Rotation = turn * Maths.Turn(place._Rotation);
        bowl.Transform.LocalScale = place._Scale * size;
    }

    private void OnDrinkIdleDone()
    {
        mPet.OnDrinkIdleAnimationDone -= OnDrinkIdleDone;
        if (mPetUI.GetHomeObject() is { } home)
            mPet.transform.Rotation = home.Transform.Rotation;
    }

    private IEnumerator Turn(bool walks, Action done, Quaternion from, Quaternion to, float speed, float delay)
    {
        yield return Wait.Seconds(delay);
        if (walks)
            mPet.pAnimator?.SetFloat(Character.SpeedParameter, TurningPace);
        for (var t = 0f; t < 1; )
        {
            t = Maths.MoveTowards(t, 1, speed * Clock.Delta);
            mPet.transform.Rotation = Quaternion.Lerp(from, to, t);
            yield return null;
        }
        if (walks)
            mPet.StandStill();
        done();
    }
}
