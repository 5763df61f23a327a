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
        TouchManager.OnFingerUpEvent += OnPointerUp;
        TouchManager.OnDragStartEvent += OnPointerDragStart;
        TouchManager.OnDragEvent += OnPointerDrag;
        TouchManager.OnDragEndEvent += OnPointerDragEnd;
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnPointerDown;
        TouchManager.OnFingerUpEvent -= OnPointerUp;
        TouchManager.OnDragStartEvent -= OnPointerDragStart;
        TouchManager.OnDragEvent -= OnPointerDrag;
        TouchManager.OnDragEndEvent -= OnPointerDragEnd;
    }

    protected override void Update()
    {
        if (!pIsInputEnabled) return;
        if (ZVInput.GetKeyDown(KeyCode.Space)) m_Game.OnMunch();
        else if (Array.Find(Arrows, arrow => ZVInput.GetKeyDown(arrow.Key)) is { Key: not KeyCode.None } pressed) m_Game.OnPathDirectionInput(pressed.Step);
    }

    private void OnPointerDown(int finger, Vector2 point) => mIsDrawing = false;

    private void OnPointerUp(int finger, Vector2 point)
    {
        if (pIsInputEnabled && !mIsDrawing && TouchManager.pInstance?.TouchStartedOnUI(finger) != true && m_BoardManager.GetTileFromScreenPosition(point) is { } tile) m_Game.GoTo(tile);
    }

    private void OnPointerDragStart(Vector2 point, int finger)
    {
        mIsDrawing = true;
        if (!pIsInputEnabled) return;
        Clear();
        OnPointerDrag(point, point, finger);
    }

    private bool OnPointerDrag(Vector2 newPoint, Vector2 oldPoint, int finger)
    {
        if (pIsInputEnabled && mIsDrawing && m_BoardManager.GetTileFromScreenPosition(newPoint) is { } tile) ProcessNode(tile);
        return false;
    }

    private void OnPointerDragEnd(Vector2 point, int finger)
    {
        if (pIsInputEnabled && mIsDrawing) m_Game.OnPathReady();
    }
}
