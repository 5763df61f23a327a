namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>
/// Path from tile to tile, with the line that shows it. Going back to the previous tile removes the last one. Derived classes define the
/// input.
/// </summary>
public class CharacterTilePath : ZVBehaviour
{
    /// <summary>Name of the object that receives the path's messages; used if <see cref="m_EventObject"/> isn't set.</summary>
    public string m_EventObjectName = "";
    public SceneObject? m_EventObject;
    public TilePathRenderer? m_CharacterPathRender;

    /// <summary>Last positions of all fingers that didn't start on a button, by finger ID.</summary>
    private readonly Dictionary<int, Vector2> mFingers = [];

    /// <summary>True while touches and keys are accepted.</summary>
    public bool pIsInputEnabled { get; set; }

    /// <summary>Tiles in walking order; null before the first one.</summary>
    public List<Tile>? pPathWayPoints { get; private set; }
    public int pNodeCount => pPathWayPoints?.Count ?? 0;

    /// <summary>True if the path is drawn as a line.</summary>
    public bool pVisible
    {
        get => m_CharacterPathRender != null && m_CharacterPathRender.pVisible;
        set
        {
            if (m_CharacterPathRender == null)
                ZVDebug.LogError("CharacterPathRender is null");
            else
                m_CharacterPathRender.pVisible = value;
        }
    }

    protected override void Start()
    {
        if (m_EventObject == null && m_EventObjectName.Length > 0)
            SetEventObject(m_EventObjectName);
        OnStart();
    }

    protected virtual void OnStart()
    {
        RegisterEvents();
        if (m_CharacterPathRender != null)
            m_CharacterPathRender.pVisible = true;
    }

    protected override void OnDisable() => UnRegisterEvents();

    // Raw touches instead of the drag gesture: by the time that is recognized, a quick finger has left the first tile.
    protected virtual void RegisterEvents()
    {
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnTouchEvent += OnFingerMove;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected virtual void UnRegisterEvents()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnTouchEvent -= OnFingerMove;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected virtual void OnPointerDragStart(Vector2 position, int finger) { }

    protected virtual void OnPointerDragEnd(Vector2 position, int finger) { }

    protected virtual bool OnPointerDrag(Vector2 newPosition, Vector2 oldPosition, int finger) => false;

    protected override void Update() => ProcessKeys();

    protected virtual void ProcessKeys() { }

    public void SetEventObject(string name) => m_EventObject = Stage.Find(name);

    public void SetEventObject(SceneObject eventObject) => m_EventObject = eventObject;

    public void AddNode(Tile tile) => (pPathWayPoints ??= []).Add(tile);

    public void RemoveNode(int index)
    {
        if (index < pNodeCount)
            pPathWayPoints!.RemoveAt(index);
    }

    /// <summary>Removes the first tile from the path and returns it.</summary>
    public Tile? GetNextNode()
    {
        var next = pPathWayPoints?.FirstOrDefault();
        RemoveNode(0);
        return next;
    }

    public bool IsFirstNode(TileIndex index) => pPathWayPoints is [var first, ..] && first.pIndex == index;

    public void Clear()
    {
        pPathWayPoints?.Clear();
        HidePath();
    }

    /// <summary>Ignores all fingers that are down now. Called for a new board: they were meant for the last one.</summary>
    public void LeaveFingers() => mFingers.Clear();

    public void HidePath()
    {
        if (m_CharacterPathRender != null)
            m_CharacterPathRender.Hide();
    }

    /// <summary>Adds a tile that is next to the end of the path, or removes the last tile if the finger goes back.</summary>
    /// <param name="forceStartTile">If true, an empty path can begin only at the start tile.</param>
    public void ProcessNode(
        Tile tile,
        bool ignoreDiagonal,
        bool allowBackTrackNode,
        bool allowRepeatNode,
        Tile? startTile = null,
        bool forceStartTile = false
    )
    {
        if (pPathWayPoints is [.., var last])
        {
            if (!last.IsNeighbour(tile, ignoreDiagonal))
                return;
            if (allowBackTrackNode && pPathWayPoints is [.., var before, _] && before == tile)
                RemoveNode(pNodeCount - 1);
            else if (allowRepeatNode || !pPathWayPoints.Contains(tile))
                AddNode(tile);
            else
                return;
        }
        else if (forceStartTile && startTile?.pIndex != tile.pIndex)
        {
            return;
        }
        else
        {
            AddNode(tile);
        }
        if (m_CharacterPathRender != null)
            m_CharacterPathRender.Show([.. pPathWayPoints!.Select(node => node.pPosition)]);
    }

    private void OnFingerDown(int finger, Vector2 position)
    {
        if (TouchManager.pInstance?.TouchStartedOnUI(finger) == true)
            return;
        mFingers[finger] = position;
        OnPointerDragStart(position, finger);
    }

    private void OnFingerMove(int finger, Vector2 position)
    {
        if (!mFingers.TryGetValue(finger, out var old) || old == position)
            return;
        mFingers[finger] = position;
        OnPointerDrag(position, old, finger);
    }

    private void OnFingerUp(int finger, Vector2 position)
    {
        if (mFingers.Remove(finger))
            OnPointerDragEnd(position, finger);
    }
}
