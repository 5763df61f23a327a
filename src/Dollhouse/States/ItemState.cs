namespace Dollhouse;

/// <summary>Saved state of an object in the child's house.</summary>
[SceneRecord]
public class ItemState
{
    /// <summary>Position of the object as text, which identifies it: see <see cref="PlaceText"/>.</summary>
    public string _Position = "";

    /// <summary>Index of the object's state; 0 is the initial one.</summary>
    public int _State;
}
