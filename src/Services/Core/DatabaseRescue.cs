namespace Zidaz.Services;

using System.Buffers.Binary;
using System.Globalization;
using Microsoft.Data.Sqlite;

/// <summary>
/// Keeps a family's database through damage: a copy of each day it was used on, and, when pages are lost, a new file of all rows
/// that can still be read, with those of the newest copy in the gaps. The damaged file makes room when the new one is complete, and
/// stays beside it.
/// </summary>
internal static class DatabaseRescue
{
    private const int ReadOnly = 8;
    private const int NoAccess = 10;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int CantOpen = 14;
    private const int NotADatabase = 26;
    private const int Copies = 3;
    private const string Half = ".part";
    private const string Complete = ".new";
    private const string Map = ".map";
    private const string Mapped = ".mapped";
    private const string DayFormat = "yyyyMMdd";

    // Where the head of a file tells how many pages it has.
    private const int PageCount = 28;

    /// <param name="onRescued">Hears that something may be missing.</param>
    public static Database Open(string path, TimeProvider clock, Action<string> log, Action onRescued)
    {
        // If the mark is there, an earlier start had finished the rescue, but ended before the file was in its place.
        if (!File.Exists(path + Complete))
        {
            Database? database = null;
            try
            {
                database = new Database(path);
            }
            catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
            {
                log($"{path} can't be read: {e.Message}");
            }
            // Cut power can leave a file without a single byte, which looks like a new one.
            var isEmptied = database is { IsSound: true, IsNew: true } && HasCopy(path);
            if (database is { IsSound: true } && !isEmptied)
            {
                FamilyKeys.Mend(database, CopiesOf(path, clock).Reverse(), log);
                KeepCopy(database, path, clock, log);
                return database;
            }
            database?.Dispose();
            log($"{path} is damaged; it is put together again");
            PutTogether(path, clock, log);
        }
        log($"The damaged file is kept as {TakePlace(path)}");
        onRescued();
        return new Database(path);
    }

    public static bool HasCopy(string path) => FindCopies(path).Length > 0;

    /// <summary>The latest one of which there is a copy.</summary>
    public static DateTime? FindLastDay(string path) =>
        DateTime.TryParseExact(
            FindCopies(path).Max(StringComparer.Ordinal)?[^DayFormat.Length..],
            DayFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var day
        )
            ? day
            : null;

