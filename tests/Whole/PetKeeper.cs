namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Pet;

/// <summary>A child who teaches its pet something new all the time, until somebody ends the program.</summary>
public static class PetKeeper
{
    /// <param name="tell">Hears what the pet can do when it comes, then after each change.</param>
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
