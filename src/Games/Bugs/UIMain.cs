namespace ZVQMiniGames.Finder.Bug;

using DEZidaz.Tween;

/// <summary>The picnic: a notebook that names bugs, a box for them, and the blanket on which they all walk.</summary>
public partial class UIMain : UI
{
    /// <summary>Units from one bug to the next.</summary>
    private const float Room = 3.2f;

    /// <summary>The last of it, in which they push each other less and less, or they would tremble.</summary>
    private const float SoftRoom = .5f;
    private const float PutDownTime = .15f;

    /// <summary>Units of the box that its places share.</summary>
    private static readonly Vector2 BoxSize = new(13.4f, 14.8f);

    /// <summary>Places beside and below each other, for how many bugs at most, and how large these are.</summary>
    private static readonly (int Columns, int Rows, int Bugs, float Size)[] Boxes =
    [
        (2, 3, 8, 1.7f),
        (3, 4, 16, 1.3f),
        (4, BugRules.MAX_BUGS_IN_BOX / 4, BugRules.MAX_BUGS, 1.05f),
    ];

    /// <summary>Seconds of one look of the notebook, while it is read aloud.</summary>
    private const float FLASH_TIME = .4f;

    public SoundClip _WrongColorVO;
    public SoundClip _WrongShapeVO;
    public SoundClip _WrongColorShapeVO;
    public SoundClip _Wrong3VO;

    /// <summary>After the second mistake.</summary>
    public SoundClip[] _WrongVOs;
    public SoundClip? _PickUpBoxSFX;
    public SoundClip? _PickUpLeavesSFX;
    public SoundClip? _PutDownBoxSFX;
    public SoundClip? _PutDownLeavesSFX;

    /// <summary>One of each shape, as bugs and as signs.</summary>
    public Template[] _BugList;
    public Template[] _NoteList;
    public Sprite[] _ColorBlotches;
    public Texture[] _BugColors;
    public Renderer _NotepadBoxRenderer;
    public UIWidget mDoneButton;

    /// <summary>The notebook's lines: a colour alone, a number, and where a sign lies.</summary>
    public UIWidget[] mNoteColors;
    public UIWidget[] mNoteText;
    public SceneObject[] _NotePlaces;

    /// <summary>The middle of the box, and a place to lie there.</summary>
    public SceneObject _Places;
    public Template _Place;
    public SceneObject _Blanket;
    public LayerMask _Ground;

    [Usually("#Fingers")]
    public DragDropController _Hand;

    private readonly List<SceneObject> mPlaces = [];
    private bool[] mSlotsUse = [];
    private float mBugSize;
    private readonly List<BugBehavior> mBugsInPlay = [];
    private readonly List<BugBehavior> mBugsInBox = [];
    private readonly List<SceneObject> mNoteIcons = [];
    private Color mSavedColor;
    private float mNoteMiddle;

    /// <summary>The child says that the box is ready.</summary>
    public event Action? Done;

    public BugRules pRules { get; } = new();

    [NotInScene]
    public bool pAreBugsWaiting { get; set; }

    /// <summary>Which bugs lie in the box, a bit for each.</summary>
    public int pBoxed => mBugsInBox.Sum(bug => 1 << bug.GetID());

    /// <summary>What to look at again after a mistake: the number, if all in the box are wanted.</summary>
    public SoundClip mWrongFeedbackVO =>
        mBugsInBox.TrueForAll(IsWanted) ? _Wrong3VO
        : pRules.mBugTypeList[0] is var kind && kind.GetColor() == BugTypeDescription.Any ? _WrongShapeVO
        : kind.GetShape() == BugTypeDescription.Any ? _WrongColorVO
        : _WrongColorShapeVO;

    public bool IsClickShieldEnabled => !_Hand.Owner.Active;

    /// <summary>Where a carried bug is let go.</summary>
    public SceneObject GetPlace(int slot) => mPlaces[slot];

    protected override void Start()
    {
        base.Start();
        mSavedColor = _NotepadBoxRenderer.Materials[0].Color;
        mNoteMiddle = _NotePlaces[1].Transform.Position.X;
        _Hand.pObjectSelectedEvent += OnPicked;
        _Hand.pObjectDroppedEvent += OnDropped;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _Hand.pObjectSelectedEvent -= OnPicked;
        _Hand.pObjectDroppedEvent -= OnDropped;
    }

    /// <summary>A new question: other bugs come, and the notebook says which are wanted.</summary>
    public void ReadItemContent()
    {
        CleanUpQuestion();
        pRules.ChooseBugs();
        LayPlaces();
        foreach (var (color, shape) in pRules.pBugs)
            CreateBug(color, shape, mBugsInPlay.Count);
        ShowNoteBook();
        foreach (var bug in mBugsInPlay)
            bug.StartBug();
        DisableClickShield();
    }

    public void EnableClickShield()
    {
        _Hand.Owner.Active = false;
        mDoneButton.pState = WidgetState.DISABLED;
    }

