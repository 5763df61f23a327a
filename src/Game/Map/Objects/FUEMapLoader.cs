namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>Loads the map of the first land for a new child.</summary>
public class FUEMapLoader : Component
{
    protected override void Start()
    {
        base.Start();
        StartRoutine(LoadFirstMap());
    }

    private static IEnumerator LoadFirstMap()
    {
        var hasAnswer = false;
        UserProductMap.Init(_ => hasAnswer = true);
        while (!hasAnswer || ResourceManager.pLevelLoading)
            yield return null;
        // Without lessons the village is the better place.
        if (UserProductMap.pIsReady)
            Map.LoadMap(0);
        else
            GameUtilities.LoadMainMenu();
    }
}
