/*
 * Holds one record in memory and collects the callbacks that ask for it. Load either answers from
 * _Data at once or sends a request, whose reply reaches OnLoaded; both ways end in Answer, which
 * calls the waiting callbacks and empties the list.
 */
namespace DEZidaz;

/// <summary>Cache entry for a record, with the callbacks that are waiting for it. One request serves them all.</summary>
public class PairDataInstance(int id, string owner)
{
    private readonly List<(PairDataEventHandler Callback, object? UserData)> mWaiting = [];

    public int _DataID = id;
    public PairData? _Data;

    /// <summary>True once the last request has been answered, even if with an error.</summary>
    public bool _DataReady;

    public bool pIsLoading { get; private set; }

    public void Load(PairDataEventHandler? callback, object? userData, string? userID)
    {
        _DataReady = false;
        if (callback != null)
            mWaiting.Add((callback, userData));
        // With the record in memory, the callback runs before Load returns, so callers can't count
        // on a later call.
        if (_Data != null)
        {
            Answer();
            return;
        }
        // The callback is already in mWaiting, so the running request will answer it too.
        if (pIsLoading)
            return;
        pIsLoading = true;
        var then = Reply<PairData>.Then((data, hasFailed) => OnLoaded(userID, data, hasFailed));
        if (string.IsNullOrEmpty(userID))
            UserService.GetKeyValuePair(_DataID, then, null);
        else
            UserService.GetKeyValuePairByUserID(userID, _DataID, then, null);
    }

    public void Save(string? userID) => _Data?.Save(userID);

    private void OnLoaded(string? userID, PairData? data, bool hasFailed)
    {
        if (hasFailed)
        {
            ZVDebug.LogError("-----WEB SERVICE CALL GetPairData FAILED!!!");
            _Data = null;
        }
        else
        {
            // A reply without data counts as a new, empty record. Callbacks therefore get null
            // only after a failure.
            _Data = data ?? new PairData();
            _Data.Init();
            _Data._DataID = _DataID;
            _Data.mOwner = owner;
            _Data.Recover(userID);
        }
        Answer();
    }

    private void Answer()
    {
        _DataReady = true;
        pIsLoading = false;
        // A callback may call Load again, which adds to mWaiting. Looping over a copy keeps that
        // from breaking the enumeration, and as pIsLoading is already false, a retry after a
        // failure can send a new request.
        var waiting = mWaiting.ToArray();
        mWaiting.Clear();
        foreach (var (callback, userData) in waiting)
        {
            try
            {
                callback(_Data, userData);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }
}
