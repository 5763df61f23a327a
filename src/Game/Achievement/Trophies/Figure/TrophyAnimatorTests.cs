/*
 * Runs the trophy figure in a headless game and checks which clip names its animator reports to a
 * listening object, first with fidgets on and then with them off.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class TrophyAnimatorTests
{
    [Test]
    public void ATrophyFidgetsNowAndThenAndTellsWhatItHasDone()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var trophy = Library.Load<Template>("PfTrophyFigure")!.Copy().Get<TrophyAnimator>()!;
        var owner = new SceneObject("Owner").Add<Listener>();
        trophy._MessageObject = owner.Owner;
        game.Run(4.5f);
        Assert.That(owner.Heard, Is.Empty, "it rests at first");
        game.Run(40);
        // By default fidgets come 5 to 15 seconds apart, so 44.5 seconds hold at least 2 and at
        // most 8.
        Assert.That(owner.Heard, Has.Count.InRange(2, 8).And.All.EqualTo("Fidget"));

        owner.Heard.Clear();
        trophy.PlayAnimation("TapAnim", true, false, false);
        game.Run(17);
        Assert.That(owner.Heard, Is.EqualTo(new[] { "TapAnim" }), "no fidget when they are off");
        Assert.That(trophy.IsPlaying("Idle"));
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        public void OnAnimationDone(string name) => Heard.Add(name);
    }
}
