namespace Zidaz.Tests;

using ZVQMiniGames.Chompel.Book;
using SpellGame = ZVQMiniGames.Sequence.ChompelSpelling.GameManager;

public class SpellTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Spell", isRight => Stage.FindFirst<TileManager>()?.All()
        .FirstOrDefault(tile => tile.pType == TileType.CONTENT && (tile.pAnswer!.pAnswer!.Parts!.Exists(part => part.Description == Stage.FindFirst<SpellGame>()!.pNextLetter) == isRight))?.pObject, DEZidaz.Grade.Kindergarten);
}
