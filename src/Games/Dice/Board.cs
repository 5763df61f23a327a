namespace ZVQMiniGames.Sequence.BoardGame;

using DEZidaz.Tween;

/// <summary>The board: leaves across a pond, one for each item of the row, in lines that are read from left to right.</summary>
public class Board : UIMenu
{
    public Sprite _Leaf;
    public Sprite _Gap;
    public Sprite _Gold;

    /// <summary>Distance between the first and the last leaf of a line.</summary>
    public float _Width = 860;

    /// <summary>Distance between the middle of the pond and each of its lines.</summary>
    public float _Height = 105;

    /// <summary>Boards for short rows have a single line.</summary>
    public int _Lines = 2;

    /// <summary>Largest scale of leaves that are widened for long words.</summary>
    private const float Growth = 1.2f;

    /// <summary>Space between two leaves.</summary>
    private const float Gap = 10;

    private readonly List<BoardTileContent> m_BoardTilesContent = [];

    /// <summary>
    /// Waypoints of the frog: the bank before the first leaf, then a point above each leaf, so that its picture stays visible.
    /// </summary>
    public Vector3[] pWaypoints =>
        [
            Transform.Position + new Vector3(-_Width / 2 - LeafSize.X * .7f, HeightOf(0), 0),
            .. m_BoardTilesContent.Select(tile => tile.pLeaf.pPosition + new Vector3(0, LeafSize.Y * .52f, 0)),
        ];

    private Vector2 LeafSize => ((RectTransform)_Template!.Transform).SizeDelta;

    public BoardTileContent GetBoardTileContent(int tileIndex) => m_BoardTilesContent[tileIndex];

    public void ClearBoard()
    {
        ClearChildren();
        m_BoardTilesContent.Clear();
    }

    /// <summary>Creates a leaf for each item. Known items are visible from the start, as they tell what belongs in the gaps.</summary>
    public void Lay(IReadOnlyList<AnswerSequence> items)
    {
        ClearBoard();
        var inLine = (items.Count + _Lines - 1) / _Lines;
        var width = LeafSize.X;
        if (items.Any(item => AnswerSequence.IsLongWord(item.pAsset)))
            width = Math.Clamp(_Width / Math.Max(inLine - 1f, 1) - Gap, width, width * Growth);
        for (var i = 0; i < items.Count; i++)
        {
            var leaf = AddWidget($"Leaf{i}");
            ((RectTransform)leaf.Transform).SizeDelta = LeafSize with { X = width };
            var column = i % inLine;
            var line = i / inLine;
            leaf.pLocalPosition = new Vector3(
                (column / Math.Max(inLine - 1f, 1) - .5f) * _Width,
                HeightOf(line) + (column % 2 == 0 ? 12 : -12),
                0
            );
            var isGap = items[i]._DisplayType == AnswerSequence.DisplayType.HIDE;
            leaf.pSprite = isGap ? _Gap : _Leaf;
            var tile = leaf.Get<BoardTileContent>()!;
            m_BoardTilesContent.Add(tile);
            tile.pData = items[i];
            tile.SetDisplayContent(isGap ? null : items[i].pAsset);
            leaf.Owner.PopIn(.06f * i);
        }
    }

    /// <summary>Shows the item that belongs on a leaf, with a little bounce.</summary>
    public void Uncover(int tileIndex, bool isGold = false)
    {
        var tile = m_BoardTilesContent[tileIndex];
        Tween.ScaleTo(tile.Owner, new Vector2(1.12f), Vector2.One, new TweenParam(.25f, EaseType.EaseOutQuad));
        tile.SetDisplayContent((tile.pData as AnswerSequence)?.pAsset);
        tile.pLeaf.pSprite = isGold ? _Gold : _Leaf;
    }

    private float HeightOf(int line) =>
        _Lines == 1 ? 0
        : line == 0 ? _Height
        : -_Height;
}
