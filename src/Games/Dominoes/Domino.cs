namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>
/// A domino with two words. It lies in a hand, below its marker there, or on the board. It is only turned by quarters; at 0 degrees its
/// left half is the one in the lower column.
/// </summary>
public class Domino : Component
{
    private const int Quarters = 4;
    private const float QuarterTurn = 90;
    private const float Thickness = .24f;
    private const float SettleTime = .15f;
    private const float LiftTime = .15f;
    private const float Faint = .6f;

    public SceneObject[] m_ContentObjects;
    public Pips m_LeftPips;
    public Pips m_RightPips;

    [Usually("#")]
    public BoxCollider m_BoundCollider;

    /// <summary>Restores the original rotation when the domino returns to the hand.</summary>
    public bool m_ResetOrientation;
    public TweenParam m_SnapBackTweenParam = new(.35f, EaseType.EaseOutQuad);
    public TweenParam m_StartTweenParam = new(.45f, EaseType.EaseOutBack);

    /// <summary>Number of the layer on which touches hit its halves.</summary>
    public int m_PipsLayer;
    public SoundClip? m_RotateSFX;
    public SoundClip? m_SnapBackSFX;
    public SoundClip? m_PlacedSFX;
    public SceneObject? m_ParticleContainer;

    /// <summary>The visible model. Face down, it shows only a star.</summary>
    public SceneObject _Look;

    /// <summary>Rim in the color of the domino's owner.</summary>
    public Renderer _Rim;
    public Color _OwnerColor = Color.White;

    private bool mIsHidden;

    public Pips pPips1 => m_LeftPips;

    public Pips pPips2 => m_RightPips;

    public BoxCollider pCollider => m_BoundCollider;

    /// <summary>Index of the owner; -1 for the domino that starts the chain.</summary>
    public int pPlayerID { get; private set; }

    /// <summary>Place in the owner's hand; null for the domino that starts the chain.</summary>
    public Transform? pMarker { get; private set; }

    /// <summary>True if both halves are in the same column.</summary>
    public bool pIsUpright => Turns % 2 != 0;

    private int Turns => Turned(Transform.Euler.Y);

    public void DoSetup(
        Transform? marker,
        int playerID,
        RhymData left,
        RhymData right,
        bool isHidden,
        bool playStartAnim,
        OnAnimationCompleteCallback? onStarted
    )
    {
        pMarker = marker;
        pPlayerID = playerID;
        _Rim.Material!.Set("_Color", _OwnerColor);
        m_LeftPips.DoSetup(left);
        m_RightPips.DoSetup(right);
        ShowContent(!isHidden);
        if (!playStartAnim)
            return;
        Transform.LocalScale = Vector3.Zero;
        Tween.ScaleTo(Owner, Vector3.Zero, Vector3.One, Then(m_StartTweenParam, onStarted));
    }

    public void ShowContent(bool isShown)
    {
        mIsHidden = !isShown;
        foreach (var content in m_ContentObjects)
            content.Active = isShown;
        _Look.Transform.LocalEuler = new Vector3(isShown ? 0 : 180, 0, 0);
        _Look.Transform.LocalPosition = new Vector3(0, isShown ? 0 : Thickness, 0);
    }

    /// <summary>Locks the domino, and fades it if the child sees its words.</summary>
    public void SetDisable(bool isDisabled)
    {
        m_BoundCollider.Enabled = !isDisabled;
        m_LeftPips.SetDisable(isDisabled);
        m_RightPips.SetDisable(isDisabled);
        m_LeftPips._Text!.SetAlpha(isDisabled && !mIsHidden ? Faint : 1);
        m_RightPips._Text!.SetAlpha(isDisabled && !mIsHidden ? Faint : 1);
    }

