namespace Zidaz.Services;

/// <summary>Records of keys and values. A save brings only what has changed.</summary>
public sealed partial class ContentService
{
    private const int LargestRecord = 2000;

    private const string PairTables = """
        CREATE TABLE IF NOT EXISTS pairs (owner TEXT NOT NULL, record INTEGER NOT NULL, key TEXT NOT NULL, value TEXT, changed TEXT NOT NULL, PRIMARY KEY (owner, record, key)) WITHOUT ROWID;
        CREATE TRIGGER IF NOT EXISTS pairs_of_child AFTER DELETE ON children BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
        CREATE TRIGGER IF NOT EXISTS pairs_of_family AFTER DELETE ON families BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
        """;

    [Call]
    public object? GetKeyValuePair(Call call) => Read(Self(call), call.Int("pairId"));

    [Call]
    public object? GetKeyValuePairByUserID(Call call) => Read(Relative(call), call.Int("pairId"));

    [Call(Signs = "pairId contentXML")]
    public object SetKeyValuePair(Call call) => Write(call, Self(call));

    [Call(Signs = "userId pairId contentXML")]
    public object SetKeyValuePairByUserID(Call call) => Write(call, Relative(call));

    [Call(Signs = "pairId")]
    public object DelKeyValuePair(Call call) =>
        Database.Execute("DELETE FROM pairs WHERE owner = @0 AND record = @1", Self(call), call.Int("pairId")) >= 0;

    [Call(Signs = "pairId pairKey")]
    public object DelKeyValuePairByKey(Call call) => Delete(Self(call), call.Int("pairId"), call["pairKey"]);

    [Call(Signs = "userId pairId pairKeys")]
    public object DelKeyValuePairByKeys(Call call)
    {
        var owner = Relative(call);
        foreach (var key in call.Record<string[]>("pairKeys"))
            Delete(owner, call.Int("pairId"), key);
        return true;
    }

    /// <summary>The owner of the token: a child or a parent.</summary>
    private string Self(Call call) =>
        call.Session!.ChildId is { } child
            ? Database.Value<string>("SELECT guid FROM children WHERE id = @0", child)!
            : Database.Value<string>("SELECT guid FROM families WHERE id = @0", call.FamilyId)!;

    // A family's members may use each other's records, and nobody else's.
    private string Relative(Call call)
    {
        var user = call["userId"].ToLowerInvariant();
        var isOwn =
            Database.Value<int>(
                "SELECT (SELECT COUNT(*) FROM families WHERE id = @0 AND guid = @1) + (SELECT COUNT(*) FROM children WHERE family = @0 AND guid = @1)",
                call.FamilyId,
                user
            ) > 0;
        return isOwn ? user : throw new CallException(403, "another family's record");
    }

    // Nothing for a record without keys.
    private PairData? Read(string owner, int record)
    {
        var pairs = Database.Rows(
            row => new Pair
            {
                PairKey = row.GetString(0),
                PairValue = row.IsDBNull(1) ? null : row.GetString(1),
                UpdateDate = DateTime.Parse(row.GetString(2), null, System.Globalization.DateTimeStyles.RoundtripKind),
            },
            "SELECT key, value, changed FROM pairs WHERE owner = @0 AND record = @1 ORDER BY key",
            owner,
            record
        );
        return pairs.Count == 0 ? null : new PairData { Pairs = [.. pairs] };
    }

    private bool Write(Call call, string owner)
    {
        var record = call.Int("pairId");
        var pairs = call.Record<PairData>("contentXML").Pairs ?? [];
        foreach (var pair in pairs)
        {
            if (pair == null)
                throw new CallException(400, "an empty pair");
            if (string.IsNullOrEmpty(pair.PairKey))
                continue;
            Database.Execute(
                "INSERT INTO pairs VALUES (@0, @1, @2, @3, @4) ON CONFLICT DO UPDATE SET value = excluded.value, changed = excluded.changed",
                owner,
                record,
                pair.PairKey,
                pair.PairValue,
                Sessions.Now
            );
        }
        if (
            Database.Value<int>("SELECT COUNT(*) FROM pairs WHERE owner = @0 AND record = @1", owner, record)
            > LargestRecord
        )
            throw new CallException(413, "the record is full");
        return true;
    }

    private bool Delete(string owner, int record, string key) =>
        Database.Execute("DELETE FROM pairs WHERE owner = @0 AND record = @1 AND key = @2", owner, record, key) > 0;
}
