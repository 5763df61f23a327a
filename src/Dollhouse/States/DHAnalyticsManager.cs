/*
 * Keeps the counters of one visit in a single registered instance. Other code adds to them through
 * the static UpdateAnalyticDataValue, without needing a reference. When that instance is
 * destroyed, it sends the counters and the time since its creation as one event.
 */
namespace DEZidaz;

/// <summary>Counts what a child does in its house, and reports it to analytics at the end of the visit.</summary>
public class DHAnalyticsManager : Component
{
    public const string RoomInteractionKey = "RoomInteractions";
    public const string ObjectInteractionKey = "ObjectInteractions";

    private static DHAnalyticsManager? mInstance;

    private readonly TimerHandler mDollhouseUsageTimer = new();

    static DHAnalyticsManager() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static DHAnalyticsManager? pInstance => mInstance == null ? null : mInstance;

    public Dictionary<string, int> pAnalyticData { get; } =
        new() { [RoomInteractionKey] = 0, [ObjectInteractionKey] = 0 };

    /// <summary>
    /// Without a live manager the change is dropped. A key that isn't listed yet counts from 0.
    /// </summary>
    public static void UpdateAnalyticDataValue(string key, int change)
    {
        if (pInstance is { } manager)
            manager.pAnalyticData[key] = manager.pAnalyticData.GetValueOrDefault(key) + change;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (pInstance != null)
        {
            Destroy(Owner);
            return;
        }
        mInstance = this;
        mDollhouseUsageTimer.Start();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // A duplicate destroyed in OnCreate gets here too, but must neither report its zeros nor
        // unregister the first instance.
        if (ReferenceEquals(mInstance, this))
        {
            var counts = pAnalyticData.ToDictionary(entry => entry.Key, entry => (object)entry.Value);
            counts["UsageDuration"] = mDollhouseUsageTimer.ElapsedTime;
            AnalyticAgent.LogEvent("Dollhouse", counts);
            mInstance = null;
        }
        mDollhouseUsageTimer.Dispose();
    }
}