    /// <summary>Links each half to the cell that it covers if the domino is placed at the given cell.</summary>
    public void UpdatePipsInfo(Board board, TileIndex cell)
    {
        var tile = board.GetTile(cell)!;
        var linked = board.GetTile(board.GetTile(cell)!.pLinkedTileIndex)!;
        var (low, high) = IsBefore(tile.pIndex, linked.pIndex) ? (tile, linked) : (linked, tile);
        // When upright, the left half is in the lower row only after three turns.
        var (left, right) = Turns is 0 or 3 ? (low, high) : (high, low);
        m_LeftPips.pRelatedTileIndex = left.pIndex;
        left.pData = m_LeftPips;
        m_RightPips.pRelatedTileIndex = right.pIndex;
        right.pData = m_RightPips;
        ZVDebug.Log(
            $"Occupied Tile and content info for the domino on the current drop are: {left.pIndex} {m_LeftPips.pText}, {right.pIndex} {m_RightPips.pText}"
        );
    }

    /// <summary>Returns the rotation in which the matching half lies next to the open end of the chain.</summary>
    public Vector3 GetRotationToBePlacedNearTheOpenEnd(Board board, TileIndex openEnd, TileIndex cell)
    {
        var tile = board.GetTile(cell)!;
        var near = IsBefore(cell, tile.pLinkedTileIndex) ? m_LeftPips : m_RightPips;
        var isTurned = near.pMatchID != board.GetPips(openEnd).pMatchID;
        return new Vector3(0, (board.IsUpright(tile) ? -QuarterTurn : 0) + (isTurned ? QuarterTurn * 2 : 0), 0);
    }

    /// <summary>True if one of its words matches the word on half of another domino.</summary>
    public bool BelongsTo(Pips half) => m_LeftPips.pMatchID == half.pMatchID || m_RightPips.pMatchID == half.pMatchID;

    public bool Faces(Vector3 angles) => Turns == Turned(angles.Y);

    /// <summary>Lifts the domino out of its place in the hand and stops its other animations.</summary>
    public void Lift(Vector3 way)
    {
        Tween.Stop(Owner);
        Transform.LocalScale = Vector3.One;
        Owner.GlideLocalTo(way, LiftTime);
        Transform.LocalEuler = new Vector3(0, Turns * QuarterTurn, 0);
    }

    /// <summary>Puts the domino on its slot.</summary>
    public void Settle(Vector3 place)
    {
        Owner.SetParent(null);
        Tween.Stop(Owner);
        Transform.LocalScale = Vector3.One;
        Owner.GlideTo(place, SettleTime);
        SetDisable(false);
        m_BoundCollider.Enabled = false;
        PutBackPips();
        ShowContent(true);
    }

    /// <summary>Sends the domino back to the hand.</summary>
    public void SnapBack()
    {
        m_LeftPips.pRelatedTileIndex = m_RightPips.pRelatedTileIndex = Board.Nowhere;
        ResetOrientation();
        Tween.MoveLocalTo(Owner, Transform.LocalPosition, Vector3.Zero, m_SnapBackTweenParam);
        PutBackPips();
        Effects.Play(m_SnapBackSFX);
    }

    public void ResetOrientation()
    {
        if (!m_ResetOrientation || Turns == 0)
            return;
        // Take the shorter way round.
        Tween.RotateLocalTo(
            Owner,
            new Vector3(0, Turns == 3 ? -QuarterTurn : Turns * QuarterTurn, 0),
            Vector3.Zero,
            m_SnapBackTweenParam
        );
    }

    public void PlayPlacedEffects()
    {
        if (m_ParticleContainer != null)
            m_ParticleContainer.Active = true;
        Effects.Play(m_PlacedSFX);
    }

    public void PlayRotationSFX() => Effects.Play(m_RotateSFX);

    // Dragging moves a domino to another layer, together with its halves.
    private void PutBackPips() => m_LeftPips.Owner.Layer = m_RightPips.Owner.Layer = m_PipsLayer;

    private static TweenParam Then(TweenParam param, OnAnimationCompleteCallback? next) =>
        new(param._DurationOrSpeed, param._Type, next);

    private static bool IsBefore(TileIndex one, TileIndex other) => one._Row + one._Col < other._Row + other._Col;

    /// <summary>Number of quarter turns in an angle, from 0 to 3.</summary>
    private static int Turned(float angle) => ((int)MathF.Round(angle / QuarterTurn) % Quarters + Quarters) % Quarters;
}
