namespace DEZidaz;

using System.Collections;

/// <summary>Debug helper that logs in a guest and loads a scene directly.</summary>
public class DirectStart : Component
{
    [NotInScene]
    public string Level { get; set; } = "";

    protected override void Start()
    {
        Owner.Keep();
        StartRoutine(Go());
    }

    protected override void OnSceneLoaded(string name, bool added)
    {
        if (name != Level)
            return;
        // Levels remove the loading screen themselves, but debug scenes have no level manager.
        if (Stage.FindFirst<CommonLevel>() == null)
            ResourceManager.DestroyLoadScreen();
        Destroy(Owner);
    }

    private IEnumerator Go()
    {
        ProductConfig.pServerType = "";
        ProductConfig.Init();
        foreach (var common in new[] { "PfSoundChannels", "PfConsole" })
            Library.Load<Template>(common)?.Copy();
        new SceneObject(nameof(EventManager)).Add<EventManager>().Owner.Keep();
        Speech.SoftenOthers();
        while (!ProductConfig.pIsReady)
            yield return null;
        LocaleData.Init();
        GameDataConfig.Init();
        while (!LocaleData.pIsReady || !GameDataConfig.pIsReady)
            yield return null;
        var manager = new SceneObject(nameof(LoginManager)).Add<LoginManager>();
        manager._StartLevel = Level;
        manager.LoginGuest(
            LoginManager.pProductName,
            manager.GetValidGuestUserName(),
            "Mia",
            response =>
            {
                if (!response._Status)
                    Log.Error("The guest could not log in.");
            },
            new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true }
        );
    }
}
