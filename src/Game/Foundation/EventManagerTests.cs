namespace Zidaz.Tests;

using DEZidaz;

public class EventManagerTests
{
    [TestCase(null)]
    [TestCase("AlphabetSoundBox")]
    public void ALostFocusIsToldInTheWholeGame(string? level)
    {
        using var game = HeadlessGame.Start(level);
        game.Run(.2f);
        var heard = new List<bool>();
        EventManager._AppFocus += heard.Add;
        Stage.TellFocus(false);
        Stage.TellFocus(true);
        Assert.That(heard, Is.EqualTo(new[] { false, true }));
    }
}
