namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Coroutines and callbacks that wait for a server call.</summary>
public class ReplyTests
{
    [TestCase(ServiceEvent.COMPLETE, "yes", ExpectedResult = "yes")]
    [TestCase(ServiceEvent.COMPLETE, 7, ExpectedResult = "nothing", Description = "another kind of reply")]
    [TestCase(ServiceEvent.ERROR, null, ExpectedResult = "failed")]
    public string ARoutineGoesOnWithTheReply(ServiceEvent end, object? result)
    {
        Stage.Reset();
        ServiceEventHandler? hear = null;
        var heard = "";
        new SceneObject("Asker").Add<Asker>().StartRoutine(Ask());
        hear!("Ask", ServiceEvent.PROGRESS, .5f, null, null);
        Finger.Ticks(2);
        Assert.That(heard, Is.Empty);
        hear("Ask", end, 1, result, null);
        Finger.Ticks(2);
        return heard;

        System.Collections.IEnumerator Ask()
        {
            var reply = new Reply<string>(handler => hear = handler);
            yield return reply.pEnd;
            heard = reply.pHasFailed ? "failed" : reply.pResult ?? "nothing";
        }
    }

    [TestCase(ServiceEvent.COMPLETE, "yes", false, ExpectedResult = "yes")]
    [TestCase(ServiceEvent.ERROR, null, false, ExpectedResult = "nothing")]
    [TestCase(ServiceEvent.COMPLETE, "yes", true, ExpectedResult = "")]
    [TestCase(ServiceEvent.ERROR, null, true, ExpectedResult = "")]
    public string AHandlerHearsTheEndWhileItsOwnerIsThere(ServiceEvent end, object? result, bool isGone)
    {
        Stage.Reset();
        var owner = new SceneObject("Asker").Add<Asker>();
        var heard = "";
        var hear = Reply<string>.Then(owner, reply => heard += reply ?? "nothing");
        hear("Ask", ServiceEvent.PROGRESS, .5f, null, null);
        if (isGone)
            StageObject.Destroy(owner.Owner);
        hear("Ask", end, 1, result, null);
        return heard;
    }

    private sealed class Asker : Component;
}
