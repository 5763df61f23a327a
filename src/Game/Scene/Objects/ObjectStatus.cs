namespace DEZidaz;

/// <summary>Tells the level whether its object is ready; only the owner sets it.</summary>
public class ObjectStatus : ZVBehaviour, ObIStatus
{
    public virtual bool pIsReady { get; set; }
}
