namespace Zidaz.Services;

using Microsoft.Data.Sqlite;

/// <summary>One SQLite file with a write-ahead log. Calls use it one after another, each in a transaction of its own.</summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection mConnection;
    private readonly SemaphoreSlim mTurn = new(1, 1);

    public Database(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Files from a backup may be write-protected, which would hold for the files beside them, too.
        foreach (var part in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + part))
                Protect(path + part);
        mConnection = Connect(path);
        try
        {
            mConnection.Open();
            // FULL: what was answered is on disk, even if the machine dies. In the log one wrong bit hides all that follows, so it is kept short.
            // Of a child that was removed nothing stays in the file's free places.
            Execute(
                "PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20; PRAGMA foreign_keys=ON; PRAGMA secure_delete=ON;"
            );
            // A file that can only be read opens without a word.
            Execute("BEGIN IMMEDIATE; ROLLBACK;");
            IsSound = Value<string>("PRAGMA quick_check(1)") == "ok";
        }
        catch
        {
            mConnection.Dispose();
            throw;
        }
        Protect(path);
    }

    /// <summary>No page was damaged when it was opened.</summary>
    public bool IsSound { get; }

    /// <summary>Nothing was ever kept in it.</summary>
    public bool IsNew => Value<int>("SELECT COUNT(*) FROM sqlite_schema") == 0;

    /// <summary>Hears what had to be left out.</summary>
    public Action<string> Warn { private get; set; } = _ => { };

    /// <summary>Set with what a family would miss most: a copy holds it a minute later.</summary>
    public bool IsCopyDue { get; set; }

    /// <summary>Brings the tables of each owner into today's form: all steps that are new run, or none. The file is copied before.</summary>
    public void Update(params ReadOnlySpan<(string Owner, string[] Steps)> owners)
    {
        var isNew = IsNew;
        Execute("CREATE TABLE IF NOT EXISTS steps (owner TEXT PRIMARY KEY, done INTEGER NOT NULL) WITHOUT ROWID");
        var done = Rows(row => (row.GetString(0), row.GetInt32(1)), "SELECT owner, done FROM steps").ToDictionary();
        var due = owners.ToArray().Where(owner => owner.Steps.Length > done.GetValueOrDefault(owner.Owner)).ToArray();
        if (due.Length == 0)
            return;
        if (!isNew)
            KeepCopy();
        using var transaction = mConnection.BeginTransaction();
        // A count may be lost with a damaged page, or older than counting: then what a step has made is there already.
        foreach (var (owner, steps) in due)
        {
            foreach (var step in steps.Skip(done.GetValueOrDefault(owner)))
            {
                try
                {
                    Execute(step);
                }
                catch (SqliteException e)
                    when (!isNew
                        && (
                            e.Message.Contains("already exists", StringComparison.Ordinal)
                            || e.Message.Contains("duplicate column", StringComparison.Ordinal)
                        )
                    ) { }
            }
            Execute("INSERT OR REPLACE INTO steps VALUES (@0, @1)", owner, steps.Length);
        }
        transaction.Commit();
    }

    /// <summary>Runs one call's work: all of it counts, or nothing if it throws.</summary>
    public async Task<T> Run<T>(Func<T> work)
    {
        await mTurn.WaitAsync();
        try
        {
            using var transaction = mConnection.BeginTransaction();
            var result = work();
            transaction.Commit();
            return result;
        }
        finally
        {
            mTurn.Release();
        }
    }

    /// <summary>Backs up the database to a new file, between two calls. Throws after the timeout, or if a page has been corrupted.</summary>
    public void CopyTo(string path, TimeSpan timeout)
    {
        mTurn.Wait();
        try
        {
            using var limit = new CancellationTokenSource(timeout);
            using var end = limit.Token.Register(() => SQLitePCL.raw.sqlite3_interrupt(mConnection.Handle));
            if (Value<string>("PRAGMA quick_check(1)") is var finding and not "ok")
                throw new IOException(finding);
            Execute("VACUUM INTO @0", path);
        }
        finally
        {
            mTurn.Release();
        }
    }

    /// <summary>Values stand for @0, @1 … in the statement. Gives the number of changed rows.</summary>
    public int Execute(string sql, params ReadOnlySpan<object?> values)
    {
        using var command = Prepare(sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The first value of the first row; the default without one, or if a damaged disk has spoilt it.</summary>
    public T? Value<T>(string sql, params ReadOnlySpan<object?> values)
    {
        using var command = Prepare(sql, values);
        var value = command.ExecuteScalar();
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        try
        {
            return value is null or DBNull
                ? default
                : (T)Convert.ChangeType(value, type, System.Globalization.CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (IsSpoilt(e))
        {
            Warn($"Left out what can't be read ({e.GetType().Name}): {sql}");
            return default;
        }
    }

    /// <summary>A row is left out if a damaged disk has spoilt it so that it can't be read. There it stays.</summary>
    public List<T> Rows<T>(Func<SqliteDataReader, T> read, string sql, params ReadOnlySpan<object?> values)
    {
        using var command = Prepare(sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            try
            {
                rows.Add(read(reader));
            }
            catch (Exception e) when (IsSpoilt(e))
            {
                Warn($"Left out what can't be read ({e.GetType().Name}): {sql}");
            }
        }
        return rows;
    }

    /// <summary>The id of the row that was inserted last.</summary>
    public long LastId => Value<long>("SELECT last_insert_rowid()");

    public void Dispose()
    {
        mTurn.Wait();
        mConnection.Dispose();
        mTurn.Dispose();
    }

    internal static SqliteConnection Connect(string path) =>
        new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());

    /// <summary>Its owner may read and write it, and nobody else.</summary>
    internal static void Protect(string path)
    {
        if (OperatingSystem.IsWindows())
            File.SetAttributes(path, FileAttributes.Normal);
        else
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    /// <summary>The newest three stay.</summary>
    internal void KeepCopy()
    {
        var path = mConnection.DataSource;
        var copy = $"{path}.before-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        using (var target = Connect(copy))
            mConnection.BackupDatabase(target);
        Protect(copy);
        var copies = Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".before-*");
        foreach (var old in copies.Order(StringComparer.Ordinal).SkipLast(3))
            File.Delete(old);
    }

    private static bool IsSpoilt(Exception e) =>
        e
            is InvalidDataException
                or FormatException
                or OverflowException
                or InvalidCastException
                or InvalidOperationException
                or System.Text.Json.JsonException;

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        var command = mConnection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue("@" + i, values[i] ?? DBNull.Value);
        return command;
    }
}
