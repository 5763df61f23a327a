namespace DEZidaz;

using System.Collections;

/// <summary>
/// The child's own look on its way from and to the server: it is fetched once, sent whenever it has changed, and sent again until the
/// server has it.
/// </summary>
internal static class OwnLook
{
    private const float RetryAfter = 3;

    // The default look stands in for one that could not be fetched: it must not replace it.
    private static bool mIsProvisional;
    private static bool mWantsSave;

    /// <summary>Counts saves, and children: answers to earlier ones don't matter any more.</summary>
    private static int mChange;
    private static string mSender = "";

    public static bool IsUnsent => mWantsSave;

    /// <summary>This child's look was sent from here: a profile that was asked for before doesn't know it yet.</summary>
    public static bool IsNewest => mSender.Length > 0 && mSender == Child;

    public static string Child => UserInfo.pInstance?.UserID ?? "";

    private static AvatarData.InstanceInfo Figure => AvatarData.pInstanceInfo;

    public static void Fetch()
    {
        Figure.BeginLoad();
        Ask(OnFetched);
    }

    /// <summary>Starts with a look that is known already.</summary>
    public static void Take(AvatarData look)
    {
        // The picture that was taken before may show another one.
        Avatar.AvatarPhotoManager.pInstance?.pPictureCache.Remove(Child);
        Figure.BeginLoad();
        Wear(look);
    }

    /// <summary>At once if it is ready, else as soon as it is.</summary>
    public static void Save()
    {
        mWantsSave = true;
        SendWaiting();
    }

    public static void SendWaiting()
    {
        if (!mWantsSave || mIsProvisional || !Figure.pIsReady || Figure.mInstance is not { } own)
            return;
        var child = Child;
        UnsentLook.Keep(child, own);
        // The picture that was taken before shows other clothes.
        Avatar.AvatarPhotoManager.pInstance?.pPictureCache.Remove(child);
        // One after another, or an older one could arrive last.
        if (Figure.pIsSaving)
            return;
        mWantsSave = false;
        Figure.mInitializedFromPreviousSave = true;
        Figure.mSaveCount++;
        mSender = child;
        var change = ++mChange;
        AvatarService.SetAvatar(own, Reply<SetAvatarResult>.Then(result => OnSaved(child, change, result)), null);
    }

    public static void Forget()
    {
        mIsProvisional = false;
        mWantsSave = false;
        mSender = "";
        mChange++;
    }

    /// <summary>An answer that comes when another child is there is not heard.</summary>
    private static void Ask(Action<AvatarData?, bool> hear)
    {
        var change = mChange;
        AvatarService.GetAvatarData(Reply<AvatarData>.Then(HearInTime), null);

        void HearInTime(AvatarData? found, bool hasFailed)
        {
            if (change == mChange)
                hear(found, hasFailed);
        }
    }

    private static void OnFetched(AvatarData? found, bool hasFailed)
    {
        if (!hasFailed)
        {
            Wear(found);
            return;
        }
        ZVDebug.LogError("WEB SERVICE CALL GetAvatarData FAILED!!!");
        mIsProvisional = true;
        RoutineRunner.RunRoutine(TryAgain(FetchAgain));
        Figure.OnLookFound(null);
    }

    /// <summary>What this device still has to send is newer than what the server knows.</summary>
    private static void Wear(AvatarData? fetched)
    {
        if (UnsentLook.Find(Child) is { } unsent)
        {
            mWantsSave = true;
            fetched = unsent;
        }
        var look = DefaultLook.OrFirst(fetched, Child);
        if (Child.Length > 0)
            LookCache.Keep(Child, look);
        Figure.Take(look, isSaved: fetched is { Part.Length: > 0 });
    }

    /// <param name="result">Null without an answer.</param>
    private static void OnSaved(string child, int change, SetAvatarResult? result)
    {
        // Another child is there.
        if (change != mChange)
            return;
        Figure.mSaveCount--;
        // What the server refuses it would refuse again.
        if (result != null)
        {
            if (!mWantsSave)
                UnsentLook.Forget(child);
            SendWaiting();
            return;
        }
        mWantsSave = true;
        RoutineRunner.RunRoutine(TryAgain(SendWaiting));
    }

    // Ends when another child, or a newer save, has come meanwhile.
    private static IEnumerator TryAgain(Action action)
    {
        var change = mChange;
        yield return Wait.Seconds(RetryAfter);
        if (change == mChange)
            action();
    }

    private static void FetchAgain()
    {
        if (mIsProvisional)
            Ask(OnFetchedAgain);
    }

    private static void OnFetchedAgain(AvatarData? found, bool hasFailed)
    {
        if (hasFailed)
        {
            RoutineRunner.RunRoutine(TryAgain(FetchAgain));
            return;
        }
        mIsProvisional = false;
        if (found is not { Part: not null })
        {
            SendWaiting();
            return;
        }
        mWantsSave = false;
        Take(found);
    }
}
