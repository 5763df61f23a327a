namespace Zidaz.Tests;

using DEZidaz;

/// <summary>"dotnet run tools/lessons.cs" plays all lessons; these are the first ones of each land.</summary>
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
