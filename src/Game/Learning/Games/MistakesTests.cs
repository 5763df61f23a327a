namespace Zidaz.Tests;

using ZVQMiniGames;

public class MistakesTests
{
    /// <summary>Each case lists choices with their times in seconds: "a.3" is a choice of "a" after 0.3 s.</summary>
    [TestCase("a0 a.3 a.6 a1.9", ExpectedResult = 1)]
    [TestCase("a0 a2.1", ExpectedResult = 2)]
    [TestCase("a0 b.3 a.6", ExpectedResult = 3)]
    public int WhoRepeatsItselfAtOnceMakesOneMistake(string chosen)
    {
        Stage.Reset();
        var mistakes = new Mistakes();
        foreach (var choice in chosen.Split(' '))
        {
            while (Clock.Game < float.Parse(choice[1..], System.Globalization.CultureInfo.InvariantCulture))
                Stage.Tick();
            if (!mistakes.IsEcho(choice[0]))
                mistakes.Add(choice[0]);
        }
        return mistakes.pCount;
    }
}
