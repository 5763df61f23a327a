namespace DEZidaz;

/// <summary>Tells the level whether its object is ready.</summary>
public class ObjectStatus : ZVBehaviour
{
    public bool pIsReady { get; set; }
}
