namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Test helper that registers a sample family with the game's home server: Ann and her children.</summary>
internal static class Family
{
    public const string Email = "ann@example.com";
    public const string Password = "sunshine";

    /// <summary>Registers Ann and her first child, Tom, and waits for the reply.</summary>
    public static void Register(this HeadlessGame game, LoginManager manager, int age) =>
        game.Await(done =>
            manager.RegisterParent(
                age,
                default,
                "",
                Email,
                Password,
                "Tom",
                "Boy",
                new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true },
                EmailNotification.Optout,
                false,
                done
            )
        );

    /// <summary>Runs the game until the login manager replies, and checks that the call succeeded.</summary>
    public static void Await(this HeadlessGame game, Action<LoginManager.Callback> ask)
    {
        LoginServiceResponse? response = null;
        ask(answer => response ??= answer);
        game.RunUntil(() => response != null, "the answer");
        Assert.That(response!._Status, response._Message);
    }
}
