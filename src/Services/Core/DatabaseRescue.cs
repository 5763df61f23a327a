namespace Zidaz.Services;

using System.Globalization;
using Microsoft.Data.Sqlite;

/// <summary>
/// Keeps a family's database through damage: a copy of each day it was used on, and, when pages are lost, a new file of all rows
/// that can still be read, with those of the newest copy in the gaps. The damaged file stays beside it.
/// </summary>
internal static class DatabaseRescue
{
    private const int Corrupt = 11, NotADatabase = 26, Copies = 3;

    /// <param name="onRescued">Hears that something may be missing.</param>
    public static Database Open(string path, Action<string> log, Action onRescued)
    {
        Database? database = null;
        try { database = new Database(path); }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase) { log($"{path} can't be read: {e.Message}"); }
        // Cut power can leave a file without a single byte, which looks like a new one.
        var isEmptied = database is { IsSound: true, IsNew: true } && CopiesOf(path).Any();
        if (database is { IsSound: true } && !isEmptied)
        {
            CopyOfTheDay(database, path, log);
            return database;
        }
        database?.Dispose();
        var damaged = SetAside(path);
        log($"{path} is damaged; it is put together again, and kept as {damaged}");
        // What the damaged file still tells is newer than any copy.
        string[] sources = [damaged, .. CopiesOf(path).Reverse()];
        var isMade = false;
        foreach (var source in sources) isMade = Salvage(source, path, hasTables: isMade, log) || isMade;
        database = new Database(path);
        DropOrphans(database);
        onRescued();
        return database;
    }

    private static IEnumerable<string> CopiesOf(string path) =>
        Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".day-*").Order(StringComparer.Ordinal);

    private static void CopyOfTheDay(Database database, string path, Action<string> log)
    {
        var copy = $"{path}.day-{DateTime.UtcNow.ToString("yyyyMMdd", CultureInfo.InvariantCulture)}";
        if (File.Exists(copy) || database.IsNew) return;
        try
        {
            database.Execute("VACUUM INTO @0", copy + ".part");
            Database.Protect(copy + ".part");
            File.Move(copy + ".part", copy);
            foreach (var old in CopiesOf(path).SkipLast(Copies).ToArray()) File.Delete(old);
        }
        catch (Exception e) when (e is SqliteException or IOException)
        {
            log($"No copy of the database today: {e.Message}");
            File.Delete(copy + ".part");
        }
    }

    private static string SetAside(string path)
    {
        var aside = $"{path}.damaged-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        foreach (var part in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + part)) File.Move(path + part, aside + part, overwrite: true);
        return aside;
    }

    // The first source that still knows its tables makes them; each row is taken from the first that has it.
    private static bool Salvage(string source, string path, bool hasTables, Action<string> log)
    {
        try
        {
            using var from = Database.Connect(source);
            using var to = Database.Connect(path);
            from.Open();
            to.Open();
            var shapes = Read(from, "SELECT type, name, sql FROM sqlite_schema WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%' ORDER BY type = 'trigger', type = 'index', rowid")
                .Select(row => (Kind: (string)row[0], Name: (string)row[1], Sql: (string)row[2])).ToList();
            if (shapes.Count == 0) return false;
            // What a row belongs to may come from the next source.
            Run(to, "PRAGMA foreign_keys=OFF");
            using var transaction = to.BeginTransaction();
            if (!hasTables)
                foreach (var shape in shapes.Where(shape => shape.Kind != "trigger")) Run(to, shape.Sql);
            foreach (var shape in shapes.Where(shape => shape.Kind == "table")) CopyRows(from, to, shape.Name);
            if (!hasTables)
                foreach (var shape in shapes.Where(shape => shape.Kind == "trigger")) Run(to, shape.Sql);
            transaction.Commit();
            return true;
        }
        catch (SqliteException e)
        {
            log($"Nothing to be had from {source}: {e.Message}");
            return false;
        }
    }

    // Whose owner is lost for good would turn up with the next one that gets its number.
    private static void DropOrphans(Database database)
    {
        var links = database.Rows(row => (Table: row.GetString(0), Column: row.GetString(1), Owner: row.GetString(2), Key: row.IsDBNull(3) ? "rowid" : row.GetString(3)),
            "SELECT t.name, f.\"from\", f.\"table\", f.\"to\" FROM sqlite_schema t, pragma_foreign_key_list(t.name) f WHERE t.type = 'table'");
        while (links.Sum(link => database.Execute($"DELETE FROM \"{link.Table}\" WHERE \"{link.Column}\" NOT IN (SELECT \"{link.Key}\" FROM \"{link.Owner}\")")) > 0) { }
    }

    // From both ends: a lost page in the middle hides neither what stands before it nor what stands behind.
    private static void CopyRows(SqliteConnection from, SqliteConnection to, string table)
    {
        var key = string.Join(", ", Read(from, $"SELECT name FROM pragma_table_info('{table}') WHERE pk > 0 ORDER BY pk").Select(row => $"\"{row[0]}\""));
        if (key.Length == 0) key = "rowid";
        foreach (var order in new[] { "", " DESC" })
        {
            using var command = from.CreateCommand();
            command.CommandText = $"SELECT * FROM \"{table}\" ORDER BY {key.Replace(",", order + ",", StringComparison.Ordinal)}{order}";
            try
            {
                using var reader = command.ExecuteReader();
                using var insert = to.CreateCommand();
                insert.CommandText = $"INSERT OR IGNORE INTO \"{table}\" VALUES ({string.Join(", ", Enumerable.Range(0, reader.FieldCount).Select(i => "@" + i))})";
                while (reader.Read())
                {
                    insert.Parameters.Clear();
                    for (var i = 0; i < reader.FieldCount; i++) insert.Parameters.AddWithValue("@" + i, reader.GetValue(i));
                    insert.ExecuteNonQuery();
                }
                return;
            }
            catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase) { }
        }
    }

    private static List<object[]> Read(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        using var reader = command.ExecuteReader();
        var rows = new List<object[]>();
        while (reader.Read())
        {
            var row = new object[reader.FieldCount];
            reader.GetValues(row);
            rows.Add(row);
        }
        return rows;
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
