namespace ZVQMiniGames.Correspond.Critter;

using DEZidaz.Tween;

/// <summary>Screen of the critter game: a puppet theater with critters on its steps, and three boxes of things to wear.</summary>
public partial class UIMain : UI
{
    private const float CurtainTime = 1;

    /// <summary>Margin round a critter in which it still accepts a dropped item, in canvas units.</summary>
    private const int mHotSpotOrigin = 15;

    /// <summary>Heights of the steps on which loose items lie.</summary>
    private static readonly float[] Steps = [20, 174];
    private const float StepLeft = 30;
    private const float StepRight = 570;
    private const float StageHeight = 317;

    /// <summary>Attempts at finding a free place for a loose item.</summary>
    private const int Tries = 100;

    public Sprite[] _CritterTextures;

    /// <summary>Hats, bows and shoes; the kind is part of a picture's name.</summary>
    public Sprite[] _ItemTextures;
    public CritterItem _ItemTemplate;
    public UIWidget _CritterTemplate;
    public UIWidget _CritterHotSpotTemplate;
    public UIWidget _LightTemplate;
    public UIWidget mGameWidget;
    public UIWidget mCurtainLeft;
    public UIWidget mCurtainRight;
    public UIWidget mDoneButton;
    public UIWidget mLightsAnim;

    /// <summary>Boxes of items, in the order of the kinds: hats, bows, shoes.</summary>
    public UIWidget[] _Boxes;
    public UIWidget _RecycleBin;

    [Usually("#Fingers")]
    public UIWidgetDragDropController _Fingers;
    public SoundClip? _PickupSFX;
    public SoundClip? _PutDownSFX;
    public SoundClip? _RecycleSFX;
    public SoundClip? _WrongBinSFX;
    public SoundClip? _CurtainCloseFX;
    public SoundClip? _CurtainOpenFX;

    private readonly List<Critter> mCritters = [];
    private readonly List<CritterItem> mLoose = [];

    public event Action? Done;

    /// <summary>Number of the current combination of items, from 0 to 6: see <see cref="CritterRules.GetAsked"/>.</summary>
    [NotInScene]
    public int mQuestionId { get; private set; }

    /// <summary>Number of items that the critters still lack.</summary>
    public int pMissing => mCritters.Sum(critter => Asked.Count(kind => critter.pSlots[kind] == null));

    /// <summary>True to light those in red who lack something: after a check, until the child goes on.</summary>
    [NotInScene]
    public bool pShowsWrong { get; set; }

