namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Store;

public class InvitationTests
{
    /// <summary>What a child hears last that touches nothing.</summary>
    [TestCase(null, 40, ExpectedResult = "hello-name-grown-up")]
    [TestCase("MainMenuZVQ", 25, ExpectedResult = "idle-2")]
    [TestCase("LetterBook", 20, ExpectedResult = "game-stickers")]
    public string APageSpeaksToWhoWaits(string? scene, float seconds)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(
            () =>
                !ResourceManager.pLevelLoadingScreen
                && (scene != null || Stage.FindFirst<UIFUEEnterName>() is { pVisible: true }),
            "the place"
        );
        if (scene == "MainMenuZVQ")
        {
            StoreLoader.Load("", "", "", UILoadOptions.CURRENT_SCENE);
            game.RunUntil(() => Stage.FindFirst<UIStore>() != null, "the shop");
        }
        var last = "";
        for (var end = Clock.Game + seconds; Clock.Game < end; game.Run(.1f))
            if (Speech.pIsSpeaking)
                last = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName!;
        return last;
    }
}
