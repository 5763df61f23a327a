namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A finger draws the way or taps its goal; the arrow keys go one step, and the space bar munches.</summary>
public class BookCharacterTilePath : CharacterTilePath
{
    private static readonly (KeyCode Key, TileIndex Step)[] Arrows = [(KeyCode.Left, new(0, -1)), (KeyCode.Right, new(0, 1)), (KeyCode.Up, new(1, 0)), (KeyCode.Down, new(-1, 0))];

    public BoardManager m_BoardManager;
    public GameManager m_Game;

    private bool mIsDrawing;

    protected override void Start()
    {
        TouchManager.OnFingerDownEvent += OnPointerDown;
        TouchManager.OnTouchEvent += OnPointerMove;
        TouchManager.OnFingerUpEvent += OnPointerUp;
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnPointerDown;
        TouchManager.OnTouchEvent -= OnPointerMove;
        TouchManager.OnFingerUpEvent -= OnPointerUp;
    }

    protected override void Update()
    {
        if (!pIsInputEnabled) return;
        if (ZVInput.GetKeyDown(KeyCode.Space)) m_Game.OnMunch();
        else if (Array.Find(Arrows, arrow => ZVInput.GetKeyDown(arrow.Key)) is { Key: not KeyCode.None } pressed) m_Game.OnPathDirectionInput(pressed.Step);
    }

    // The gesture of dragging comes too late: by then quick fingers have left the hopper's tile.
    private void OnPointerDown(int finger, Vector2 point)
    {
        mIsDrawing = pIsInputEnabled && TouchManager.pInstance?.TouchStartedOnUI(finger) != true;
        if (!mIsDrawing) return;
        Clear();
        OnPointerMove(finger, point);
    }

    private void OnPointerMove(int finger, Vector2 point)
    {
        if (pIsInputEnabled && mIsDrawing && m_BoardManager.GetTileFromScreenPosition(point) is { } tile) ProcessNode(tile);
    }

    private void OnPointerUp(int finger, Vector2 point)
    {
        if (!pIsInputEnabled || !mIsDrawing) return;
        mIsDrawing = false;
        // A way with a hole only says where to go.
        if (m_BoardManager.GetTileFromScreenPosition(point) is { } tile && pPathWayPoints is [.., var last] && last != tile) m_Game.GoTo(tile);
        else m_Game.OnPathReady();
    }
}
