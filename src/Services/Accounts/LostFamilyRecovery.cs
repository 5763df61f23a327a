namespace Zidaz.Services;

/// <summary>
/// SQL that rebuilds lost rows of families and children from what a corrupted database ("old") still contains. Without these rows nobody
/// could find the data that belongs to them. Each unique column has an index of its own, which often survives the table.
/// </summary>
internal static class LostFamilyRecovery
{
    private const string Now = "strftime('%Y-%m-%dT%H:%M:%fZ', 'now')";
    internal const string NewGuid =
        "lower(hex(randomblob(4)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(6)))";

    /// <summary>Statements by table, run in order for each table that couldn't be read in full.</summary>
    public static readonly (string Table, string Sql)[] Statements =
    [
        (
            "children",
            $"INSERT OR IGNORE INTO children (id, family, guid, created) SELECT c.id, t.family, c.guid, {Now} FROM old.children c INDEXED BY sqlite_autoindex_children_1 JOIN tokens t ON t.child = c.id"
        ),
        ("players", "INSERT OR IGNORE INTO players (child, name) SELECT id, 'Guest' FROM children"),
        (
            "families",
            $"INSERT OR IGNORE INTO families (id, guid, created) SELECT id, guid, {Now} FROM old.families INDEXED BY sqlite_autoindex_families_1"
        ),
        (
            "families",
            $"INSERT OR IGNORE INTO families (id, guid, created) SELECT DISTINCT family, {NewGuid}, {Now} FROM children"
        ),
        (
            "accounts",
            "INSERT OR IGNORE INTO accounts (family, guest) SELECT family, guest FROM old.accounts INDEXED BY sqlite_autoindex_accounts_2"
        ),
        (
            "accounts",
            "UPDATE OR IGNORE accounts SET email = a.email FROM (SELECT family, email FROM old.accounts INDEXED BY sqlite_autoindex_accounts_1) a WHERE a.family = accounts.family"
        ),
    ];
}
