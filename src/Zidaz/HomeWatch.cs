namespace Zidaz.Program;

using DEZidaz;
using DEZidaz.Certificate;

/// <summary>Tells a grown-up when the home server can't start or has no room left to save what the child does, or when the program itself is damaged.</summary>
internal sealed class HomeWatch : Component
{
    // Seconds for which the screen must have been free, so that the answer to a request for mail is heard first.
    private const double Patience = 1;
    private const string ForGrownUps = "For grown-ups";

    private bool mHasTold;
    private double mFreeSince;

    public GameHome Home { get; set; } = null!;

    protected override void Update()
    {
        // Whoever has closed the game isn't asked again while it ends.
        if (Stage.IsClosing)
            return;
        if (Home.Server.Exception?.GetBaseException() is { } trouble)
        {
            Log.Error($"The home server can't start: {trouble.Message}");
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
        // Letters are asked for on a certificate, or from the options.
        var isBusy =
            UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not (UICertificate or UIOptions)
            || ResourceManager.pLevelLoadingScreen
            || Stage.Scene.Name == "Startup";
        if (isBusy || !Home.WasRescued && Home.Letters.IsEmpty)
        {
            mFreeSince = Clock.Real;
        }
        else if (Clock.Real > mFreeSince + Patience && Home.WasRescued)
        {
            Home.WasRescued = false;
            GameUtilities.Tell(
                "Your family's data was damaged on this computer's disk. We've repaired it, but the latest changes may be missing.",
                ForGrownUps
            );
        }
        else if (Clock.Real > mFreeSince + Patience && Home.Letters.TryDequeue(out var letter))
        {
            GameUtilities.Ask(
                this,
                $"This computer couldn't send the email, so it's been saved in the folder {Path.GetDirectoryName(letter)}. Would you like to open it?",
                () => Open(letter),
                title: ForGrownUps
            );
        }
        if (Home.IsFull == mHasTold)
            return;
        mHasTold = Home.IsFull;
        if (mHasTold)
            GameUtilities.Tell(
                "This computer's disk is full. Please free up some space: until then, your child's progress can't be saved.",
                ForGrownUps
            );
    }

    private static void Open(string letter)
    {
        if (!Device.OpenFile(letter))
            GameUtilities.Tell(
                $"No program on this computer can open the email. You'll find it in the folder {Path.GetDirectoryName(letter)} as {Path.GetFileName(letter)}",
                ForGrownUps
            );
    }
}
