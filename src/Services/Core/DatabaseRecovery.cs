namespace Zidaz.Services;

using System.Buffers.Binary;
using System.Globalization;
using Microsoft.Data.Sqlite;

/// <summary>
/// Backup and recovery of a family's database. Keeps daily backups. If pages are corrupted, a new file is built from all rows that can
/// still be read, with gaps filled from the newest backup. It replaces the damaged file only when it is complete; the damaged one is kept
/// beside it.
/// </summary>
internal static class DatabaseRecovery
{
    private const int ReadOnly = 8;
    private const int NoAccess = 10;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int CantOpen = 14;
    private const int NotADatabase = 26;
    private const int MaxBackups = 3;

    // Suffix of a file that is still being written.
    private const string PartialSuffix = ".part";

    // Suffix of a recovered file that hasn't replaced the damaged one yet.
    private const string RecoveredSuffix = ".new";

    // Suffix of the saved schema, with the first page of each table.
    private const string SchemaMapSuffix = ".map";

    // Suffix of a temporary copy whose schema was restored from the map.
    private const string RemappedSuffix = ".mapped";

    private const string DayFormat = "yyyyMMdd";

    // Offset of the page count in the file header, in bytes.
    private const int PageCountOffset = 28;

    /// <summary>Opens the database, after recovering it if it is damaged.</summary>
    /// <param name="onRecovered">Called after a recovery: with true if something may be missing, with false if everything is.</param>
    public static Database Open(string path, TimeProvider clock, Action<string> log, Action<bool> onRecovered)
    {
        // A complete new file means that an earlier recovery was interrupted just before it replaced the damaged one.
        if (!File.Exists(path + RecoveredSuffix))
        {
            Database? database = null;
            try
            {
                database = new Database(path, clock);
            }
            catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
            {
                log($"{path} can't be read: {e.Message}");
            }
            // A power cut can leave an empty file, which looks like a new database. An existing backup tells them apart.
            var isEmptied = database is { IsIntact: true, IsNew: true } && HasBackup(path);
            if (database is { IsIntact: true } && !isEmptied)
            {
                ForeignKeyRepair.Repair(database, BackupsByAge(path, clock).Reverse(), log);
                BackUp(database, path, clock, log);
                if (File.Exists(TodaysBackup(path, clock)))
                    RemovalBackup.DeleteExpired(path, clock, log);
                return database;
            }
            database?.Dispose();
            log($"{path} is damaged and will be rebuilt");
            Rebuild(path, clock, log);
        }
        log($"The damaged file is kept as {ReplaceDamagedFile(path)}");
        using (var recovered = Database.Connect(path))
        {
            recovered.Open();
            onRecovered(HasFamily(recovered));
        }
        return new Database(path, clock);
    }

    public static bool HasBackup(string path) => FindBackups(path).Length > 0;

    /// <summary>Date of the newest daily backup; null if there is none.</summary>
    public static DateTime? FindLastBackupDate(string path) =>
        DateTime.TryParseExact(
            FindBackups(path).Max(StringComparer.Ordinal)?[^DayFormat.Length..],
            DayFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var day
        )
            ? day
            : null;

