/*
 * Checks saving and reloading the current pet in a headless game, the clip order of a sequence,
 * and the weighted draw of RandomStateMachineBehaviour. Ear and Counter stand in for real
 * listeners and pets: one keeps the record it is sent, the other writes down the clips it is asked
 * to play.
 */
namespace DEZidaz.Pet;

using Zidaz.Tests;

/// <summary>Tests of purchased pets and their server records.</summary>
public class PurchasedPetTests
{
    [Test]
    public void IsKeptForItsChild()
    {
        using var game = HeadlessGame.Start("PetPlayground");
        var ear = new SceneObject("PetEar").Add<Ear>();
        PetData.InitCurrent(ear.Owner);
        game.RunUntil(() => ear.pHeard != null, "the answer for a child without one");
        Assert.That((ear.pHeard!.Geometry, PetData.HasCurrentPet()), Is.EqualTo(("", false)));
        PetData.SaveCurrent(new PetDataPet { Geometry = "a/b/c", Name = "Bo" });
        game.Run(1);
        // Drops the local copy, so that the second InitCurrent has to bring back what was saved.
        PetData.Belonging.pForget();
        PetData.InitCurrent(ear.Owner);
        game.RunUntil(() => ear.pHeard!.Name == "Bo", "the pet");
        PetData.SaveCurrent(null);
        Assert.That(PetData.HasCurrentPet(), Is.False);
    }

    [Test]
    public void PlaysASequenceAsOftenAsAsked()
    {
        Stage.Reset();
        var pet = new SceneObject("Pet").Add<Counter>();
        pet._AnimSeq = ["Trick1", "Trick2", "Trick3"];
        pet.DoAnimSeq(2);
        // Five repeats play the clips after the first and the sixth ends the sequence; the other
        // four check that it stays ended.
        for (var i = 0; i < 10; i++)
            pet.RepeatAction();
        Assert.That((pet.pPlayed, pet.mCurSeqIdx), Is.EqualTo(("Trick1 Trick2 Trick3 Trick1 Trick2 Trick3 ", -1)));
    }

    /// <summary>
    /// With weights 1, 2 and .5 the limits are 1, 3 and 3.5. A lot of 3.9 lies beyond the sum and
    /// must still give the last state.
    /// </summary>
    [TestCase(.5f, 0)]
    [TestCase(1.5f, 1)]
    [TestCase(3.9f, 2)]
    public void TheLotFallsByWeight(float lot, int state) =>
        Assert.That(RandomStateMachineBehaviour.Draw(lot, [1, 2, .5f]), Is.EqualTo(state));

    private sealed class Counter : PurchasedPet
    {
        public string pPlayed { get; private set; } = "";

        public override void PlayAnim(string inName, int inNumLoops, float inSpeed, int inLayer)
        {
            // Other clips, such as idle ones, are left out of the record.
            if (inName.StartsWith("Trick", StringComparison.Ordinal))
                pPlayed += inName + " ";
        }
    }

    private sealed class Ear : Component
    {
        public PetDataPet? pHeard { get; private set; }

        /// <summary>
        /// Not called directly here: it is reached by name through the object given to InitCurrent.
        /// </summary>
        public void OnCurPetDataLoaded(PetDataPet inPet) => pHeard = inPet;
    }
}
