namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz;
using DEZidaz.Pet;
using DEZidaz.Pet.Hatching;

/// <summary>From the egg to the friend.</summary>
public class HatcheryTests
{
    [Test]
    public void AnEggIsPaintedHatchesIsNamedAndStaysSo()
    {
        using var game = HeadlessGame.Start("WumbleHatchery");
        game.RunUntil(() => Stage.Find("BtnEgg") is { IsActive: true }, "the egg invites");
        game.Tap("BtnEgg");
        game.RunUntil(() => Stage.FindFirst<UIEggPaint>() is { pVisible: true }, "the brushes");
        game.Run(.5f);
        game.Tap("BtnHatch");
        game.RunUntil(() => Stage.FindFirst<UIPetNameSelect>() is { } screen && screen.m_BtnOk!.pState == WidgetState.INTERACTIVE, "the names");
        game.Run(.5f);
        var name = Stage.FindFirst<UIPetNameSelect>()!.GetNameSelected();
        game.Tap("BtnOk");
        game.RunUntil(() => Stage.FindFirst<UIPetCertificate>() is { pVisible: true }, "the certificate");
        Assert.That(RaisedPetManager.pCurPetData?.Name, Is.EqualTo(name));
        game.Tap("btnExit");
        game.RunUntil(() => Stage.Scene.Name != "WumbleHatchery", "the way home");
    }
}
