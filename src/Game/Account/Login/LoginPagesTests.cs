namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Every page of the login scene as it opens; the pictures lie in artifacts/shots.</summary>
public class LoginPagesTests
{
    [TestCase("UIFUEEnterName")]
    [TestCase("UIFUELogin")]
    [TestCase("UIRegister")]
    [TestCase("UIChildLogin")]
    [TestCase("UIAddChild")]
    [TestCase("UIPasswordRecover")]
    [TestCase("UIUserAgreement")]
    [TestCase("PfUIFUEHello")]
    [TestCase("PfUIAgeGate")]
    [TestCase("PfUITryAgainDB")]
    [TestCase("PfUILoginWarningDB")]
    public void Page(string name)
    {
        Stage.Reset();
        new SceneObject("UIManager").Add<UIManager>();
        var page = Library.Load<Template>(name)!.Copy().Get<UI>()!;
        Stage.Tick();
        page.pVisible = true;
        for (var i = 0; i < 20; i++) Stage.Tick();
        Shots.Save("login-" + name);
    }
}
