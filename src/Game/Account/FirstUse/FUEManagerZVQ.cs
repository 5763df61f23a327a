namespace DEZidaz;

/// <summary>The steps of this edition need the curriculum, too.</summary>
public class FUEManagerZVQ : FUEManager
{
    public override bool CheckReady() => base.CheckReady() && UserProductMap.pIsReady;
}
