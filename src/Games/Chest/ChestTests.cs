namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence;

public class ChestTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Chest", FindMove);

    internal static (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (Stage.FindFirst<RowGame>() is not { } game) return null;
        if (game._GameUI._DoneButton.pInteractableInHierarchy) return (game._GameUI._DoneButton.Owner, null);
        return game.FindMove(isRight) is { } move ? (move.Thing.Owner, move.Gap.Owner) : null;
    }
}
