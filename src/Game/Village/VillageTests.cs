namespace Zidaz.Tests;

using DEZidaz;

/// <summary>An afternoon in the village.</summary>
public class VillageTests
{
    [Test]
    public void ItAnswersToFingers()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var (pip, view, pictures) = (Stage.Find("Pip")!.Transform, Stage.Find("Camera")!.Transform, Stage.Find("PictureCamera")!.Transform);

        game.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized, "the level behind its load screen");
        var (bruno, options) = (Stage.Find("Bruno")!.Get<VillageFigure>()!, Stage.Find("DoorOptions")!.Get<Collider>()!.WorldBox.Center);
        bruno.Speed = 0;
        bruno.Transform.Position = Vector3.Lerp(options, view.Position, .1f) with { Y = 0 };
        game.Tap("DoorOptions");
        game.RunUntil(() => UI._GlobalExclusiveUI != null, "the options behind the man before the door");
        game.Run(1);
        game.Tap("BtnClose");
        game.RunUntil(() => UI._GlobalExclusiveUI == null, "the end of the options");

        game.Tap(new Vector2(380, 130));
        game.RunUntil(() => pip.Position.X > 2, "Pip's walk to the tapped ground");
        game.RunUntil(() => view.Position.X > 1.5f, "the camera behind her");
        game.Run(3);

        var (place, picture) = (view.Position.X, pictures.Position.X);
        var board = Camera.Main!.WorldToScreen(Stage.Find("BoardPicture")!.Transform.Position);
        game.Tap(new Vector2(board.X, board.Y));
        game.RunUntil(() => Stage.FindAll<VillageCard>().Exists(card => card.Transform.LocalScale.X > 1.05f), "the hop of the tapped card");
        game.Drag(new Vector2(board.X + 50, board.Y), new Vector2(board.X - 50, board.Y));
        Assert.That((pictures.Position.X - picture, view.Position.X - place), Is.EqualTo((1.4f, 0f)).Within(.5f), "only the board is pulled");

        var door = Camera.Main!.WorldToScreen(Stage.Find("DoorAlphabet")!.Get<Collider>()!.WorldBox.Center);
        game.Drag(new Vector2(door.X, door.Y), new Vector2(door.X - 200, door.Y));
        Assert.That((view.Position.X < place - 1, ResourceManager.pLevelLoading), Is.EqualTo((true, false)), "a pulled door isn't tapped");

        game.Run(1);
        game.Tap("DoorAlphabet");
        game.RunUntil(() => Stage.Scene.Name == "AlphabetSoundBox", "the room behind the door");
    }
}
