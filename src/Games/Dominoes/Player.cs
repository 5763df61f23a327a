namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>
/// A player with a hand of dominoes: the child, or a simple AI. The AI plays the first domino that fits, preferably one that lets the child
/// go on.
/// </summary>
[SceneRecord]
public class Player
{
    /// <summary>Index of the player; the child is 0.</summary>
    public int m_Id;

    /// <summary>The IDs of the player's notices begin with this name.</summary>
    public string m_Name = "";

    /// <summary>Shown during the player's turn.</summary>
    public string m_DisplayMessage = "";

    /// <summary>Parent of the places in the hand.</summary>
    public Transform m_DominoMarkers;
    public Template? m_DominoTemplate;
    public string m_Tag = "Untagged";
    public bool m_IsHidden;
    public bool m_CanUseBoneyard;
    public bool m_IsAI;
    public AIInfo m_AIInfo = new();

    /// <summary>The player's figure.</summary>
    public SceneObject? m_Object;

    /// <summary>The visible part of the figure.</summary>
    public SceneObject? m_RendererObject;

    /// <summary>Position of the figure during its own turn.</summary>
    public Transform m_OnScreenMarker;

    /// <summary>Position of the figure during other players' turns.</summary>
    public Transform m_OffScreenMarker;

    private readonly List<Domino> mInHandDominoes = [];

    /// <summary>Places from which a domino was played. The first is refilled first.</summary>
    private readonly List<Transform> mEmptyMarkers = [];

    /// <summary>Raised when a domino moved by the game has reached its cell.</summary>
    public event Action<SceneObject, SceneObject>? OnDominoToBePlacedIsFound;

    /// <summary>Raised when the AI draws a domino.</summary>
    public event Action? OnDrawButtonClicked;

    public IReadOnlyList<Domino> pDominoInHand => mInHandDominoes;

    public int pDominoInHandCount => mInHandDominoes.Count;

    public IEnumerable<Pips> pHalves => mInHandDominoes.SelectMany(domino => new[] { domino.pPips1, domino.pPips2 });

    public GameResult pResult { get; set; }

    public bool IsSlotFilled => mEmptyMarkers.Count == 0;

    /// <summary>Empties the hand before another match.</summary>
    public void Clear()
    {
        mInHandDominoes.Clear();
        mEmptyMarkers.Clear();
        pResult = GameResult.Loss;
        ResetAIState();
    }

    public void AddDominoInHand(Domino domino)
    {
        domino.SetDisable(m_IsAI);
        mInHandDominoes.Add(domino);
    }

    public void RemoveDominoInHand(Domino domino)
    {
        mInHandDominoes.Remove(domino);
        mEmptyMarkers.Add(domino.pMarker!);
    }

    /// <summary>Moves the first domino that meets the condition to the front of the hand, so that it is played next.</summary>
    public void Prefer(Predicate<Domino> isGood)
    {
        var place = mInHandDominoes.FindIndex(isGood);
        if (place > 0)
            (mInHandDominoes[0], mInHandDominoes[place]) = (mInHandDominoes[place], mInHandDominoes[0]);
    }

    /// <summary>Returns an end of the chain where the domino fits, or <see cref="Board.Nowhere"/>.</summary>
    public static TileIndex GetValidOpenEnd(Domino domino, Board board, IReadOnlyList<TileIndex> openEnds)
    {
        foreach (var end in openEnds)
            if (board.IsValidNeighbourFound(end) && domino.BelongsTo(board.GetPips(end)))
                return end;
        return Board.Nowhere;
    }

    public static bool IsValidOpenEndFound(Domino domino, Board board, IReadOnlyList<TileIndex> openEnds) =>
        GetValidOpenEnd(domino, board, openEnds) != Board.Nowhere;

    public bool HasDominoToPlay(Board board, IReadOnlyList<TileIndex> openEnds) =>
        DominoToPlay(board, openEnds) != null;

    /// <summary>Returns the first domino in the hand that fits, or null.</summary>
    public Domino? DominoToPlay(Board board, IReadOnlyList<TileIndex> openEnds) =>
        mInHandDominoes.Find(domino => IsValidOpenEndFound(domino, board, openEnds));

