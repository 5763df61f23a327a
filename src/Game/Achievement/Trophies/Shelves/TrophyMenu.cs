namespace DEZidaz;

/// <summary>List of the shelves for all trophies.</summary>
public class TrophyMenu : UIMenu
{
    public int m_MinNumberOfShelves = 3;

    /// <summary>Offset that is added to the position of each shelf.</summary>
    public Vector3 m_ShelfOffset;

    /// <summary>Shelves with trophies.</summary>
    protected readonly List<ShelfWidget> mShelves = [];

    /// <summary>Distributes the trophies over the shelves, in order; a null entry leaves its place empty.</summary>
    public virtual void LoadTrophies(UserItemData?[] entries)
    {
        var places = Math.Max(((ShelfWidget)_Template!)._ShelfItems.Count, 1);
        for (var i = 0; i < entries.Length; i++)
        {
            if (i % places == 0)
                mShelves.Add((ShelfWidget)SetShelf(AddWidget("Shelf 0")));
            mShelves[^1].SetItemData(i % places, entries[i]);
        }
        for (var i = mShelves.Count; i < m_MinNumberOfShelves; i++)
            SetShelf(AddWidget($"Shelf {i - mShelves.Count}"));
    }

    public UIWidget SetShelf(UIWidget shelf)
    {
        shelf.pPosition += m_ShelfOffset;
        return shelf;
    }

    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        ((ShelfWidget)widget).Load();
    }
}
