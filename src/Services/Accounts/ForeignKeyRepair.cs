namespace Zidaz.Services;

using Microsoft.Data.Sqlite;

/// <summary>
/// Repairs corrupted primary and foreign keys, taking them from the newest backup. Every page of the file may be readable, yet one damaged
/// id is enough to separate a child from its family or its data.
/// </summary>
internal static class ForeignKeyRepair
{
    private const string Guids = "(SELECT guid FROM families UNION ALL SELECT guid FROM children)";
    private const string IsInvalidGuid =
        "(guid NOT GLOB '????????-????-????-????-????????????' OR guid GLOB '*[^0-9a-f-]*')";

    // The game reads balances as 32-bit integers: with a larger one, the child would never see a coin again.
    private const string IsInvalidBalance =
        $"(owner NOT IN {Guids} OR typeof(coins) <> 'text' AND coins > 2147483647 OR typeof(gems) <> 'text' AND gems > 2147483647)";
    private const string DamageQuery =
        $"SELECT EXISTS (SELECT 1 FROM pragma_foreign_key_check) OR EXISTS (SELECT 1 FROM {Guids} WHERE {IsInvalidGuid}) OR EXISTS (SELECT 1 FROM purses WHERE {IsInvalidBalance})";

    /// <summary>Repairs the keys if any are damaged. A copy of the file is saved first.</summary>
    /// <param name="copies">Backups of the database, newest first.</param>
    public static void Repair(Database database, IEnumerable<string> copies, Action<string> log)
    {
        // A database with the oldest schema has no purses yet.
        if (database.Value<int>("SELECT COUNT(*) FROM sqlite_schema WHERE name = 'purses'") == 0)
            return;
        if (!database.Value<bool>(DamageQuery))
            return;
        log("Ids in the database are damaged; they are restored from a copy");
        database.BackUp();
        database.Execute("PRAGMA foreign_keys=OFF");
        if (!copies.Any(copy => RestoreFrom(copy, database, log)))
            RepairWithoutBackup(database);
        database.Execute("PRAGMA foreign_keys=ON");
    }

    private static bool RestoreFrom(string copy, Database database, Action<string> log)
    {
        try
        {
            database.Execute("ATTACH @0 AS old", copy);
            return RestoreFromAttached(database);
        }
        catch (SqliteException e)
        {
            log($"No ids can be read from {copy}: {e.Message}");
            return false;
        }
    }

    /// <summary>Takes the keys from the attached backup. Rolls back unless that repairs all of them.</summary>
    private static bool RestoreFromAttached(Database database)
    {
        var isRepaired = false;
        database.Execute("BEGIN");
        try
        {
            // These rows hardly ever change, so the backup's replace them. Other tables get rows back only if orphans had to be deleted.
            foreach (var (table, family) in new[] { ("families", "id"), ("children", "family") })
                CopyRows(database, "REPLACE", table, $" WHERE {family} IN (SELECT family FROM main.accounts)");
            foreach (var table in DeleteOrphans(database))
                CopyRows(database, "IGNORE", table, "");
            return isRepaired = !database.Value<bool>(DamageQuery);
        }
        finally
        {
            database.Execute((isRepaired ? "COMMIT" : "ROLLBACK") + "; DETACH old");
        }
    }

    /// <summary>Copies the columns that both schemas have. A backup from before an update may lack some, or the whole table.</summary>
    private static void CopyRows(Database database, string orElse, string table, string which)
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

    /// <summary>Fallback without a usable backup: replaces damaged GUIDs, and moves lost children to the first family.</summary>
    private static void RepairWithoutBackup(Database database)
    {
        foreach (var table in new[] { "families", "children" })
            database.Execute($"UPDATE {table} SET guid = {LostFamilyRecovery.NewGuid} WHERE {IsInvalidGuid}");
        database.Execute(
            "UPDATE OR IGNORE children SET family = (SELECT MIN(id) FROM families) WHERE family NOT IN (SELECT id FROM families)"
        );
        DeleteOrphans(database);
        database.Execute("INSERT OR IGNORE INTO players (child, name) SELECT id, 'Guest' FROM children");
    }

    /// <summary>Deletes orphaned rows, and returns the tables that had some.</summary>
    private static HashSet<string> DeleteOrphans(Database database)
    {
        var rules = database.Rows(
            row => (Table: row.GetString(0), IsLost: row.GetString(1)),
            """
            SELECT t.name, f."from" || ' NOT IN (SELECT ' || COALESCE(f."to", 'rowid') || ' FROM main.' || f."table" || ')'
            FROM main.sqlite_schema t, pragma_foreign_key_list(t.name) f WHERE t.type = 'table'
            """
        );
        rules.Add(("purses", IsInvalidBalance));
        var tables = new HashSet<string>();
        while (
            rules.FindAll(rule => database.Execute($"DELETE FROM main.{rule.Table} WHERE {rule.IsLost}") > 0)
                is { Count: > 0 } found
        )
            tables.UnionWith(found.Select(rule => rule.Table));
        return tables;
    }
}