    /// <summary>Makes today's backup.</summary>
    /// <param name="renewsWithin">Time limit for replacing today's copy with a newer one; null keeps the one that exists.</param>
    public static void BackUp(
        Database database,
        string path,
        TimeProvider clock,
        Action<string> log,
        TimeSpan? renewsWithin = null
    )
    {
        var copy = TodaysBackup(path, clock);
        if (renewsWithin == null && (File.Exists(copy) || database.IsNew))
            return;
        try
        {
            File.Delete(copy + PartialSuffix);
            database.BackUpTo(copy + PartialSuffix, renewsWithin ?? Timeout.InfiniteTimeSpan);
            Database.RestrictAccess(copy + PartialSuffix);
            // Flushed before it is renamed: a power cut could otherwise keep the new name but lose the content.
            using (var half = File.OpenWrite(copy + PartialSuffix))
                half.Flush(flushToDisk: true);
            File.Move(copy + PartialSuffix, copy, overwrite: true);
            foreach (var old in BackupsByAge(path, clock).SkipLast(MaxBackups).ToArray())
                File.Delete(old);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"The database can't be backed up: {e.Message}");
            DeletePartialFile(copy);
        }
    }

    // On Windows another program, such as a virus scanner, may hold the file open. The next backup deletes it first.
    private static void DeletePartialFile(string copy)
    {
        try
        {
            File.Delete(copy + PartialSuffix);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Saves a copy of the schema with each table's first page: without a schema, no data in the file can be found.</summary>
    public static void SaveSchemaMap(Database database, string path, Action<string> log)
    {
        var map = string.Join(
            '\n',
            database.Rows(
                row => row.GetString(0),
                "SELECT 'INSERT INTO sqlite_schema VALUES (' || quote(type) || ', ' || quote(name) || ', ' || quote(tbl_name) || ', ' || rootpage || ', ' || quote(sql) || ');' FROM sqlite_schema"
            )
        );
        try
        {
            if (File.Exists(path + SchemaMapSuffix) && File.ReadAllText(path + SchemaMapSuffix) == map)
                return;
            File.WriteAllText(path + SchemaMapSuffix + PartialSuffix, map);
            File.Move(path + SchemaMapSuffix + PartialSuffix, path + SchemaMapSuffix, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log($"The map of the database can't be saved: {e.Message}");
        }
    }

    private static string TodaysBackup(string path, TimeProvider clock) =>
        $"{path}.day-{clock.GetUtcNow().ToString(DayFormat, CultureInfo.InvariantCulture)}";

    /// <summary>Daily backups, oldest first. One from the future (the clock was wrong) is of unknown age, and counts as oldest.</summary>
    private static IEnumerable<string> BackupsByAge(string path, TimeProvider clock) =>
        FindBackups(path)
            .OrderBy(copy => string.CompareOrdinal(copy, TodaysBackup(path, clock)) <= 0)
            .ThenBy(copy => copy, StringComparer.Ordinal);

    private static string[] FindBackups(string path) =>
        Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".day-????????");

    /// <summary>Builds the complete recovered file, or leaves none if that fails.</summary>
    private static void Rebuild(string path, TimeProvider clock, Action<string> log)
    {
        File.Delete(path + PartialSuffix);
        try
        {
            PadTruncatedFile(path);
            using (var to = Database.Connect(path + PartialSuffix))
            {
                to.Open();
                // Foreign keys are off, since rows may refer to rows that come from a later source.
                Run(to, "PRAGMA journal_mode=MEMORY; PRAGMA foreign_keys=OFF");
                var whole = new HashSet<string>();
                // Rows that can still be read from the damaged file are newer than any copy.
                var source = path;
                if (!Salvage(source, to, whole, log) && RestoreSchema(path))
                {
                    source = path + RemappedSuffix;
                    Salvage(source, to, whole, log);
                }
                var lost = LostFamilyRecovery.Statements.Where(trace => !whole.Contains(trace.Table)).ToArray();
                foreach (var copy in BackupsByAge(path, clock).Reverse())
                    Salvage(copy, to, whole, log);
                // The last resort brings a removed child back, but its brothers and sisters, too.
                if (!HasFamily(to))
                    foreach (var copy in RemovalBackup.NewestFirst(path))
                        Salvage(copy, to, whole, log);
                TryRun(to, "ATTACH @0 AS old", source);
                foreach (var trace in lost)
                    TryRun(to, trace.Sql);
                DeleteOrphans(to);
            }
            Database.RestrictAccess(path + PartialSuffix);
            File.Move(path + PartialSuffix, path + RecoveredSuffix);
        }
        catch
        {
            File.Delete(path + PartialSuffix);
            throw;
        }
        finally
        {
            File.Delete(path + RemappedSuffix);
        }
    }

    // Pads a truncated file with empty pages, since SQLite refuses to read it otherwise.
    private static void PadTruncatedFile(string path)
    {
        const int PageSize = 16;
        const int MaxLost = 20;
        using var file = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
        var head = new byte[PageCountOffset + 4];
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length)
            return;
        var length =
            (long)BinaryPrimitives.ReadUInt16BigEndian(head.AsSpan(PageSize))
            * BinaryPrimitives.ReadUInt32BigEndian(head.AsSpan(PageCountOffset));
        if (length > file.Length && length < file.Length * MaxLost)
            file.SetLength(length);
    }

    /// <summary>Copies the file and restores its schema from the saved map. Returns false without a map that fits.</summary>
    private static bool RestoreSchema(string path)
    {
        var copy = path + RemappedSuffix;
        File.Delete(copy);
        if (!File.Exists(path + SchemaMapSuffix))
            return false;
        using (var head = Database.Connect(copy))
        {
            head.Open();
            Run(head, "PRAGMA user_version = 1");
        }
        using (var to = File.OpenWrite(copy))
        using (var from = File.OpenRead(path))
        {
            var pageSize = to.Length;
            from.Position = to.Position = pageSize;
            from.CopyTo(to);
            var count = new byte[4];
            BinaryPrimitives.WriteUInt32BigEndian(count, (uint)(to.Length / pageSize));
            to.Position = PageCountOffset;
            to.Write(count);
        }
        try
        {
            using (var tables = Database.Connect(copy))
            {
                tables.Open();
                Run(tables, "PRAGMA writable_schema = ON;" + File.ReadAllText(path + SchemaMapSuffix));
            }
            using var database = Database.Connect(copy);
            database.Open();
            // With the right map, the check reports unused pages at most. Another file's map would mix up the tables.
            return Read(database, "PRAGMA integrity_check")
                .SelectMany(row => ((string)row[0]).Split('\n'))
                .All(line =>
                    line == "ok" || line.StartsWith('*') || line.EndsWith("never used", StringComparison.Ordinal)
                );
        }
        catch (SqliteException e) when (!IsEnvironmentError(e))
        {
            return false;
        }
    }

    /// <summary>Replaces the damaged file with the recovered one, and returns the damaged one's new name. Idempotent.</summary>
    private static string ReplaceDamagedFile(string path)
    {
        var aside =
            $"{path}.damaged-{File.GetLastWriteTimeUtc(path + RecoveredSuffix).ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        foreach (var part in new[] { "", "-wal", "-shm", SchemaMapSuffix })
            if (File.Exists(path + part))
                File.Move(path + part, aside + part, overwrite: true);
        File.Move(path + RecoveredSuffix, path);
        return aside;
    }

    // Copies what can be read from one source. The first with a schema creates the tables, and each row comes from the first that has it.
    // Returns false if the source can't be read at all.
    private static bool Salvage(string source, SqliteConnection to, HashSet<string> whole, Action<string> log)
    {
        try
        {
            using var from = Database.Connect(source);
            from.Open();
            var shapes = Read(
                    from,
                    "SELECT type, name, sql FROM sqlite_schema WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%' ORDER BY type = 'trigger', type = 'index', rowid"
                )
                .Select(row => (Kind: (string)row[0], Name: (string)row[1], Sql: (string)row[2]))
                .ToList();
            var hasTables = Read(to, "SELECT 1 FROM sqlite_schema LIMIT 1").Count > 0;
            using var transaction = to.BeginTransaction();
            if (!hasTables)
                foreach (var shape in shapes)
                    Run(to, shape.Sql);
            // Tables that were read in full take nothing from backups: rows missing there were deleted.
            var read = shapes
                .Where(shape => shape.Kind == "table" && !whole.Contains(shape.Name) && CopyRows(from, to, shape.Name))
                .Select(shape => shape.Name)
                .ToArray();
            transaction.Commit();
            whole.UnionWith(read);
            return true;
        }
        catch (SqliteException e) when (!IsEnvironmentError(e))
        {
            log($"{source} can't be read any further: {e.Message}");
            return false;
        }
    }

    // True for a full disk, missing permissions and the like: once that is fixed, recovery will succeed.
    private static bool IsEnvironmentError(SqliteException e) =>
        e.SqliteErrorCode is ReadOnly or NoAccess or Full or CantOpen;

    private static bool HasFamily(SqliteConnection database) =>
        Read(database, "SELECT 1 FROM sqlite_schema WHERE name = 'families'").Count > 0
        && Read(database, "SELECT 1 FROM families LIMIT 1").Count > 0;

    private static void TryRun(SqliteConnection connection, string sql, params ReadOnlySpan<object> values)
    {
        try
        {
            Run(connection, sql, values);
        }
        catch (SqliteException e) when (!IsEnvironmentError(e)) { }
    }

    // Deletes rows whose owner is lost for good. They would otherwise belong to the next child or family with the same id.
    private static void DeleteOrphans(SqliteConnection database)
    {
        var links = Read(
            database,
            "SELECT t.name, f.\"from\", f.\"table\", COALESCE(f.\"to\", 'rowid') FROM sqlite_schema t, pragma_foreign_key_list(t.name) f WHERE t.type = 'table'"
        );
        while (
            links.Sum(link =>
                Run(
                    database,
                    $"DELETE FROM \"{link[0]}\" WHERE \"{link[1]}\" NOT IN (SELECT \"{link[3]}\" FROM \"{link[2]}\")"
                )
            ) > 0
        ) { }
    }

    // Reads from both ends, so that a lost page hides neither the rows before it nor those after it. Returns true if no row is lost.
    private static bool CopyRows(SqliteConnection from, SqliteConnection to, string table)
    {
        // In storage order, which needs no index: that may be lost, too.
        var key = string.Join(
            ", ",
            Read(
                    from,
                    $"SELECT i.name FROM pragma_table_info('{table}') i, pragma_table_list('{table}') t WHERE i.pk > 0 AND t.wr ORDER BY i.pk"
                )
                .Select(row => $"\"{row[0]}\"")
        );
        if (key.Length == 0)
            key = "rowid";
        // A backup from before an update may lack a column, or have a table that no longer exists.
        var known = ColumnsOf(to, table);
        var columns = string.Join(", ", ColumnsOf(from, table).Where(known.Contains));
        if (columns.Length == 0)
            return false;
        var isFirst = Read(to, $"SELECT 1 FROM \"{table}\" LIMIT 1").Count == 0;
        foreach (var order in new[] { "", " DESC" })
        {
            using var command = from.CreateCommand();
            command.CommandText =
                $"SELECT {columns} FROM \"{table}\" ORDER BY {key.Replace(",", order + ",", StringComparison.Ordinal)}{order}";
            try
            {
                using var reader = command.ExecuteReader();
                using var insert = to.CreateCommand();
                var isWhole = order.Length == 0;
                insert.CommandText =
                    $"INSERT OR IGNORE INTO \"{table}\" ({columns}) VALUES ({string.Join(", ", Enumerable.Range(0, reader.FieldCount).Select(i => "@" + i))})";
                while (reader.Read())
                {
                    insert.Parameters.Clear();
                    for (var i = 0; i < reader.FieldCount; i++)
                        insert.Parameters.AddWithValue("@" + i, reader.GetValue(i));
                    // A row that can't be inserted into an empty table has a corrupted value: a backup may have it intact.
                    isWhole &= insert.ExecuteNonQuery() > 0 || !isFirst;
                }
                return isWhole;
            }
            catch (SqliteException e) when (!IsEnvironmentError(e)) { }
        }
        return false;
    }

    private static List<string> ColumnsOf(SqliteConnection database, string table) =>
        Read(database, $"SELECT name FROM pragma_table_info('{table}')").ConvertAll(row => $"\"{row[0]}\"");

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

    private static int Run(SqliteConnection connection, string sql, params ReadOnlySpan<object> values)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue("@" + i, values[i]);
        return command.ExecuteNonQuery();
    }
}