    /// <summary>Draws a domino. Returns false if that isn't allowed, for example because the hand is full or has one that fits.</summary>
    public bool DrawDomino(DominoGenerator generator, Board board, IReadOnlyList<TileIndex> openEnds)
    {
        if (IsSlotFilled || !m_CanUseBoneyard || HasDominoToPlay(board, openEnds))
            return false;
        if (generator.CreateDomino(this, mEmptyMarkers[0], true, OnDominoDrawAnimDone))
            mEmptyMarkers.RemoveAt(0);
        return true;
    }

    public void OnDominoDrawAnimDone(object? inObject) => m_AIInfo.pIsDrawingDomino = false;

    /// <summary>Called in every tick of the AI's turn.</summary>
    public void DoAI(Board board, IReadOnlyList<TileIndex> openEnds)
    {
        if (!m_AIInfo.pIsDoneThinking)
        {
            m_AIInfo.pThinkTimeElapsed += Clock.Delta;
            m_AIInfo.pIsDoneThinking = m_AIInfo.pThinkTimeElapsed > m_AIInfo.m_ThinkDuration;
            return;
        }
        if (m_AIInfo.pIsDominoPlaced || m_AIInfo.pIsDrawingDomino || PlaceDominoToAnOpneEnd(board, openEnds))
            return;
        m_AIInfo.pIsDrawingDomino = true;
        OnDrawButtonClicked?.Invoke();
    }

    public void ResetAIState()
    {
        if (m_IsAI)
            m_AIInfo.Reset();
    }

    public bool PlaceDominoToAnOpneEnd(Board board, IReadOnlyList<TileIndex> openEnds)
    {
        if (DominoToPlay(board, openEnds) is not { } domino)
            return false;
        var end = GetValidOpenEnd(domino, board, openEnds);
        var place = board.GetValidNeighbourTile(end)!;
        PlayDominoPlacementAnimation(
            domino,
            place.pSceneObject,
            domino.GetRotationToBePlacedNearTheOpenEnd(board, end, place.pIndex)
        );
        m_AIInfo.pIsDominoPlaced = true;
        return true;
    }

    /// <summary>Brings the figure to the table for its turn.</summary>
    public void SetOnScreenPosition()
    {
        if (m_Object == null)
            return;
        m_Object.Active = true;
        if (m_RendererObject != null)
            m_RendererObject.Active = true;
        GoTo(m_OnScreenMarker);
    }

    public void SetOffScreenPosition()
    {
        if (m_Object == null)
            return;
        if (m_RendererObject != null)
            m_RendererObject.Active = false;
        GoTo(m_OffScreenMarker);
    }

    /// <summary>Animates a move by the game: the domino is lifted, turned as needed, and brought to its cell.</summary>
    private void PlayDominoPlacementAnimation(Domino domino, SceneObject cell, Vector3 angles)
    {
        var thing = domino.Owner;
        var place = domino.Transform;
        Tween.MoveLocalTo(
            thing,
            place.LocalPosition,
            place.LocalPosition + new Vector3(0, 1, 1),
            new TweenParam(.1f, _ =>
            {
                domino.ShowContent(true);
                Tween.RotateLocalTo(
                    thing,
                    place.LocalEuler,
                    angles,
                    new TweenParam(.25f, .1f, EaseType.Spring, _ =>
                        Tween.MoveTo(
                            thing,
                            place.Position,
                            cell.Transform.Position,
                            new TweenParam(.25f, .1f, EaseType.EaseOutCubic, _ =>
                                OnDominoToBePlacedIsFound?.Invoke(thing, cell)
                            )
                        )
                    )
                );
            })
        );
    }

    private void GoTo(Transform marker)
    {
        Tween.MoveTo(
            m_Object!,
            m_Object!.Transform.Position,
            marker.Position,
            new TweenParam(.4f, EaseType.EaseOutBack)
        );
        m_Object!.Transform.Rotation = marker.Rotation;
        m_Object.Transform.LocalScale = marker.LocalScale;
    }

    /// <summary>State of the AI during its turn.</summary>
    [SceneRecord]
    public class AIInfo
    {
        /// <summary>In seconds.</summary>
        public float m_ThinkDuration = 1;

        public float pThinkTimeElapsed { get; set; }
        public bool pIsDoneThinking { get; set; }
        public bool pIsDominoPlaced { get; set; }
        public bool pIsDrawingDomino { get; set; }

        public void Reset()
        {
            pThinkTimeElapsed = 0;
            pIsDoneThinking = false;
            pIsDominoPlaced = false;
            pIsDrawingDomino = false;
        }
    }
}
