namespace Zidaz.Tests;

using DEZidaz;

/// <summary>A parent in the login scene, against the real home server.</summary>
public class FamilyTests
{
    private HeadlessGame mGame = null!;

    [Test]
    public void AParentRegistersAndKeepsWhatTheGuestHas()
    {
        using var game = mGame = HeadlessGame.Start();
        StartAsGuest("Mia");
        var guest = UserInfo.pInstance!.UserID;
        GameUtilities.LoadLoginLevel(true);
        game.RunUntil(() => Stage.FindFirst<UIRegister>() is { pVisibleInHierarchy: true }, "the registration");
        game.Run(1);
        Shots.Save("family-register");
        Write("RegisterPage/Panel/Email", "ann@example.com");
        Write("RegisterPage/Panel/Password", "sunshine");
        Write("RegisterPage/Panel/ChildName", "Mia");
        game.Tap("Account/RegisterPage/Panel/Agree");
        game.Run(.3f);
        Shots.Save("family-register-filled");
        game.Tap("Account/RegisterPage/Panel/Create");
        game.Run(.5f);
        Shots.Save("family-no-birthday");
        game.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        game.Run(.3f);
        game.Tap("Account/RegisterPage/Panel/Birthday/Year/Display");
        game.Run(.5f);
        Shots.Save("family-year");
        foreach (var o in Stage.Find("Account/RegisterPage/Panel/Birthday/Year/List")!.GetAllBelow<UIWidget>().Take(3))
            TestContext.Out.WriteLine($"{o.Name} {o.pVisibleInHierarchy} {o.Owner.Rect!.Rect} {o.Owner.Rect.AnchoredPosition} {o.Owner.Parent!.Rect!.Rect} {o.Owner.Parent.Name} {o.pText}");
    }

    private void StartAsGuest(string name)
    {
        mGame.RunUntil(() => UIFUEEnterName.pInstance != null && UIFUEEnterName.pInstance.pVisibleInHierarchy, "the page for the name");
        mGame.Tap("EnterName/Panel/Name");
        mGame.Type(name);
        mGame.Tap("EnterName/Panel/Agree");
        mGame.Tap("EnterName/Panel/Start");
        mGame.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the child's own page");
    }

    private void Write(string field, string text)
    {
        mGame.Tap("Account/" + field);
        mGame.Type(text);
    }
}
