/*
 * Plays the pet's bath through simulated touches in a headless game and checks foam, shower,
 * polishing and guidance by the state they leave behind. Each test starts its own game, then
 * GoToBath hatches a pet, loads the meadow and hands back the bath with its pet. TakeSoap must
 * come before any rubbing, because the sponge refuses to work without a selected soap. The steps
 * of a test build on one another, so moving one changes what the later ones find.
 */
namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz;
using DEZidaz.CommonInventory;
using DEZidaz.Pet;
using DEZidaz.Pet.Activity;
using DEZidaz.Store;

/// <summary>End-to-end test of the bath on the meadow.</summary>
public class PetBathTests
{
    private const int Rose = 3101;

    [Test]
    public void ASoapedPetIsClean()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var (bath, pet) = GoToBath(game);
        // Starts well below 1, so that the full meter checked after the shower proves that washing
        // raised it.
        pet.SetMeter(RaisedPetMeterType.CLEANESS, .2f);
        var sponge = Finger.Place(bath._BathSponge!.Owner);
        var soaps = CommonInventoryData.pInstance!.GetQuantity(Rose);

        // Without a soap the sponge detaches itself from the finger as soon as it is picked up, so
        // this drag leaves no foam.
        game.Drag(sponge, Finger.Place(pet.Owner));
        Assert.That(bath.pBubbleLayer.GetPercentCovered(), Is.Zero, "no soap yet");
        game.Run(1);
        TakeSoap(game);
        Assert.That(Stage.FindFirst<Bubble3D>()!.Name, Is.EqualTo("PfRoseFoam"));
        game.Tap("BtnShower");
        Assert.That(bath.pRunningBathAnimSequence, Is.False, "there is nothing to wash off");
        // A tap sends the sponge to the pet's chest, where it rubs for at most 8 seconds or until
        // there is enough foam; 4 seconds give a partial cover.
        game.Tap(sponge);
        game.Run(4);
        Assert.That(bath.pBubbleLayer.GetPercentCovered(), Is.GreaterThan(.1f), "a tapped sponge rubs by itself");
        Finger.Press(sponge);
        Finger.Move(Finger.Place(pet.Owner));
        game.Run(1);
        game.RunUntil(() => bath.pBubbleLayer.IsDone(bath._SpongeDonePercentage), "it is white with foam");
        Finger.Lift();
        game.Tap("BtnShower");
        game.Run(2);
        Assert.That(pet.GetMeterValue(RaisedPetMeterType.CLEANESS), Is.EqualTo(1f));
        Assert.That(CommonInventoryData.pInstance!.GetQuantity(Rose), Is.EqualTo(soaps - 1));
        game.Run(3);
        game.Run(1.5f);
        game.RunUntil(() => !bath.pRunningBathAnimSequence, "it gleams");
        Assert.That(bath.pBubbleLayer.GetPercentCovered(), Is.Zero);
        game.Run(4);
        // The foam is gone, so the shower refuses again, but now it asks for polishing instead of
        // more soap.
        game.Tap("BtnShower");
        Assert.That(Speech.IsSaying(bath._PolishVO), "a clean pet needs the brush, no foam");
        game.Tap("BtnOpen");
        game.Run(1);
        game.Tap(Finger.Place(bath._BathBuffer!.Owner));
        // A tapped brush starts with 1.2 idle seconds and returns above 8, so without a touch on
        // the pet it is put down after about 6.8 seconds.
        game.Run(10);
        Assert.That(Stage.FindFirst<UIActivities>()!.m_BtnOpenMenu.pVisible, "the tray made room for the brush");
        Assert.That(pet.mLastAnimName, Is.Not.EqualTo(bath._BathBuffer._BufferAnim), "the brush was put down");
        // Holding the finger on the pet keeps resetting the idle time, so the polishing timer can
        // run to its end.
        Finger.Press(Finger.Place(bath._BathBuffer.Owner));
        Finger.Move(Finger.Place(pet.Owner));
        game.RunUntil(
            () => bath._BathUI!.pState == WidgetState.DISABLED && Stage.Find("Sparks") != null,
            "it is polished"
        );
        Finger.Lift();
        game.RunUntil(() => bath._BathUI!.pState == WidgetState.INTERACTIVE, "the next bath");