    private int[] Asked => CritterRules.GetAsked(mQuestionId);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _Fingers.OnWidgetSelected += OnPicked;
        _Fingers.OnWidgetDropped += OnDropped;
        EnableClickShield();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _Fingers.OnWidgetSelected -= OnPicked;
        _Fingers.OnWidgetDropped -= OnDropped;
    }

    /// <summary>Starts a question: new critters stand behind the curtain, which opens.</summary>
    public void ReadItemContent(int kinds, MinMax critters, MinMax loose)
    {
        // Never the same question twice in a row, except that for all three kinds there is only one.
        var last = mQuestionId;
        do mQuestionId = CritterRules.ChooseQuestion(kinds);
        while (mQuestionId == last && mCritters.Count > 0 && kinds is 1 or 2);
        ClearStage();
        InitialSlotSetUp(
            Chance.Range((int)critters.Min, (int)critters.Max + 1),
            Chance.Range((int)loose.Min, (int)loose.Max + 1)
        );
        MoveCurtains(true);
        DisableClickShield();
    }

    public void MoveCurtains(bool isOpen)
    {
        Effects.Play(isOpen ? _CurtainOpenFX : _CurtainCloseFX);
        foreach (var (curtain, side) in new[] { (mCurtainLeft, -1), (mCurtainRight, 1) })
        {
            var width = curtain.pRectTransform!.Size.X;
            var goal = new Vector3(side * width * (isOpen ? 1.5f : .5f), curtain.pLocalPosition.Y, 0);
            Tween.MoveLocalTo(
                curtain.Owner,
                curtain.pLocalPosition,
                goal,
                new TweenParam(CurtainTime, EaseType.EaseInOutQuad)
            );
        }
    }

    /// <summary>Switches the lights over the stage, which shine during the applause.</summary>
    public void ShowLights(bool isOn)
    {
        mLightsAnim.pVisible = isOn;
        if (isOn)
            mLightsAnim.pAnim2D!.Play(0);
        else
            mLightsAnim.pAnim2D!.Stop();
    }

    public void EnableClickShield()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        mDoneButton.pState = WidgetState.DISABLED;
    }

    public void DisableClickShield()
    {
        pState = WidgetState.INTERACTIVE;
        mDoneButton.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Returns the first kind of item that a critter lacks, or null if all are dressed.</summary>
    public int? CheckIfSequenceIsCorrect() =>
        mCritters
            .SelectMany(critter => Asked.Where(kind => critter.pSlots[kind] == null))
            .Cast<int?>()
            .FirstOrDefault();

    /// <summary>Clears the stage for the applause.</summary>
    public void RemoveLooseItems()
    {
        foreach (var item in mLoose)
            mGameWidget.RemoveWidget(item, true);
        mLoose.Clear();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == mDoneButton)
            Done?.Invoke();
    }

    private void ClearStage()
    {
        pShowsWrong = false;
        mGameWidget.ClearChildren();
        mCritters.Clear();
        mLoose.Clear();
    }

    private void InitialSlotSetUp(int critters, int loose)
    {
        int[] looks = [.. Enumerable.Range(0, _CritterTextures.Length)];
        Utilities.Shuffle(looks);
        foreach (var (spot, type) in CritterRules.GetSpots(critters).Zip(looks))
            mCritters.Add(CreateCritter(spot, type));
        for (var i = 0; i < loose; i++)
            PutLoose(CreateItem(Chance.Range(0, CritterRules.Kinds)));
        for (var kind = 0; kind < CritterRules.Kinds; kind++)
        {
            // Some critters may already wear what is asked for, but never all of them.
            var few = Chance.Range(0, critters);
            foreach (var critter in mCritters)
                if (!Asked.Contains(kind) || few > 0 && Chance.Range(0, 2) == 0 && few-- > 0)
                    DropItemOnCritter(CreateItem(kind), critter);
        }
    }

    private Critter CreateCritter(Vector2 spot, int type)
    {
        var size = _CritterTextures[type].Size / 2;
        var light = Put(_LightTemplate, $"spotlight{mCritters.Count}", spot - new Vector2(0, size.Y / 2));
        light.pVisible = false;
        var look = Put(_CritterTemplate, $"critter{mCritters.Count}", spot);
        look.pSprite = _CritterTextures[type];
        look.pSize = size;
        var hotSpot = Put(_CritterHotSpotTemplate, $"critter|{type}|{mCritters.Count}", spot);
        hotSpot.pSize = size + new Vector2(2 * mHotSpotOrigin);
        return new Critter(type, hotSpot, light);
    }

    private UIWidget Put(UIWidget template, string name, Vector2 place)
    {
        var widget = template.Duplicate();
        widget.Owner.Name = name;
        widget.Owner.Active = true;
        mGameWidget.AddWidget(widget);
        widget.pLocalPosition = new Vector3(place, 0);
        return widget;
    }

    private CritterItem CreateItem(int kind)
    {
        var item = (CritterItem)_ItemTemplate.Duplicate();
        item.Owner.Active = true;
        var name = CritterItem.Names[kind];
        var looks = Array.FindAll(_ItemTextures, look => look.Name.Contains(name, StringComparison.OrdinalIgnoreCase));
        item.Show(kind, looks[Chance.Range(0, looks.Length)]);
        return item;
    }

    /// <summary>Puts an item onto a random free spot on the floor, or discards it if there is no room.</summary>
    private void PutLoose(CritterItem item)
    {
        for (var i = 0; i < Tries; i++)
        {
            var place = new Vector2(Chance.Range(StepLeft, StepRight), Steps[Chance.Range(0, Steps.Length)]);
            if (!IsFree(item, place))
                continue;
            mGameWidget.AddWidget(item);
            item.pLocalPosition = new Vector3(place, 0);
            mLoose.Add(item);
            return;
        }
        Destroy(item.Owner);
    }

    /// <summary>True if neither a critter nor another item is in the way.</summary>
    private bool IsFree(CritterItem item, Vector2 place) =>
        !mCritters.Exists(critter => FindReach(critter, 0).Contains(place))
        && !mLoose.Exists(other =>
        {
            var way = other.pLocalPosition - new Vector3(place, 0);
            var room = (other.pSize + item.pSize) / 2;
            return Math.Abs(way.X) < room.X && Math.Abs(way.Y) < room.Y;
        });

    /// <summary>Area around a critter in which it accepts items.</summary>
    private static Rect FindReach(Critter critter, int margin = mHotSpotOrigin)
    {
        var place = critter.pHotSpot.pLocalPosition;
        var size = critter.pHotSpot.pSize;
        return new Rect(
            place.X - size.X / 2 - margin,
            place.Y - size.Y / 2 - margin,
            size.X + 2 * margin,
            size.Y + 2 * margin
        );
    }
}
