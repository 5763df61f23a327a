namespace ZVQMiniGames.Sequence.BoardGame;

using DEZidaz.Tween;

/// <summary>Leaves across the pond, one for each thing of the row: in lines that read from left to right.</summary>
public class Board : UIMenu
{
    public Sprite _Leaf, _Gap, _Gold;

    /// <summary>From the first to the last leaf of a line, and from the middle of the pond to its lines.</summary>
    public float _Width = 860, _Height = 105;

    /// <summary>Short rows have but one.</summary>
    public int _Lines = 2;

    private readonly List<Slot> mLeaves = [];

    public IReadOnlyList<Slot> pLeaves => mLeaves;

    /// <summary>On the bank, before the first leaf.</summary>
    public Vector3 pStart => Transform.Position + new Vector3(-_Width / 2 - LeafSize.X * .7f, HeightOf(0), 0);

    private Vector2 LeafSize => ((RectTransform)_Template!.Transform).SizeDelta;

    public void Lay(IReadOnlyList<AnswerSequence> items)
    {
        ClearChildren();
        mLeaves.Clear();
        var inLine = (items.Count + _Lines - 1) / _Lines;
        for (var i = 0; i < items.Count; i++)
        {
            var leaf = AddWidget($"Leaf{i}");
            var (column, line) = (i % inLine, i / inLine);
            leaf.pLocalPosition = new Vector3((column / Math.Max(inLine - 1f, 1) - .5f) * _Width, HeightOf(line) + (column % 2 == 0 ? 12 : -12), 0);
            mLeaves.Add(new Slot(leaf, (UIWidget)leaf.FindWidget("ChildWidget")!));
            var isGap = items[i]._DisplayType == AnswerSequence.DisplayType.HIDE;
            // What is known is seen from the first moment: it tells what the gaps want.
            mLeaves[i].Show(isGap ? null : items[i].pAsset);
            leaf.pSprite = isGap ? _Gap : _Leaf;
            Tween.ScaleTo(leaf.Owner, new Vector2(.1f), Vector2.One, new TweenParam(.4f, .06f * i, EaseType.EaseOutBack));
        }
    }

    /// <summary>Shows what stands there.</summary>
    public void Uncover(int leaf, AnswerSequence item, bool isGold = false)
    {
        Tween.ScaleTo(mLeaves[leaf].Card.Owner, new Vector2(1.12f), Vector2.One, new TweenParam(.25f, EaseType.EaseOutQuad));
        mLeaves[leaf].Show(item.pAsset);
        mLeaves[leaf].Card.pSprite = isGold ? _Gold : _Leaf;
    }

    /// <summary>Where one sits who leaves its picture to be seen.</summary>
    public Vector3 SeatOn(int leaf) => mLeaves[leaf].Card.pPosition + new Vector3(0, LeafSize.Y * .52f, 0);

    private float HeightOf(int line) => _Lines == 1 ? 0 : line == 0 ? _Height : -_Height;
}
