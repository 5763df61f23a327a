namespace DEZidaz;

using System.Collections;

/// <summary>
/// Saving of a record. The requests are sent one after another, so that an older value never overwrites a newer one. What can't be saved is
/// kept on the device and retried with exponential backoff.
/// </summary>
public partial class PairData
{
    private bool mIsSending;
    private int mFailures;

    private void Send(string? userID, params Pair[] pairs)
    {
        PrepareArray();
        UnsentPairs.Keep(mOwner, _DataID, pairs);
        foreach (var pair in pairs)
            pair.mIsWanted = true;
        if (!mIsSending)
            SendNext(userID);
    }

    private void SendNext(string? userID)
    {
        if (pPairList?.FindAll(pair => pair.mIsWanted) is not { Count: > 0 } pairs)
            return;
        // Another child may be playing now, or none. In that case the family is logged in, and the values would end up in its record.
        if (string.IsNullOrEmpty(userID) && mOwner != UserInfo.pInstance?.UserID)
            userID = mOwner;
        mIsSending = true;
        foreach (var pair in pairs)
        {
            pair.mIsWanted = false;
            pair.mSent = pair.mChange;
        }
        var sent = pairs.ConvertAll(pair => (pair, pair.mChange, pair.PairValue)).ToArray();
        var part = new PairData { Pairs = [.. pairs] };
        var then = Reply<bool>.Then(isSaved => OnSaved(sent, isSaved));
        if (string.IsNullOrEmpty(userID))
            UserService.SetKeyValuePair(_DataID, part, then, null);
        else
            UserService.SetKeyValuePairByUserID(userID, _DataID, part, then, null);
    }

    private void OnSaved((Pair Pair, int Change, string? Value)[] sent, bool isSaved)
    {
        mIsSending = false;
        if (isSaved)
        {
            mFailures = 0;
            UnsentPairs.Forget(mOwner, _DataID, sent.Select(item => (item.Pair.PairKey, item.Value)));
            foreach (var (pair, change, _) in sent)
                pair.mSaved = change;
            SendNext(null);
            return;
        }
        ZVDebug.LogError("-----WEB SERVICE CALL SetPairData FAILED!!!");
        foreach (var (pair, change, _) in sent)
        {
            pair.mIsWanted = true;
            if (pair.mSent == change)
                pair.mSent = -1;
        }
        RoutineRunner.RunRoutine(SendAgain(Retry.PauseAfter(mFailures++)));
    }

    // Coroutine that retries after a pause. Nothing can be saved after a logout, so the device keeps the values until the child is back.
    private IEnumerator SendAgain(float pause)
    {
        yield return Wait.RealSeconds(pause);
        if (!mIsSending && mPairData.TryGetValue((mOwner, _DataID), out var entry) && entry._Data == this)
            SendNext(null);
    }
}
