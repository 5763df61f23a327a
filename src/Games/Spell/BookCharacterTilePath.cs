namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Input for the path: a finger draws it, the arrow keys move one step, and the space key munches.</summary>
public class BookCharacterTilePath : CharacterTilePath
{
    /// <summary>Distance in pixels between two hit tests along a quick finger's path, so that no tile is skipped.</summary>
    private const float LookStep = 20;
    private const int Nobody = -1;

    private static readonly (KeyCode Key, TileIndex Step)[] Arrows =
    [
        (KeyCode.Left, new(0, -1)),
        (KeyCode.Right, new(0, 1)),
        (KeyCode.Up, new(1, 0)),
        (KeyCode.Down, new(-1, 0)),
    ];

    public BoardManager m_BoardManager;
    public string m_MessagePathStarted = "OnPathStarted";
    public string m_MessagePathReady = "OnPathReady";
    public string m_MessageDirectionInput = "OnPathDirectionInput";
    public string m_MessageMunch = "OnMunch";

    /// <summary>ID of the finger that draws the path. Others, such as those of a hand resting on the screen, are ignored.</summary>
    private int mFinger = Nobody;

    /// <summary>
    /// Starts a path, which has to begin at the hopper. While one is being drawn, another finger can replace it only by starting there,
    /// too.
    /// </summary>
    protected override void OnPointerDragStart(Vector2 position, int finger)
    {
        if (!pIsInputEnabled)
            return;
        var tile = m_BoardManager.GetTileFromScreenPosition(position);
        var isDrawn = mFinger != Nobody && mFinger != finger && pVisible && pNodeCount > 0;
        if (isDrawn && (tile == null || !IsFirstNode(tile.pIndex)))
            return;
        Clear();
        mFinger = finger;
        if (tile == null)
            return;
        ProcessNode(tile, true, true, false);
        Tell(m_MessagePathStarted);
    }

    protected override bool OnPointerDrag(Vector2 newPosition, Vector2 oldPosition, int finger)
    {
        var looks = (int)MathF.Ceiling(Vector2.Distance(newPosition, oldPosition) / LookStep);
        for (var i = 1; pIsInputEnabled && finger == mFinger && i <= looks; i++)
            if (
                m_BoardManager.GetTileFromScreenPosition(Vector2.Lerp(oldPosition, newPosition, i / (float)looks)) is
                { } tile
            )
                ProcessNode(tile, true, true, false);
        return false;
    }

    protected override void OnPointerDragEnd(Vector2 position, int finger)
    {
        if (finger != mFinger)
            return;
        mFinger = Nobody;
        if (pIsInputEnabled)
            Tell(m_MessagePathReady);
    }

    protected override void ProcessKeys()
    {
        if (!pIsInputEnabled)
            return;
        if (ZVInput.GetKeyDown(KeyCode.Space))
            Tell(m_MessageMunch);
        else if (Array.Find(Arrows, arrow => ZVInput.GetKeyDown(arrow.Key)) is { Key: not KeyCode.None } pressed)
            Tell(m_MessageDirectionInput, pressed.Step);
    }

    private void Tell(string message, object? argument = null)
    {
        if (m_EventObject != null)
            m_EventObject.Send(message, argument);
    }
}
