namespace DEZidaz.Item;

using System.Globalization;

/// <summary>
/// Changes of what somebody owns that the server hasn't confirmed, kept on the device as they were sent. If the server stays away until
/// the child leaves, or the game ends meanwhile, they go out again with the next login, each for its own child. The server knows by the
/// stamp whether it has heard one before.
/// </summary>
internal static class UnsentChanges
{
    private const string Key = "Unsent changes";
    private const string Method = "method";
    private const int DaysKept = 30;

    static UnsentChanges() => Stage.Resetting += () => pHasSent = false;

    /// <summary>Something went out with a login, so values from before it may be old.</summary>
    public static bool pHasSent { get; private set; }

    public static void Keep(ServiceRequest call)
    {
        var kept = Read();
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

    public static void Forget(ServiceRequest call) =>
        Write(Array.FindAll(Read(), known => StampOf(known) != StampOf(call)));

    public static void Send()
    {
        foreach (var change in Read())
        {
            pHasSent = true;
            var method = ValueOf(change, Method);
            var call = new ServiceRequest
            {
                _Type = method,
                _URL =
                    (method == AchievementService.APPLY_PAYOUT ? WebService.mAchievementURL : WebService.mContentURL)
                    + method,
            };
            foreach (var field in change.Pairs!)
                if (field.PairKey is { } name and not Method)
                    call.AddParam(name, field.PairValue);
            OwnershipCalls.Run(
                reply =>
                {
                    call._EventDelegate = reply;
                    ServiceCall<object>.Create(call, ServiceCallType.NORESULT).DoSet();
                    return true;
                },
                Reply<object>.Then(
                    (_, hasFailed) =>
                    {
                        if (!hasFailed || IsOld(call))
                            Forget(call);
                    }
                )
            );
        }
    }

    // A change that was refused for so long will never be accepted.
    private static bool IsOld(ServiceRequest call) =>
        !long.TryParse(StampOf(call), CultureInfo.InvariantCulture, out var ticks)
        || ticks < DateTime.UtcNow.AddDays(-DaysKept).Ticks;

    private static string StampOf(ServiceRequest call) => $"{call.GetValue(WebService.PARAM_TICKS)}";

    private static string StampOf(PairData change) => ValueOf(change, WebService.PARAM_TICKS);

    private static string ValueOf(PairData change, string name) =>
        Array.Find(change.Pairs!, field => field.PairKey == name)?.PairValue ?? "";

    private static PairData[] Read() =>
        StoredSettings.Has(Key)
            ? Array.FindAll(Utilities.DeserializeFromXml<PairData[]>(StoredSettings.GetText(Key)) ?? [], change =>
                change?.Pairs != null
            )
            : [];

    private static void Write(PairData[] changes)
    {
        if (changes.Length > 0)
            StoredSettings.Set(Key, Utilities.ProcessSendObject(changes));
        else
            StoredSettings.Delete(Key);
    }
}
