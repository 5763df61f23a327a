namespace Zidaz.Services;

/// <summary>
/// What a damaged database ("old") still tells of families and children whose own rows are lost. Nobody would find without those what
/// belongs to them. Each unique column has an index of its own, which often outlives the table.
/// </summary>
internal static class FamilyTraces
{
    private const string Now = "strftime('%Y-%m-%dT%H:%M:%fZ', 'now')";
    internal const string NewGuid =
        "lower(hex(randomblob(4)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(6)))";

    /// <summary>How rows of a table are made again, where no better ones were found.</summary>
    public static readonly (string Table, string Sql)[] All =
    [
        (
            "children",
            $"INSERT OR IGNORE INTO children SELECT c.id, t.family, c.guid, {Now} FROM old.children c INDEXED BY sqlite_autoindex_children_1 JOIN tokens t ON t.child = c.id"
        ),
        ("players", "INSERT OR IGNORE INTO players (child, name) SELECT id, 'Guest' FROM children"),
        (
            "families",
            $"INSERT OR IGNORE INTO families SELECT id, guid, {Now} FROM old.families INDEXED BY sqlite_autoindex_families_1"
        ),
        ("families", $"INSERT OR IGNORE INTO families SELECT DISTINCT family, {NewGuid}, {Now} FROM children"),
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
