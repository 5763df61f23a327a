namespace DEZidaz;

/// <summary>Ready flag for which a level waits; set by the code that prepares the object.</summary>
public class ObjectStatus : ZVBehaviour, ObIStatus
{
    public virtual bool pIsReady { get; set; }
}
