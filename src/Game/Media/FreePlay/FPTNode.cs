namespace DEZidaz.FreePlay;

/// <summary>Node in the tree of free play: one choice, and the first game of the curriculum below it.</summary>
public class FPTNode
{
    public readonly List<FPTNode> _Children = [];

    /// <summary>ID of the node, unique among its siblings.</summary>
    public string pID { get; private set; } = "";
    public UserProductMap? pProductMap { get; private set; }

    public void SetValues(string id, UserProductMap productMap)
    {
        pID = id;
        pProductMap = productMap;
    }

    /// <summary>Returns the child node with an ID, and creates it if necessary.</summary>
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
