namespace Zidaz.Tests;

using DEZidaz;

/// <summary>A child at home, against its real home server.</summary>
public class DollhouseTests
{
    private HeadlessGame mGame = null!;
    private string mFolder = null!;

    private static DollhouseManager House => Stage.Find("House")!.Get<DollhouseManager>()!;

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("house").FullName;
        Start();
    }

    [TearDown]
    public void End()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, true);
    }

    private void Start()
    {
        mGame = HeadlessGame.Start("Dollhouse", mFolder);
        mGame.RunUntil(() => House.Get<ObjectStatus>()!.pIsReady, "the house");
    }

    [Test]
    public void TheFigureComesIntoAllRooms()
    {
        var walker = Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!;
        foreach (var room in new[] { "kitchen", "bedroom", "kitchen" })
            mGame.RunUntil(() => walker.GetCurrentRoom().OrNull()?.Name.Contains(room) == true, $"the way to the {room}");
    }
}
