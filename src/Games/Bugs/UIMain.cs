namespace ZVQMiniGames.Finder.Bug;

using DEZidaz.Tween;

/// <summary>Screen of the bug game: the notebook, the box, and the blanket on which the bugs walk.</summary>
public partial class UIMain : UI
{
    /// <summary>Distance between the middles of two bugs of normal size, in world units.</summary>
    private const float Room = 3.6f;

    /// <summary>The outermost part of that distance, in which the push fades out. Without it the bugs would jitter.</summary>
    private const float SoftRoom = .5f;
    private const float PutDownTime = .15f;

    /// <summary>Area of the box that its places share, in world units.</summary>
    private static readonly Vector2 BoxSize = new(13.4f, 14.8f);

    /// <summary>
    /// Layouts of the box, of which the first that fits is used: columns and rows of places, most bugs in the question, and their scale.
    /// </summary>
    private static readonly (int Columns, int Rows, int Bugs, float Size)[] Boxes =
    [
        (2, 3, 8, 1.7f),
        (3, 4, 16, 1.3f),
        (4, BugRules.MAX_BUGS_IN_BOX / 4, BugRules.MAX_BUGS, 1.05f),
    ];

    /// <summary>Seconds from one extreme of the notebook's glow to the other.</summary>
    private const float FLASH_TIME = .4f;

    public SoundClip _WrongColorVO;
    public SoundClip _WrongShapeVO;
    public SoundClip _WrongColorShapeVO;
    public SoundClip _Wrong3VO;

    /// <summary>One of them is said after the second mistake.</summary>
    public SoundClip[] _WrongVOs;
    public SoundClip? _PickUpBoxSFX;
    public SoundClip? _PickUpLeavesSFX;
    public SoundClip? _PutDownBoxSFX;
    public SoundClip? _PutDownLeavesSFX;

    /// <summary>Templates of the bugs, indexed by shape.</summary>
    public Template[] _BugList;

    /// <summary>Templates of the notebook's icons, indexed by shape.</summary>
    public Template[] _NoteList;
    public Sprite[] _ColorBlotches;
    public Texture[] _BugColors;
    public Renderer _NotepadBoxRenderer;
    public UIWidget mDoneButton;

    /// <summary>For each line of the notebook, the color if no shape is asked for.</summary>
    public UIWidget[] mNoteColors;

    /// <summary>For each line of the notebook, the number of bugs.</summary>
    public UIWidget[] mNoteText;

    /// <summary>For each line of the notebook, the parent of its icon.</summary>
    public SceneObject[] _NotePlaces;

    /// <summary>Middle of the box, and parent of its places.</summary>
    public SceneObject _Places;

    /// <summary>Template of a place for one bug.</summary>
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
    private Color mNumberColor;
    private float mNoteMiddle;

    /// <summary>Raised when the child taps the button to have the box checked.</summary>
    public event Action? Done;

    public BugRules pRules { get; } = new();

    [NotInScene]
    public bool pAreBugsWaiting { get; set; }

    /// <summary>True while the child should listen: the bugs come onto the blanket, and then rest.</summary>
    [NotInScene]
    public bool pIsQuiet { get; set; }

    /// <summary>Bit mask of the bugs in the box, by ID.</summary>
    public int pBoxed => mBugsInBox.Sum(bug => 1 << bug.GetID());

    /// <summary>
    /// Feedback on the first mistake, which says what to check: the number if all bugs in the box are wanted, or else their color or
    /// shape.
    /// </summary>
    public SoundClip mWrongFeedbackVO =>
        mBugsInBox.TrueForAll(IsWanted) ? _Wrong3VO
        : pRules.mBugTypeList[0] is var kind && kind.GetColor() == BugTypeDescription.Any ? _WrongShapeVO
        : kind.GetShape() == BugTypeDescription.Any ? _WrongColorVO
        : _WrongColorShapeVO;

    /// <summary>True while a tapped bug runs to its place, which no finger does for it.</summary>
    public bool pIsBugOnItsWay => _Hand.pIsDragging && _Hand.pCurFingerID < 0;

    public bool IsClickShieldEnabled => !_Hand.Owner.Active;

    /// <summary>Returns the object that marks a place in the box.</summary>
    public SceneObject GetPlace(int slot) => mPlaces[slot];

    protected override void Start()
    {
        base.Start();
        mSavedColor = _NotepadBoxRenderer.Materials[0].Color;
        mNumberColor = mNoteText[0].pTextColor;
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

    /// <summary>Starts a question: creates its bugs and fills the notebook.</summary>
    public void ReadItemContent()
    {
        Unmark();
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

    /// <summary>True if the box holds exactly the bugs that the notebook lists.</summary>
    public bool CheckNotepadConditions() =>
        pRules.IsRight(mBugsInBox.ConvertAll(bug => (bug.GetColor(), bug.GetShape())));

    /// <summary>Puts a bug back on the blanket.</summary>
    public void AddBugToPlay(BugBehavior bug)
    {
        mBugsInPlay.Add(bug);
        Effects.Play(_PutDownLeavesSFX);
        bug.StartBug();
    }

    /// <summary>
    /// Puts a bug into the nearest place in the box, or the first free one if that is taken. Returns false if the box is full.
    /// </summary>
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
        Unmark();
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

    /// <summary>
    /// Separation steering: the direction away from bugs that are too near, so that they don't overlap and a finger can hit each one.
    /// </summary>
    public Vector3 FindWayOut(BugBehavior bug)
    {
        var way = Vector3.Zero;
        foreach (var other in mBugsInPlay)
        {
            var apart = (bug.pMiddle - other.pMiddle) with { Y = 0 };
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
        {
            _Hand.pTaps.Settle(dropped);
            return;
        }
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

    /// <summary>Creates the places in the box; the fewer bugs there are, the larger they and their places get.</summary>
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
