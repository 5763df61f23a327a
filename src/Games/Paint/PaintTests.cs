namespace Zidaz.Tests;

using ZVQMiniGames.PaintBy.Match;

public class PaintTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Paint", right =>
    {
        if (Stage.FindFirst<PaintByMatchManager>() is not { pAnswerWidgets: [var label, ..] } game) return null;
        var pot = Stage.FindFirst<UIHUD>()!._SwatchMenu.pChildWidgets[int.Parse(label.Name)];
        if ($"{game.mSelectedSwatch}" != label.Name) return pot.Owner;
        return right ? label.Owner : game.pAnswerWidgets.Find(other => other.Name != label.Name)?.Owner;
    });
}
