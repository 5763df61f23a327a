namespace Zidaz.Program;

using DEZidaz;
using DEZidaz.Certificate;

/// <summary>Tells a grown-up when the home server can't start or has no room left to save what the child does, or when the program itself is damaged.</summary>
internal sealed class HomeWatch : Component
{
    // Seconds for which the screen must have been free, so that the answer to a request for mail is heard first.
    private const double Patience = 1;

    private bool mHasTold;
    private double mFreeSince;
    private string mLetter = "";

    public GameHome Home { get; set; } = null!;

    protected override void Update()
    {
        // Whoever has closed the game isn't asked again while it ends.
        if (Stage.IsClosing)
            return;
        if (Home.Server.Exception?.GetBaseException() is { } trouble)
        {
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
        var isBusy =
            UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not UICertificate
            || ResourceManager.pLevelLoadingScreen
            || Stage.Scene.Name == "Startup";
        if (isBusy || !Home.WasRescued && Home.Letters.IsEmpty)
        {
            mFreeSince = Clock.Real;
        }
        else if (Clock.Real > mFreeSince + Patience && Home.WasRescued)
        {
            Home.WasRescued = false;
            GameUtilities.DisplayGenericDB(
                "PfUIGenericDB",
                "Your family's data was damaged on this computer's disk. We have put it together again; the newest things may be missing.",
                "For grown-ups",
                null,
                "OnGenericDBClosed",
                "",
                "",
                "",
                true
            );
        }
        else if (Clock.Real > mFreeSince + Patience && Home.Letters.TryDequeue(out var letter))
        {
            mLetter = letter;
            GameUtilities.DisplayGenericDB(
                "PfUIGenericDB",
                "This computer could not send the letter by mail, so it stays here. Do you want to open it?",
                "For grown-ups",
                Owner,
                "",
                "OpenLetter",
                "KeepLetter",
                "",
                true
            );
        }
        if (Home.IsFull == mHasTold)
            return;
        mHasTold = Home.IsFull;
        if (mHasTold)
            GameUtilities.DisplayGenericDB(
                "PfUIGenericDB",
                "This computer's disk is full. Please make some room: until then, what your child does is kept in memory only.",
                "For grown-ups",
                null,
                "OnGenericDBClosed",
                "",
                "",
                "",
                true
            );
    }

    public void OpenLetter()
    {
        if (!Device.OpenFile(mLetter))
            GameUtilities.DisplayGenericDB(
                "PfUIGenericDB",
                $"No program on this computer opens the letter. You find it here: {mLetter}",
                "For grown-ups",
                null,
                "OnGenericDBClosed",
                "",
                "",
                "",
                true
            );
    }
}
