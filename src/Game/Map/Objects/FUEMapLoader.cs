namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Leads a new child straight to its first land.</summary>
public class FUEMapLoader : Component
{
    protected override void Start()
    {
        base.Start();
        if (UserProductMap.pIsReady) Map.LoadMap(0);
    }
}
