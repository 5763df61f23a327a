namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Ann's family, which registers with the game's home server.</summary>
internal static class Family
{
    public const string Email = "ann@example.com";
    public const string Password = "sunshine";

    /// <summary>Ann and her first child, Tom.</summary>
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

    /// <summary>Plays on until the login manager has said yes.</summary>
    public static void Await(this HeadlessGame game, Action<LoginManager.Callback> ask)
    {
        LoginServiceResponse? response = null;
        ask(answer => response ??= answer);
        game.RunUntil(() => response != null, "the answer");
        Assert.That(response!._Status, response._Message);
    }
}
