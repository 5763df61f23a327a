namespace Zidaz.Program;

using DEZidaz;
using DEZidaz.Certificate;

/// <summary>
/// Component that tells grown-ups about problems outside the game: the home server can't start, the disk is full, data or content is
/// damaged, an email couldn't be sent, or there are no speakers.
/// </summary>
internal sealed class HomeWatch : Component
{
    // In seconds. For this long, no dialog may have been open and nobody may have spoken, so that the reply to a request for an email is
    // heard first.
    private const double Delay = 1;
    private const string ForGrownUps = "For grown-ups";

    /// <summary>Stored setting: day on which grown-ups were last told that there are no speakers. Once a day is enough.</summary>
    private const string DayOfSilence = "DayOfSilence";

    private bool mHasTold;
    private double mFreeSince;

    /// <summary>The message about the full disk, while it is open.</summary>
    private UIGenericDB? mFullDisk;

    public GameHome Home { get; set; } = null!;

    /// <summary>Tells a child, who can't read the message, to fetch a grown-up. Null in the parents' area.</summary>
    private static SoundClip? CallForGrownUp =>
        Stage.Scene.Name == GameConfig.GetKeyData("ParentCenter")
            ? null
            : Library.Load<SoundClip>("certificate-register");

    protected override void Update()
    {
        // Don't ask anything while the game is closing.
        if (Stage.IsClosing)
            return;
        if (Home.Server.Exception?.InnerException is { } trouble)
        {
            Log.Exception(trouble.GetBaseException());
            if (StartTrouble.AskAgain(StartTrouble.Explain(trouble, Home.Folder)))
                Home.StartAgain();
            else
                Stage.Quit();
        }
        if (ResourceManager.pDamagedLevel is { Length: > 0 } level)
        {
            ResourceManager.pDamagedLevel = "";
            if (StartTrouble.AskAgain(StartTrouble.Explain(new InvalidDataException(level), Home.Folder)))
                ResourceManager.LoadLevel(level);
            else
                Stage.Quit();
        }
        // Certificates and the options don't count as busy, since emails are requested there.
        var isBusy =
            UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not (UICertificate or UIOptions)
            || ResourceManager.pLevelLoadingScreen
            || Speech.pIsSpeaking
            || Stage.Scene.Name == "Startup";
        var today = DateOnly.FromDateTime(DateTime.Now).DayNumber;
        var isSilent = SoundMixer.IsDeviceMissing && StoredSettings.GetInt(DayOfSilence) != today;
        if (isBusy || !Home.WasRecovered && !Home.IsLost && Home.UnsentEmails.IsEmpty && !isSilent)
        {
            mFreeSince = Clock.Real;
        }
        else if (Clock.Real > mFreeSince + Delay && Home.WasRecovered)
        {
            Home.WasRecovered = false;
            GameUtilities.Tell(
                "Your family's data was damaged on this computer's disk. We've repaired it, but the latest changes may be missing.",
                ForGrownUps,
                voice: CallForGrownUp
            );
        }
        else if (Clock.Real > mFreeSince + Delay && Home.IsLost)
        {
            Home.IsLost = false;
            GameUtilities.Tell(
                $"Your family's data was damaged on this computer's disk, and we couldn't repair it. If you have a backup of the folder {Home.Folder}, close the game and put it back. Otherwise, you'll have to start over. We're sorry!",
                ForGrownUps,
                voice: CallForGrownUp
            );
        }
        else if (Clock.Real > mFreeSince + Delay && Home.UnsentEmails.TryDequeue(out var email))
        {
            GameUtilities.Ask(
                this,
                $"This computer couldn't send the email, so it's been saved in the folder {Path.GetDirectoryName(email)}. Would you like to open it?",
                () => Open(email),
                title: ForGrownUps,
                // Children send only certificates, which are pictures. The others contain a new password for a parent.
                voice: Path.GetExtension(email) == ".png" ? CallForGrownUp : null
            );
        }
        else if (Clock.Real > mFreeSince + Delay && isSilent)
        {
            StoredSettings.Set(DayOfSilence, today);
            GameUtilities.Tell(
                "There's no sound, because we can't find any speakers or headphones. Your child needs them to hear what to do.",
                ForGrownUps
            );
        }
        // With a full disk nobody can log in, which is reported as a connection error. The reason goes on top of that.
        if (mFullDisk != null && UI._GlobalExclusiveUI != mFullDisk)
            mFullDisk.SetExclusive();
        if (Home.IsFull == mHasTold)
            return;
        mHasTold = Home.IsFull;
        if (mHasTold)
            mFullDisk = GameUtilities.Tell(
                "This computer's disk is full. Please free up some space: until then, your child's progress can't be saved.",
                ForGrownUps,
                voice: CallForGrownUp
            );
    }

    private static void Open(string email)
    {
        if (!Device.OpenFile(email))
            GameUtilities.Tell(
                $"No program on this computer can open the email. You'll find it in the folder {Path.GetDirectoryName(email)} as {Path.GetFileName(email)}",
                ForGrownUps
            );
    }
}
