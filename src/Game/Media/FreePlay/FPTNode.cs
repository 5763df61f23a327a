namespace DEZidaz.FreePlay;

/// <summary>One choice of free play, and the first game of the curriculum behind it.</summary>
public class FPTNode
{
    public readonly List<FPTNode> _Children = [];

    /// <summary>Unique among its siblings.</summary>
    public string pID { get; private set; } = "";
    public UserProductMap? pProductMap { get; private set; }

    public void SetValues(string id, UserProductMap productMap)
    {
        pID = id;
        pProductMap = productMap;
    }

    /// <summary>The child of an id, made if there is none yet.</summary>
    internal FPTNode Child(string id, UserProductMap productMap)
    {
        if (_Children.Find(child => child.pID == id) is { } known)
            return known;
        var made = new FPTNode();
        made.SetValues(id, productMap);
        _Children.Add(made);
        return made;
    }
}
