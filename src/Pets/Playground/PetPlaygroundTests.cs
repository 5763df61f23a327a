/*
 * Sends the avatar behind the house in the playground scene and prints 30 samples, .4 seconds
 * apart, of how the pet moves meanwhile, for a person to read.
 */
namespace DEZidaz.Pet;

using Zidaz.Tests;

public class PetPlaygroundTests
{
    [Test]
    public void Traces()
    {
        using var game = HeadlessGame.Start("PetPlayground");
        // OnPetReady sets pCurPetInstance, so this also waits for the load that Choose started.
        game.RunUntil(() => RaisedPetManager.pCurPetInstance is { mPetLoadDone: true }, "the pet");
        var pet = RaisedPetManager.pCurPetInstance!;
        var avatar = AvAvatar.pObject!.Get<AvatarController>()!;
        avatar.MoveTo(Stage.Find("Places/Behind the house")!.Transform.Position);
        for (var i = 0; i < 30; i++)
        {
            game.Run(.4f);
            TestContext.Out.WriteLine($"{pet.mState} pet {pet.Transform.Position:F2} goal {pet.mMoveToTransform?.Position:F2} child {avatar.Transform.Position:F2} speed {pet.mMoveSpeed:F2} band {pet.mPathIndex} {pet.pAnimator!.pAnimator!.GetState().Name} {pet.pAnimator.GetFloat("fSpeed"):F2}");
        }
    }
}
