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

    public static bool IsUnsent => mWantsSave;

    public static string Child => UserInfo.pInstance?.UserID ?? "";

    private static AvatarData.InstanceInfo Figure => AvatarData.pInstanceInfo;

    public static void Fetch()
    {
        Figure.mLoading = true;
        Figure.mBundlesReady = false;
        AvatarService.GetAvatarData(Figure.ServiceEventHandler, null);
    }

    /// <summary>Starts with a look that is known already.</summary>
    public static void Take(AvatarData look)
    {
        Figure.mLoading = true;
        Figure.mBundlesReady = false;
        Figure.ServiceEventHandler(AvatarService.GET_AVATAR, ServiceEvent.COMPLETE, 1, look, null);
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
        mWantsSave = false;
        Figure.mInitializedFromPreviousSave = true;
        Figure.mSaveCount++;
        UnsentLook.Keep(Child, own);
        AvatarService.SetAvatar(own, Figure.ServiceEventHandler, new SentLook(Child, ++mChange));
    }

    public static void Forget()
    {
        mIsProvisional = false;
        mWantsSave = false;
        mChange++;
    }

    /// <summary>What this device still has to send is newer than what the server knows.</summary>
    public static AvatarData? FindNewest(AvatarData? fetched)
    {
        if (UnsentLook.Find(Child) is not { } unsent)
            return fetched;
        mWantsSave = true;
        return unsent;
    }

    /// <summary>The own look couldn't be fetched.</summary>
    public static void OnMissing()
    {
        mIsProvisional = true;
        RoutineRunner.RunRoutine(TryAgain(FetchAgain));
    }

    /// <param name="sent">What went with the call.</param>
    /// <param name="result">Null without an answer.</param>
    public static void OnSaved(object? sent, SetAvatarResult? result)
    {
        // Newer saves speak for themselves.
        if (sent is not SentLook look || look.Change != mChange)
            return;
        // What the server refuses it would refuse again.
        if (result != null)
            UnsentLook.Forget(look.Child);
        else
            RoutineRunner.RunRoutine(TryAgain(Save));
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
        var change = mChange;
        if (mIsProvisional)
            AvatarService.GetAvatarData(
                Reply<AvatarData>.Then((found, hasFailed) => OnFetchedAgain(change, found, hasFailed)),
                null
            );
    }

    private static void OnFetchedAgain(int change, AvatarData? found, bool hasFailed)
    {
        if (!mIsProvisional || change != mChange)
            return;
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

    /// <summary>Whose look a call has sent, and which of its changes.</summary>
    private sealed record SentLook(string Child, int Change);
}
