namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>The child or a friend, with the dominoes of the hand. The friend plays by itself: the first that fits, after which the child can go on if possible.</summary>
[SceneRecord]
public class Player
{
    /// <summary>Its place among the players; the child is 0.</summary>
    public int m_Id;

    /// <summary>The ids of the player's notices begin with it.</summary>
    public string m_Name = "";

    /// <summary>Shown while it is its turn.</summary>
    public string m_DisplayMessage = "";

    /// <summary>The places of the hand lie below it.</summary>
    public Transform m_DominoMarkers;
    public Template? m_DominoTemplate;
    public string m_Tag = "Untagged";
    public bool m_IsHidden;
    public bool m_CanUseBoneyard;
    public bool m_IsAI;
    public AIInfo m_AIInfo = new();

    /// <summary>Its figure, what is seen of that, and where it stands in its own turn and in others'.</summary>
    public SceneObject? m_Object;
    public SceneObject? m_RendererObject;
    public Transform m_OnScreenMarker;
    public Transform m_OffScreenMarker;

    private readonly List<Domino> mInHandDominoes = [];

    /// <summary>Places from which a domino was played; the first is filled first.</summary>
    private readonly List<Transform> mEmptyMarkers = [];

    /// <summary>The friend has laid a domino on a cell.</summary>
    public event Action<SceneObject, SceneObject>? OnDominoToBePlacedIsFound;

    /// <summary>The friend takes another one.</summary>
    public event Action? OnDrawButtonClicked;

    public IReadOnlyList<Domino> pDominoInHand => mInHandDominoes;

    public int pDominoInHandCount => mInHandDominoes.Count;

    public IEnumerable<Pips> pHalves => mInHandDominoes.SelectMany(domino => new[] { domino.pPips1, domino.pPips2 });

    public GameResult pResult { get; set; }

    public bool IsSlotFilled => mEmptyMarkers.Count == 0;

    /// <summary>Removes everything before another match.</summary>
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

    /// <summary>Such a one is played before the others.</summary>
    public void Prefer(Predicate<Domino> isGood)
    {
        var place = mInHandDominoes.FindIndex(isGood);
        if (place > 0)
            (mInHandDominoes[0], mInHandDominoes[place]) = (mInHandDominoes[place], mInHandDominoes[0]);
    }

    /// <summary>The end of the chain where the domino can go on; nowhere without one.</summary>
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

    /// <summary>The first of the hand.</summary>
    public Domino? DominoToPlay(Board board, IReadOnlyList<TileIndex> openEnds) =>
        mInHandDominoes.Find(domino => IsValidOpenEndFound(domino, board, openEnds));

    /// <summary>Takes another domino, if it has a place for it and nothing to play.</summary>
    public bool DrawDomino(DominoGenerator generator, Board board, IReadOnlyList<TileIndex> openEnds)
    {
        if (IsSlotFilled || !m_CanUseBoneyard || HasDominoToPlay(board, openEnds))
            return false;
        if (generator.CreateDomino(this, mEmptyMarkers[0], true, OnDominoDrawAnimDone))
            mEmptyMarkers.RemoveAt(0);
        return true;
    }

    public void OnDominoDrawAnimDone(object? inObject) => m_AIInfo.pIsDrawingDomino = false;

    /// <summary>In every tick of the friend's turn.</summary>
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

    /// <summary>In its turn the figure comes to the table.</summary>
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

    /// <summary>Lifted, turned as it fits, and brought to its cell.</summary>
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

    /// <summary>Where the friend is in its turn.</summary>
    [SceneRecord]
    public class AIInfo
    {
        /// <summary>Seconds.</summary>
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
