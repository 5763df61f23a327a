namespace Dollhouse;

/// <summary>How the child has left a thing of its house.</summary>
[SceneRecord]
public class ItemState
{
    /// <summary>Where the thing is, as its name says.</summary>
    public string _Position = "";

    /// <summary>Which of its looks it shows.</summary>
    public int _State;
}
