namespace DEZidaz;

/// <summary>A record on its way or at hand, and who waits for it: one request serves all.</summary>
public class PairDataInstance(int id, string owner)
{
    private readonly List<(PairDataEventHandler Callback, object? UserData)> mWaiting = [];

    public int _DataID = id;
    public PairData? _Data;

    /// <summary>The last request was answered, also by an error.</summary>
    public bool _DataReady;

    public bool pIsLoading { get; private set; }

    public void Load(PairDataEventHandler? callback, object? userData, string? userID)
    {
        _DataReady = false;
        if (callback != null)
            mWaiting.Add((callback, userData));
        if (_Data != null)
        {
            Answer();
            return;
        }
        if (pIsLoading)
            return;
        pIsLoading = true;
        if (string.IsNullOrEmpty(userID))
            UserService.GetKeyValuePair(_DataID, OnLoaded, userID);
        else
            UserService.GetKeyValuePairByUserID(userID, _DataID, OnLoaded, userID);
    }

    public void Save(string? userID) => _Data?.Save(userID);

    private void OnLoaded(string inType, ServiceEvent inEvent, float inProgress, object? inObject, object? inUserData)
    {
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        if (inEvent == ServiceEvent.ERROR)
        {
            ZVDebug.LogError("-----WEB SERVICE CALL GetPairData FAILED!!!");
            _Data = null;
        }
        else
        {
            _Data = inObject as PairData ?? new PairData();
            _Data.Init();
            _Data._DataID = _DataID;
            _Data.mOwner = owner;
            _Data.Recover(inUserData as string);
        }
        Answer();
    }

    private void Answer()
    {
        _DataReady = true;
        pIsLoading = false;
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
