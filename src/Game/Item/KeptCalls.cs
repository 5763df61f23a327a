namespace DEZidaz.Item;

using System.Globalization;

/// <summary>
/// Persistent queue of requests that the server hasn't confirmed, stored exactly as they were sent. By the time stamp, the server
/// recognizes those that it has handled before.
/// </summary>
internal sealed class KeptCalls(string key)
{
    private const string Method = "method";
    private const int DaysKept = 30;

    public bool pIsEmpty => !StoredSettings.Has(key);

    /// <summary>True for a request so old that the server will never accept it.</summary>
    public static bool IsOld(ServiceRequest call) =>
        !long.TryParse(StampOf(call), CultureInfo.InvariantCulture, out var ticks)
        || ticks < DateTime.UtcNow.AddDays(-DaysKept).Ticks;

    public void Keep(ServiceRequest call)
    {
        var kept = Records();
        if (Array.Exists(kept, known => StampOf(known) == StampOf(call)))
            return;
        Write([
            .. kept,
            new PairData
            {
                Pairs =
                [
                    new Pair { PairKey = Method, PairValue = call._Type },
                    .. call._Params.Select(field => new Pair { PairKey = field.Key, PairValue = $"{field.Value}" }),
                ],
            },
        ]);
    }

    public void Forget(ServiceRequest call) =>
        Write(Array.FindAll(Records(), known => StampOf(known) != StampOf(call)));

    /// <summary>Returns all requests, ready to be sent again; only their address is missing.</summary>
    public ServiceRequest[] Read() => Array.ConvertAll(Records(), record =>
        {
            var call = new ServiceRequest { _Type = ValueOf(record, Method) };
            foreach (var field in record.Pairs!)
                if (field.PairKey is { } name and not Method)
                    call.AddParam(name, field.PairValue);
            return call;
        });

    private static string StampOf(ServiceRequest call) => $"{call.GetValue(WebService.PARAM_TICKS)}";

    private static string StampOf(PairData record) => ValueOf(record, WebService.PARAM_TICKS);

    private static string ValueOf(PairData record, string name) =>
        Array.Find(record.Pairs!, field => field.PairKey == name)?.PairValue ?? "";

    private PairData[] Records() =>
        StoredSettings.Has(key)
            ? Array.FindAll(Utilities.DeserializeFromXml<PairData[]>(StoredSettings.GetText(key)) ?? [], record =>
                record?.Pairs != null
            )
            : [];

    private void Write(PairData[] records)
    {
        if (records.Length > 0)
            StoredSettings.Set(key, Utilities.ProcessSendObject(records));
        else
            StoredSettings.Delete(key);
    }
}
