/*
 * Plays through lost connections, overlapping saves and a logout in a headless game with a server
 * that can be stopped. Each test changes values of one record, waits until _IsDirty is false and
 * then loads the record again to compare. SaveInVain produces a failed save, and Load turns the
 * callback into a return value.
 */
namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Tests that a child's progress is kept, whatever happens to the home server.</summary>
public class PairDataTests
{
    private const int Map = 3;

    private HeadlessGame mGame = null!;
    private string mFolder = "";

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("pairs").FullName;
        mGame = HeadlessGame.Start("MainMenuZVQ", mFolder);
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void ProgressOutlivesAServerThatIsAway()
    {
        var map = Load();
        map.SetValueAndSave("stars", "1");
        mGame.RunUntil(() => !map._IsDirty, "the first save");
        // Nothing is saved after this failure, so the record can only become clean if the game
        // repeats the save unasked.
        SaveInVain(map, "stars", "1.5");
        mGame.RunUntil(() => !map._IsDirty, "the save that goes again by itself");

        // Here the failed value 2 has to travel with the save of another key.
        SaveInVain(map, "stars", "2");
        map.SetValueAndSave("island", "4");
        mGame.RunUntil(() => !map._IsDirty, "the next save, which takes the failed one along");

        SaveInVain(map, "stars", "3");
        mGame.Dispose();
        // The second game starts in the same folder, so it finds what the first one stored there.
        // The value 3 never reached the server before the restart, yet it must be in the loaded
        // record.
        mGame = HeadlessGame.Start("MainMenuZVQ", mFolder);
        map = Load();
        Assert.That((map.GetIntValue("stars", 0), map.GetIntValue("island", 0)), Is.EqualTo((3, 4)));
        mGame.RunUntil(() => !map._IsDirty, "the late save");
        PairData.Reset();
        Assert.That(Load().GetIntValue("stars", 0), Is.EqualTo(3));
    }

    [Test]
    public void OnlyWhatTheServerConfirmedCountsAsSaved()
    {
        var map = Load();
        map.SetValue("stars", "1");
        map.SetValueAndSave("island", "1");
        mGame.Run(.5f);
        // The value of "stars" was set without a save, so the record stays dirty although "island"
        // was sent.
        Assert.That(map._IsDirty);
        PairData.Save(Map);
        // This change comes after the save of 1 was started. The confirmation of 1 must not mark 2
        // as saved, which is why the record is still dirty half a second later.
        map.SetValue("stars", "2");
        mGame.Run(.5f);
        Assert.That(map._IsDirty);
        PairData.Save(Map);
        mGame.RunUntil(() => !map._IsDirty, "the last save");
        PairData.Reset();
        Assert.That((Load().GetIntValue("stars", 0), Load().GetIntValue("island", 0)), Is.EqualTo((2, 1)));
    }

    /// <summary>The family is already logged in again while the child's last changes are being sent.</summary>
    [Test]
    public void WhoLeavesAtOnceLosesNothing()
    {
        var map = Load();
        // The child's id and the family's token are read before Logout, while the child is still
        // logged in.
        var child = LoginManager.pChildID;
        var family = LoginManager.pParentInfo!.ApiToken!;
        map.SetValueAndSave("stars", "1");
        map.SetValueAndSave("island", "4");
        GameUtilities.Logout(true);
        WebService.SetToken(family);
        mGame.RunUntil(() => !map._IsDirty, "the saves");
        Assert.That(Load(child).GetIntValue("island", 0), Is.EqualTo(4));
    }

    private void SaveInVain(PairData map, string key, string value)
    {
        mGame.StopServer();
        map.SetValueAndSave(key, value);
        // A negative mSent shows that the attempt has failed. The server may only return after
        // that, or the save could still succeed.
        mGame.RunUntil(() => map.FindByKey(key)!.mSent < 0, "the failure");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(UIErrorHandler.pInstance, Is.Null, "a child isn't bothered");
            Assert.That(Stage.FindFirst<UIGenericDB>(), Is.Null);
            Assert.That(Stage.Scene.Name, Is.EqualTo("MainMenuZVQ"));
        }
        mGame.RestartServer();
    }

    private PairData Load(string? child = null)
    {
        PairData? data = null;
        PairData.Load(Map, (loaded, _) => data = loaded, null, inUserID: child);
        // A failed load passes null, which leaves the condition unmet.
        mGame.RunUntil(() => data != null, "the record");
        return data!;
    }
}
