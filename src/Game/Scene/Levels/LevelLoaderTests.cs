namespace Zidaz.Tests;

using DEZidaz;

public class LevelLoaderTests
{
    [TestCase(1, 1)]
    [TestCase(2, 3)]
    [TestCase(4, null)]
    public void TheNextHarderLevelStandsIn(int asked, int? chosen)
    {
        List<LevelInfo> levels = [new() { LevelDifficulty = 1 }, new() { LevelDifficulty = 1 }, new() { LevelDifficulty = 3 }];
        Assert.That(LevelLoader.Choose(levels, asked)?.LevelDifficulty, Is.EqualTo(chosen));
    }
}