        game.Tap("BtnOpen");
        game.Run(1);
        game.Tap("Toys");
        // The local variable is never reassigned; the comparison turns true only when the
        // component itself counts as null, once the bath is gone.
        game.RunUntil(() => bath == null && UiPetPlaySelect.pInstance is { pIsReady: true }, "it plays again");
        Assert.That(pet.Transform.LocalScale, Is.EqualTo(Vector3.One));
        Assert.That(pet.Get<ObjectClickable>()!.Enabled, Is.False, "who strokes it doesn't send it to bed");

        game.Run(1);
        game.Tap("Soap");
        game.RunUntil(() => Stage.Find("BtnRefill") is { IsActive: true }, "the soap was the last one");
        game.Run(1);
        game.Tap("BtnRefill");
        game.RunUntil(
            () => Stage.FindFirst<UIStore>() is { pSelectedCategory._Name: "Soap" },
            "Bruno's shelf with soap"
        );
    }

    [Test]
    public void TheNextBathIsGuidedLikeTheFirst()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => CommonInventoryData.pIsReady, "the child's things");
        // Each wash uses up one soap and this test washes twice, so it adds one as soon as the
        // inventory is ready.
        CommonInventoryData.pInstance!.AddItem(Rose, 1);
        var (bath, pet) = GoToBath(game);
        TakeSoap(game);
        WashWithGuide();
        game.Tap("BtnOpen");
        game.Run(1);
        TakeSoap(game);
        WashWithGuide();

        void WashWithGuide()
        {
            Assert.That(bath.FindNextStep(null), Is.SameAs(bath._BathUI!._ScrubVO));
            game.RunUntil(() => Stage.Find("Guide") != null, "the hand at the sponge");
            Finger.Press(Finger.Place(bath._BathSponge!.Owner));
            Finger.Move(Finger.Place(pet.Owner));
            game.RunUntil(() => bath.pBubbleLayer.IsDone(bath._SpongeDonePercentage), "foam");
            Finger.Lift();
            game.Run(2);
            Assert.That(bath.FindNextStep(null), Is.SameAs(bath._BathSponge._EnoughSoapVO));
            game.Tap("BtnShower");
            game.RunUntil(() => !bath.pRunningBathAnimSequence, "a clean pet");
        }
    }

    /// <summary>The pet has had its first bath but hasn't played yet, and the child wants to bathe it again.</summary>
    [Test]
    public void OnlyOneHandShowsTheWay()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var (_, pet) = GoToBath(game);
        foreach (var skill in new[] { "EAT", "BATHE" })
            pet.pData!.UpdateSkillData(skill, 1, false);
        game.RunUntil(() => Stage.Find("FirstDay/NextHand") != null, "the hand at the ball");
        // Leaves time for a second hand to appear; checking at once could pass too early.
        game.Run(1);
        Assert.That(Stage.Find("PfPetBath/Guiding/Guide"), Is.Null, "no other hand at the soap");
    }

    private static void TakeSoap(HeadlessGame game)
    {
        var tray = Stage.FindFirst<UIActivityItemsMenu>()!;
        UIWidget? soap = null;
        game.RunUntil(
            () =>
                (soap = tray.pChildWidgets.Find(one => one.pData is InventorySelectItemData { pItemID: Rose })) != null,
            "the soaps"
        );
        game.Tap(Finger.Place(soap!.Owner));
        game.Run(2);
    }

    private static (BathManager Bath, RaisedPet Pet) GoToBath(HeadlessGame game)
    {
        game.HatchAPet();
        // Has to be set before the level loads, so that the meadow opens with the bath.
        UIActivities.ActivityToLoad = "Soap";
        ResourceManager.LoadLevel("PetMeadow");
        game.RunUntil(() => Stage.FindFirst<BathManager>() is { pIsReady: true }, "the bath");
        game.Run(2);
        var bath = Stage.FindFirst<BathManager>()!;
        return (bath, bath.pPet!);
    }
}
