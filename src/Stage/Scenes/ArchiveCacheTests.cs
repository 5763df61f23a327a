/*
 * Serves two small archives from a local server and fetches them through ArchiveCache, counting
 * requests to tell a download from a cache hit. The server thus has to log each path before it
 * answers, and each test starts with an empty log. The single test builds on its own steps: the
 * entry cached first must survive a failed fetch and then give way to the newer version.
 */
namespace Zidaz.Tests;

/// <summary>Tests that an archive is downloaded only once for each content hash.</summary>
public class ArchiveCacheTests
{
    private static readonly byte[] Pets = Make("Cat");
    private static readonly byte[] NewPets = Make("Dog");

    private readonly List<string> mAsked = [];
    private SmallServer mServer;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Library.Use();
        mAsked.Clear();
        mServer = new SmallServer(call =>
        {
            mAsked.Add(call.Request.Url!.AbsolutePath);
            call.Response.Close(mAsked[^1] == "/new.korvane" ? NewPets : Pets, willBlock: true);
            return Task.CompletedTask;
        });
    }

    [TearDown]
    public void End()
    {
        mServer.Dispose();
        Stage.Reset();
        Files.Home = "";
    }

    [Test]
    public void EachVersionIsFetchedOnce()
    {
        var old = Hash128.Of(Pets);
        var changed = Hash128.Of(NewPets);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ArchiveCache.Has("data/pets", old), Is.False);
            // The extension goes in before the query, so "old?v=1" is requested as
            // /old.korvane?v=1, and AbsolutePath drops the query.
            Assert.That(Fetch("old?v=1", old).Archive!.Names, Is.EqualTo(new[] { "Cat" }));
            Assert.That(Fetch("old?v=1", old).Archive!.Names, Is.EqualTo(new[] { "Cat" }));
            Assert.That(ArchiveCache.Has("data/pets", old));
            Assert.That(mAsked, Is.EqualTo(new[] { "/old.korvane" }));

            // The hash check throws before anything is deleted or written, so the entry for the
            // old hash stays.
            Assert.That(Fetch("old", changed).Error, Is.Not.Null, "the server has another version");
            Assert.That(ArchiveCache.Has("data/pets", changed), Is.False);
        }
        Fetch("new", changed);
        Assert.That(ArchiveCache.Has("data/pets", old), Is.False);
        Assert.That(ArchiveCache.Has("data/pets", changed));

        mAsked.Clear();
        Fetch("new", null);
        Fetch("new", null);
        Assert.That(mAsked, Has.Count.EqualTo(2), "nothing is cached without a hash");
        Assert.That((ArchiveCache.Clear(), ArchiveCache.Has("data/pets", changed)), Is.EqualTo((true, false)));
    }

    private ArchiveLoad Fetch(string path, Hash128? hash)
    {
        var load = ArchiveCache.Fetch($"{mServer.Address}/{path}", "data/pets", hash);
        // The limit of 300 ticks turns a stalled download into a failed assertion instead of an
        // endless loop.
        for (var i = 0; i < 300 && !load.IsDone; i++)
            Stage.Tick();
        return load;
    }

    private static byte[] Make(string pet)
    {
        var stream = new MemoryStream();
        // Both archives hold the same three bytes, so only the file name in the index makes their
        // hashes differ.
        ArchiveFile.Write(stream, "data/pets", [(pet + ".txt", "", new byte[3])]);
        return stream.ToArray();
    }
}