    /// <summary>One for each day.</summary>
    /// <param name="renewsWithin">Time limit for replacing today's copy with a newer one; null keeps the one that exists.</param>
    public static void KeepCopy(
        Database database,
        string path,
        TimeProvider clock,
        Action<string> log,
        TimeSpan? renewsWithin = null
    )
    {
        var copy = CopyOf(path, clock);
        if (renewsWithin == null && (File.Exists(copy) || database.IsNew))
            return;
        try
        {
            File.Delete(copy + Half);
            database.CopyTo(copy + Half, renewsWithin ?? Timeout.InfiniteTimeSpan);
            Database.Protect(copy + Half);
            // A power cut may keep the new name and lose what is still on its way to the disk.
            using (var half = File.OpenWrite(copy + Half))
                half.Flush(flushToDisk: true);
            File.Move(copy + Half, copy, overwrite: true);
            foreach (var old in CopiesOf(path, clock).SkipLast(Copies).ToArray())
                File.Delete(old);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"No new copy of the database: {e.Message}");
            DropHalf(copy);
        }
    }

    // On Windows another program may hold it, such as a virus scanner: the next copy begins with another try.
    private static void DropHalf(string copy)
    {
        try
        {
            File.Delete(copy + Half);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Notes where each table begins: if the few pages that say so are lost, nothing else of the file can be read.</summary>
    public static void KeepMap(Database database, string path, Action<string> log)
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
            if (File.Exists(path + Map) && File.ReadAllText(path + Map) == map)
                return;
            File.WriteAllText(path + Map + Half, map);
            File.Move(path + Map + Half, path + Map, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log($"No map of the database: {e.Message}");
        }
    }

    private static string CopyOf(string path, TimeProvider clock) =>
        $"{path}.day-{clock.GetUtcNow().ToString(DayFormat, CultureInfo.InvariantCulture)}";

    /// <summary>The newest comes last. One from a day that is still to come was made when the clock was wrong: nobody knows how old it is.</summary>
    private static IEnumerable<string> CopiesOf(string path, TimeProvider clock) =>
        FindCopies(path)
            .OrderBy(copy => string.CompareOrdinal(copy, CopyOf(path, clock)) <= 0)
            .ThenBy(copy => copy, StringComparer.Ordinal);

    private static string[] FindCopies(string path) =>
        Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".day-????????");

    /// <summary>Makes the whole new file, or none if there is no room for it.</summary>
    private static void PutTogether(string path, TimeProvider clock, Action<string> log)
    {
        File.Delete(path + Half);
        try
        {
            FillUp(path);
            using (var to = Database.Connect(path + Half))
            {
                to.Open();
                // Rows may refer to rows that come from a later source.
                Run(to, "PRAGMA journal_mode=MEMORY; PRAGMA foreign_keys=OFF");
                var whole = new HashSet<string>();
                // Rows that can still be read from the damaged file are newer than any copy.
                var source = path;
                if (!Salvage(source, to, whole, log) && Remap(path))
                {
                    source = path + Mapped;
                    Salvage(source, to, whole, log);
                }
                var lost = FamilyTraces.All.Where(trace => !whole.Contains(trace.Table)).ToArray();
                foreach (var copy in CopiesOf(path, clock).Reverse())
                    Salvage(copy, to, whole, log);
                Try(to, "ATTACH @0 AS old", source);
                foreach (var trace in lost)
                    Try(to, trace.Sql);
                DropOrphans(to);
            }
            Database.Protect(path + Half);
            File.Move(path + Half, path + Complete);
        }
        catch
        {
            File.Delete(path + Half);
            throw;
        }
        finally
        {
            File.Delete(path + Mapped);
        }
    }

    // SQLite reads no file that was cut short, unless there are empty pages in place of the lost ones.
    private static void FillUp(string path)
    {
        const int PageSize = 16;
        const int MostLost = 20;
        using var file = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
        var head = new byte[PageCount + 4];
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length)
            return;
        var length =
            (long)BinaryPrimitives.ReadUInt16BigEndian(head.AsSpan(PageSize))
            * BinaryPrimitives.ReadUInt32BigEndian(head.AsSpan(PageCount));
        if (length > file.Length && length < file.Length * MostLost)
            file.SetLength(length);
    }

    /// <summary>Makes a copy with a first page of its own, where each table begins as the map says. False without a map that fits.</summary>
    private static bool Remap(string path)
    {
        var copy = path + Mapped;
        File.Delete(copy);
        if (!File.Exists(path + Map))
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
            to.Position = PageCount;
            to.Write(count);
        }
        try
        {
            using (var tables = Database.Connect(copy))
            {
                tables.Open();
                Run(tables, "PRAGMA writable_schema = ON;" + File.ReadAllText(path + Map));
            }
            using var database = Database.Connect(copy);
            database.Open();
            // Only the pages that the map stands for may be left over: another file's map would mix up the tables.
            return Read(database, "PRAGMA integrity_check")
                .SelectMany(row => ((string)row[0]).Split('\n'))
                .All(line =>
                    line == "ok" || line.StartsWith('*') || line.EndsWith("never used", StringComparison.Ordinal)
                );
        }
        catch (SqliteException e) when (!IsOfThisMachine(e))
        {
            return false;
        }
    }

    /// <summary>Gives the name that the damaged file has now. Whoever goes on with it after an interruption comes to the same.</summary>
    private static string TakePlace(string path)
    {
        var aside =
            $"{path}.damaged-{File.GetLastWriteTimeUtc(path + Complete).ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        foreach (var part in new[] { "", "-wal", "-shm", Map })
            if (File.Exists(path + part))
                File.Move(path + part, aside + part, overwrite: true);
        File.Move(path + Complete, path);
        return aside;
    }

    // The first source that still knows its tables makes them; each row is taken from the first that has it. False if it tells nothing.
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
            // Tables that could be read whole take nothing from copies: rows missing there were deleted.
            var read = shapes
                .Where(shape => shape.Kind == "table" && !whole.Contains(shape.Name) && CopyRows(from, to, shape.Name))
                .Select(shape => shape.Name)
                .ToArray();
            transaction.Commit();
            whole.UnionWith(read);
            return true;
        }
        catch (SqliteException e) when (!IsOfThisMachine(e))
        {
            log($"Nothing more to be had from {source}: {e.Message}");
            return false;
        }
    }

    // No room or no rights: that can be mended, and then the rescue succeeds.
    private static bool IsOfThisMachine(SqliteException e) =>
        e.SqliteErrorCode is ReadOnly or NoAccess or Full or CantOpen;

    private static void Try(SqliteConnection connection, string sql, params ReadOnlySpan<object> values)
    {
        try
        {
            Run(connection, sql, values);
        }
        catch (SqliteException e) when (!IsOfThisMachine(e)) { }
    }

    // Whose owner is lost for good would turn up with the next one that gets its number.
    private static void DropOrphans(SqliteConnection database)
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

    // From both ends: a lost page in the middle hides neither what stands before it nor what stands behind. True if no row is lost.
    private static bool CopyRows(SqliteConnection from, SqliteConnection to, string table)
    {
        // In the order in which they lie there: no index is needed, which may be lost, too.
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
        // A copy from before an update may lack a column that its table has now, or have a table that is gone.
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
                    // What is refused has a spoilt value, unless it is there already: a copy has the row.
                    isWhole &= insert.ExecuteNonQuery() > 0 || !isFirst;
                }
                return isWhole;
            }
            catch (SqliteException e) when (!IsOfThisMachine(e)) { }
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
