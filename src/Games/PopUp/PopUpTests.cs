namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Popup;

public class PopUpTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "PopUp", right => Stage.FindAll<AnswerBox>()
        .Find(box => box._AnswerArea.pInteractableInHierarchy && box.pAnswerState == AnswerBox.AnswerState.REVEALED && box.pAnswer?.IsCorrectAnswer == right)?._AnswerArea.Owner);
}
