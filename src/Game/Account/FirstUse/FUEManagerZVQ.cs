namespace DEZidaz;

/// <summary>First-use manager in use; it also waits for the curriculum.</summary>
public class FUEManagerZVQ : FUEManager
{
    public override bool CheckReady() => base.CheckReady() && UserProductMap.pIsReady;
}
