namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Plays the first lesson of each land. "dotnet run tools/lessons.cs" plays all lessons.</summary>
public class LessonTests
{
    [Test]
    public void TheFirstLessonOfEachLandCanBePlayed(
        [Values] Grade grade,
        [Values("Harbour", "Forest", "Beach", "Mountain")] string land
    )
    {
        var player = new LessonPlayer();
        player.Play(grade, land, 1);
        Assert.That(player.Stuck, Is.Empty);
        Assert.That(player.Lessons, Is.EqualTo(1));
    }
}
