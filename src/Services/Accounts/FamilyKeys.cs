namespace Zidaz.Services;

using Microsoft.Data.Sqlite;

/// <summary>
/// Which child belongs to which family, and what to whom, hangs on a few ids. If a damaged disk has spoilt one of them, every page can
/// still be read, but nobody finds the child any more: then the newest copy tells them.
/// </summary>
internal static class FamilyKeys
{
    private const string Guids = "(SELECT guid FROM families UNION ALL SELECT guid FROM children)";
    private const string IsNone = "(guid NOT GLOB '????????-????-????-????-????????????' OR guid GLOB '*[^0-9a-f-]*')";

    // Whose purse holds more than any number that the game can read, would never see a coin again.
    private const string IsNoPurse =
        $"(owner NOT IN {Guids} OR typeof(coins) <> 'text' AND coins > 2147483647 OR typeof(gems) <> 'text' AND gems > 2147483647)";
    private const string AreSpoilt =
        $"SELECT EXISTS (SELECT 1 FROM pragma_foreign_key_check) OR EXISTS (SELECT 1 FROM {Guids} WHERE {IsNone}) OR EXISTS (SELECT 1 FROM purses WHERE {IsNoPurse})";

    /// <summary>The file is kept as it was.</summary>
    /// <param name="copies">The newest comes first.</param>
    public static void Mend(Database database, IEnumerable<string> copies, Action<string> log)
    {
        // A file of the oldest form has no purses yet.
        if (database.Value<int>("SELECT COUNT(*) FROM sqlite_schema WHERE name = 'purses'") == 0)
            return;
        if (!database.Value<bool>(AreSpoilt))
            return;
        log("Ids of the family are spoilt; a copy tells them");
        database.KeepCopy();
        database.Execute("PRAGMA foreign_keys=OFF");
        if (!copies.Any(copy => TakeFrom(copy, database, log)))
            DoWithout(database);
        database.Execute("PRAGMA foreign_keys=ON");
    }

    private static bool TakeFrom(string copy, Database database, Action<string> log)
    {
        try
        {
            database.Execute("ATTACH @0 AS old", copy);
            return TakeAttached(database);
        }
        catch (SqliteException e)
        {
            log($"No ids to be had from {copy}: {e.Message}");
            return false;
        }
    }

    /// <summary>All or, if the copy doesn't know better, nothing.</summary>
    private static bool TakeAttached(Database database)
    {
        var isMended = false;
        database.Execute("BEGIN");
        try
        {
            // These hardly ever change. Of other tables only what has lost its owner is taken.
            foreach (var (table, family) in new[] { ("families", "id"), ("children", "family") })
                Copy(database, "REPLACE", table, $" WHERE {family} IN (SELECT family FROM main.accounts)");
            foreach (var table in DropLost(database))
                Copy(database, "IGNORE", table, "");
            return isMended = !database.Value<bool>(AreSpoilt);
        }
        finally
        {
            database.Execute((isMended ? "COMMIT" : "ROLLBACK") + "; DETACH old");
        }
    }

    /// <summary>A copy from before an update may lack a column, or the whole table.</summary>
    private static void Copy(Database database, string orElse, string table, string which)
    {
        var columns = database.Value<string>(
            "SELECT group_concat(name) FROM pragma_table_info(@0, 'main') JOIN pragma_table_info(@0, 'old') USING (name)",
            table
        );
        if (columns != null)
            database.Execute(
                $"INSERT OR {orElse} INTO main.{table} ({columns}) SELECT {columns} FROM old.{table}{which}"
            );
    }

    /// <summary>No copy helps: the family goes on with what can be found again.</summary>
    private static void DoWithout(Database database)
    {
        foreach (var table in new[] { "families", "children" })
            database.Execute($"UPDATE {table} SET guid = {FamilyTraces.NewGuid} WHERE {IsNone}");
        database.Execute(
            "UPDATE OR IGNORE children SET family = (SELECT MIN(id) FROM families) WHERE family NOT IN (SELECT id FROM families)"
        );
        DropLost(database);
        database.Execute("INSERT OR IGNORE INTO players (child, name) SELECT id, 'Guest' FROM children");
    }

    /// <summary>Gives the tables in which something had no owner.</summary>
    private static HashSet<string> DropLost(Database database)
    {
        var rules = database.Rows(
            row => (Table: row.GetString(0), IsLost: row.GetString(1)),
            """
            SELECT t.name, f."from" || ' NOT IN (SELECT ' || COALESCE(f."to", 'rowid') || ' FROM main.' || f."table" || ')'
            FROM main.sqlite_schema t, pragma_foreign_key_list(t.name) f WHERE t.type = 'table'
            """
        );
        rules.Add(("purses", IsNoPurse));
        var tables = new HashSet<string>();
        while (
            rules.FindAll(rule => database.Execute($"DELETE FROM main.{rule.Table} WHERE {rule.IsLost}") > 0)
                is { Count: > 0 } found
        )
            tables.UnionWith(found.Select(rule => rule.Table));
        return tables;
    }
}
