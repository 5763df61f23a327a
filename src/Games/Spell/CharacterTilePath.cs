namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A way from tile to tile, and the line that shows it. Going back takes the last tile away. Kinds of it say how a way is made.</summary>
public class CharacterTilePath : ZVBehaviour
{
    /// <summary>Hears what the child wants; looked up by its name if it isn't set.</summary>
    public string m_EventObjectName = "";
    public SceneObject? m_EventObject;
    public TilePathRenderer? m_CharacterPathRender;

    /// <summary>Where those are that didn't begin on a button.</summary>
    private readonly Dictionary<int, Vector2> mFingers = [];

    /// <summary>Touches and keys count.</summary>
    public bool pIsInputEnabled { get; set; }

    /// <summary>In walking order; null before the first tile.</summary>
    public List<Tile>? pPathWayPoints { get; private set; }
    public int pNodeCount => pPathWayPoints?.Count ?? 0;

    /// <summary>Whether lines are drawn.</summary>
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

    // The gesture of dragging comes too late: by then quick fingers have left the first tile.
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

    /// <summary>Takes the first tile off the way.</summary>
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

    public void HidePath()
    {
        if (m_CharacterPathRender != null)
            m_CharacterPathRender.Hide();
    }

    /// <summary>Offers a tile to the way, which takes it if it is next to its end, or takes the last one back.</summary>
    /// <param name="forceStartTile">An empty way begins nowhere but at the start tile.</param>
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
