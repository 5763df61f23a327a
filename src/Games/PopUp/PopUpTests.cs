namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Popup;

public class PopUpTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "PopUp", Find);

    [Test]
    public void OlderChildrenHaveLives() => GamePlayer.Play(Play.Wrong, "PopUp", Find, Grade.First);

    private static SceneObject? Find(bool right) => Stage.FindAll<AnswerBox>()
        .Find(box => box._AnswerArea.pInteractableInHierarchy && box.pAnswerState == AnswerBox.AnswerState.REVEALED && box.pAnswer?.IsCorrectAnswer == right)?._AnswerArea.Owner;
}
