namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Pet;

/// <summary>Simulated child that keeps teaching its pet new tricks until the process is killed.</summary>
public static class PetKeeper
{
    /// <param name="tell">Receives the number of tricks that the pet knows, at the start and after each change.</param>
    public static void Keep(string folder, Action<int> tell)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", folder);
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        if (RaisedPetManager.pCurPetData == null)
            game.HatchAPet();
        var pet = RaisedPetManager.pCurPetData!;
        for (var tricks = (int)pet.GetSkillLevel("Trick"); ; tricks++)
        {
            tell(tricks);
            pet.UpdateSkillData("Trick", tricks + 1, true);
            Stage.Tick();
        }
    }
}