    public void DisableClickShield()
    {
        _Hand.Owner.Active = true;
        mDoneButton.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Exactly the bugs of the notebook are in the box.</summary>
    public bool CheckNotepadConditions() =>
        pRules.IsRight(mBugsInBox.ConvertAll(bug => (bug.GetColor(), bug.GetShape())));

    /// <summary>Back on the blanket.</summary>
    public void AddBugToPlay(BugBehavior bug)
    {
        mBugsInPlay.Add(bug);
        Effects.Play(_PutDownLeavesSFX);
        bug.StartBug();
    }

    /// <summary>Into the place below, or else the first free one. False if there is none.</summary>
    public bool AddBugToBox(BugBehavior bug, float x, float z)
    {
        var slot = FindSlot(x, z);
        if (slot < 0)
            return false;
        mSlotsUse[slot] = true;
        bug.SetSlotID(slot);
        var turn = Maths.AngleBetween(0, bug.Transform.LocalEuler.Y);
        bug.StopBug();
        bug.Owner.GlideTo(GetPlace(slot).Transform.Position with { Y = 5 }, PutDownTime);
        Tween.RotateLocalTo(
            bug.Owner,
            new Vector3(0, turn, 0),
            Vector3.Zero,
            new TweenParam(PutDownTime, EaseType.EaseOutQuad)
        );
        mBugsInBox.Add(bug);
        Effects.Play(_PutDownBoxSFX);
        return true;
    }

    public void RemoveBug(BugBehavior bug)
    {
        if (mBugsInPlay.Remove(bug))
        {
            Effects.Play(_PickUpLeavesSFX);
            return;
        }
        mBugsInBox.Remove(bug);
        mSlotsUse[bug.GetSlotID()] = false;
        bug.SetSlotID(0);
        Effects.Play(_PickUpBoxSFX);
    }

    /// <summary>Away from those that are too near: a finger has to find each of them.</summary>
    public Vector3 FindWayOut(BugBehavior bug)
    {
        var way = Vector3.Zero;
        foreach (var other in mBugsInPlay)
        {
            var apart = (bug.Transform.Position - other.Transform.Position) with { Y = 0 };
            if (other != bug && apart.Length() is > 0 and var distance && distance < Room * mBugSize)
                way += apart / distance * Math.Min((Room * mBugSize - distance) / SoftRoom, 1);
        }
        return way;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == mDoneButton)
            Done?.Invoke();
    }

    private void OnPicked(SceneObject thing)
    {
        if (thing.Get<BugBehavior>() is not { } bug)
            return;
        bug.pIsCarried = true;
        Tween.Stop(thing);
        RemoveBug(bug);
    }

    private void OnDropped(SceneObject dropped, SceneObject? target)
    {
        if (dropped.Get<BugBehavior>() is not { } bug)
            return;
        bug.pIsCarried = false;
        var place = dropped.Transform.Position;
        var isInBox =
            BugBehavior.mBoxRect.Contains(new Vector2(place.X, place.Z))
            && !BugBehavior.mPlayArea.Contains(new Vector2(place.X, place.Z));
        if (isInBox && AddBugToBox(bug, place.X, place.Z))
            return;
        // A bug that is dropped beside the blanket runs back to it.
        var area = BugBehavior.mPlayArea;
        dropped.Transform.Position = new Vector3(
            Math.Clamp(place.X, area.Min.X, area.Max.X - 1),
            0,
            Math.Clamp(place.Z, area.Min.Y, area.Max.Y)
        );
        AddBugToPlay(bug);
        dropped.GlideFrom(place, TakeOutTime);
    }

    private int FindSlot(float x, float z)
    {
        var slot = mPlaces.IndexOf(
            mPlaces.MinBy(place => Vector3.Distance(place.Transform.Position with { Y = 0 }, new Vector3(x, 0, z)))!
        );
        return mSlotsUse[slot] ? Array.IndexOf(mSlotsUse, false) : slot;
    }

    /// <summary>Few bugs are large, and so are their places.</summary>
    private void LayPlaces()
    {
        var wanted = pRules.mBugTypeList.Sum(kind => kind.GetNumDesired());
        var (columns, rows, _, size) = Array.Find(Boxes, box =>
            wanted <= box.Columns * box.Rows && pRules.pBugs.Count <= box.Bugs
        );
        mBugSize = size;
        mSlotsUse = new bool[columns * rows];
        for (var slot = 0; slot < mSlotsUse.Length; slot++)
        {
            var place = _Place.Copy(_Places);
            place.Transform.LocalScale = new Vector3(size);
            place.Transform.LocalPosition = new Vector3(
                ((columns - 1) / 2f - slot % columns) * BoxSize.X / columns,
                0,
                (slot / columns - (rows - 1) / 2f) * BoxSize.Y / rows
            );
            mPlaces.Add(place);
        }
    }

    private void CreateBug(int color, int shape, int id)
    {
        var bug = _BugList[shape].Copy().Get<BugBehavior>()!;
        bug.Transform.Position = BugBehavior.GetStartLocation(id);
        bug.Transform.LocalScale = new Vector3(mBugSize);
        bug.Owner.Name += id;
        bug.SetBugProperties(this, color, shape, id);
        mBugsInPlay.Add(bug);
    }

    private void CleanUpQuestion()
    {
        foreach (var bug in mBugsInPlay.Concat(mBugsInBox))
            Destroy(bug.Owner);
        foreach (var thing in mNoteIcons.Concat(mPlaces))
            Destroy(thing);
        mBugsInPlay.Clear();
        mBugsInBox.Clear();
        mNoteIcons.Clear();
        mPlaces.Clear();
        foreach (var widget in mNoteColors.Concat(mNoteText))
            widget.pVisible = false;
    }
}
