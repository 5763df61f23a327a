/*
 * Brings a saved house up to date by adding and removing rooms one at a time. InitVersionCheck
 * loads the stored count of completed versions and OnPairDataReady continues from there, while a
 * new house only has the current count stored. DoNextVersion and DoNextAction then call each other
 * until no version is left, pausing after each requested change until the manager's event or the
 * timeout reaches GoOn. Finish reports readiness through ObjectStatus and ends the subscriptions.
 */
namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Schema migration for saved houses: applies the changes of newer versions in order. New houses are created up to date.</summary>
public class DollhouseVersionUpdater : Component
{
    /// <summary>Timeout for one change, in seconds, so that one that fails doesn't block the others.</summary>
    private const float Timeout = 10;

    public DollhouseManager m_DollhouseManager;
    public string m_DollhouseVersionUpdaterPairName = "DollhouseVersionUpdateKey";
    public string m_DollhouseVersionKey = "DollhouseVersionCount";

    /// <summary>Versions to migrate through, oldest first.</summary>
    public List<DollhouseVersion> m_DollhouseVersions;

    protected ObjectStatus? mStatus;
    protected PairData? mPairData;
    /// <summary>
    /// Number of versions completed, which is also the index of the next one. With 3 versions and a
    /// stored 1, indexes 1 and 2 run, and then 3 is saved.
    /// </summary>
    protected int mCurVersionCount;
    protected int mCurActionCount;
    protected bool mVersionCheckStarted;

    /// <summary>
    /// True only between a requested change and its result. Events from the manager at other times
    /// are ignored, and of event and timeout only the first continues the migration.
    /// </summary>
    private bool mIsWaiting;

    protected override void OnCreate()
    {
        base.OnCreate();
        mStatus = Get<ObjectStatus>();
        m_DollhouseManager.OnDollhouseRoomAdded += OnRoomAdded;
        m_DollhouseManager.OnDollhouseRoomRemoved += OnRoomRemoved;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Unsubscribe();
    }

    public void InitVersionCheck(bool isExistingRoom)
    {
        if (mVersionCheckStarted)
            return;
        // Stays false for a new house, which is how OnPairDataReady tells the two cases apart.
        mVersionCheckStarted = isExistingRoom;
        PairDataConfig.pInstance?.Load(m_DollhouseVersionUpdaterPairName, OnPairDataReady, null);
    }

    public void OnRoomAdded(SceneObject room) => GoOn();

    public void OnRoomRemoved(bool succeeded) => GoOn();

    private void OnPairDataReady(PairData? pairData, object? userData)
    {
        if (this == null)
            return;
        mPairData = pairData;
        if (!mVersionCheckStarted)
        {
            mCurVersionCount = m_DollhouseVersions.Count;
            StoreCount();
            Finish();
            return;
        }
        mCurVersionCount = pairData?.GetIntValue(m_DollhouseVersionKey, 0) ?? 0;
        if (pairData?.KeyExists(m_DollhouseVersionKey) == true && mCurVersionCount >= m_DollhouseVersions.Count)
            Finish();
        else
            DoNextVersion();
    }

    private void DoNextVersion()
    {
        // Saved after every version, in case the child leaves halfway through.
        StoreCount();
        // Progress within a version isn't saved. After an interruption the version starts over,
        // and IsDone skips the changes that the house already has.
        mCurActionCount = 0;
        if (mCurVersionCount >= m_DollhouseVersions.Count)
            Finish();
        else
            DoNextAction();
    }

    private void DoNextAction()
    {
        var actions = m_DollhouseVersions[mCurVersionCount]._Actions;
        while (mCurActionCount < actions.Count && IsDone(actions[mCurActionCount]))
            mCurActionCount++;
        if (mCurActionCount >= actions.Count)
        {
            mCurVersionCount++;
            DoNextVersion();
            return;
        }
        // The index moves on before the request, so a change that times out is passed over, not
        // repeated.
        var action = actions[mCurActionCount++];
        // Set before the request, since GoOn would otherwise ignore an event raised during that
        // call.
        mIsWaiting = true;
        CallLater(nameof(GoOn), Timeout);
        if (action._Type == VersionActionType.RemoveRoom)
            m_DollhouseManager.RemoveSelectedRoom(action._Position);
        else
            m_DollhouseManager.AddSelectedRoom(action._Position, action._ItemID);
    }

    private void GoOn()
    {
        if (!mIsWaiting)
            return;
        mIsWaiting = false;
        CancelCalls(nameof(GoOn));
        StartRoutine(GoOnWithBag());
    }

    // Coroutine: continues once the house has finished the change and the inventory, which may hold the next room, has been reloaded.
    private IEnumerator GoOnWithBag()
    {
        do yield return null;
        while (!CommonInventoryData.pIsReady);
        DoNextAction();
    }

    /// <summary>
    /// A room within 0.01 units of the position (1e-4 when squared) counts as present, on whichever
    /// floor it is. If there is one, AddRoom is done and RemoveRoom isn't; if there is none, the
    /// reverse holds.
    /// </summary>
    private bool IsDone(VersionAction action) =>
        m_DollhouseManager.pRoomDict.Values.Any(floor =>
            floor.Exists(room => Vector3.DistanceSquared(room._Object.Transform.Position, action._Position) < 1e-4f)
        ) == (action._Type == VersionActionType.AddRoom);

    private void StoreCount() =>
        mPairData?.SetValueAndSave(m_DollhouseVersionKey, mCurVersionCount.ToString(CultureInfo.InvariantCulture));

    private void Finish()
    {
        if (mStatus != null)
            mStatus.pIsReady = true;
        Unsubscribe();
    }

    private void Unsubscribe()
    {
        m_DollhouseManager.OnDollhouseRoomAdded -= OnRoomAdded;
        m_DollhouseManager.OnDollhouseRoomRemoved -= OnRoomRemoved;
    }
}
