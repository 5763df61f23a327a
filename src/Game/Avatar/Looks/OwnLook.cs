namespace DEZidaz;

using System.Collections;

/// <summary>
/// Synchronizes the child's own look with the server: loads it once, saves every change, and retries until the server has it.
/// </summary>
internal static class OwnLook
{
    private const float RetryAfter = 3;

    // True while the default look replaces one that couldn't be loaded. It must not be saved, or the real one would be lost.
    private static bool mIsProvisional;
    private static bool mWantsSave;

    /// <summary>Incremented with every save and every change of child; answers to requests with an older number are ignored.</summary>
    private static int mChange;

    /// <summary>Child whose look was last sent from here, or empty.</summary>
    private static string mSender = "";

    public static bool IsUnsent => mWantsSave;

    /// <summary>True if this child's look has been sent from here, so that a profile that was requested earlier may be outdated.</summary>
    public static bool IsNewest => mSender.Length > 0 && mSender == Child;

    public static string Child => UserInfo.pInstance?.UserID ?? "";

    private static AvatarData.InstanceInfo Figure => AvatarData.pInstanceInfo;

    public static void Fetch()
    {
        Figure.BeginLoad();
        Ask(OnFetched);
    }

    /// <summary>Starts with a look that is already known.</summary>
    public static void Take(AvatarData look)
    {
        // The cached photo may show another look.
        Avatar.AvatarPhotoManager.pInstance?.pPictureCache.Remove(Child);
        Figure.BeginLoad();
        Wear(look);
    }

    /// <summary>Saves the look at once if it is ready, otherwise as soon as it is.</summary>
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
        // The cached photo shows other clothes.
        Avatar.AvatarPhotoManager.pInstance?.pPictureCache.Remove(child);
        // One save at a time, since two could reach the server in the wrong order.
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

    /// <summary>Requests the look from the server. The answer is ignored if another child is playing by then.</summary>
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

    /// <summary>Dresses the avatar with the loaded look, or with a newer one that is still waiting to be sent from this device.</summary>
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

    /// <param name="result">Null if there was no answer.</param>
    private static void OnSaved(string child, int change, SetAvatarResult? result)
    {
        // Another child is playing now.
        if (change != mChange)
            return;
        Figure.mSaveCount--;
        // Any answer will do: a look that the server has refused would be refused again.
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

    // Retries after a pause, unless there is another child or a newer save by then.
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
