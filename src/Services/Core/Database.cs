namespace Zidaz.Services;

using Microsoft.Data.Sqlite;

/// <summary>SQLite database in one file, with a write-ahead log. Calls use it one at a time, each in its own transaction.</summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection mConnection;
    private readonly SemaphoreSlim mLock = new(1, 1);
    private readonly TimeProvider mClock;

    public Database(string path, TimeProvider? clock = null)
    {
        mClock = clock ?? TimeProvider.System;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // A file restored from a backup may be read-only, and so would the files be that SQLite creates beside it.
        foreach (var part in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + part))
                RestrictAccess(path + part);
        mConnection = Connect(path);
        try
        {
            mConnection.Open();
            // Before anything is written, since SQLite gives the files beside it the same permissions.
            RestrictAccess(path);
            // FULL: the data of an answered call is on disk, even after a power cut. A short log, since one wrong bit in it hides all that
            // follows. secure_delete overwrites what is deleted, so that nothing remains of a removed child.
            Execute(
                "PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20; PRAGMA foreign_keys=ON; PRAGMA secure_delete=ON;"
            );
            // SQLite opens a read-only file without an error. This write transaction throws one at once.
            Execute("BEGIN IMMEDIATE; ROLLBACK;");
            IsIntact = Value<string>("PRAGMA quick_check(1)") == "ok";
        }
        catch
        {
            mConnection.Dispose();
            throw;
        }
    }

    /// <summary>The current time (UTC) by the server's clock. Everything that is stored with a time takes it from here.</summary>
    public DateTime Now => mClock.GetUtcNow().UtcDateTime;

    /// <summary>True if the integrity check found no damage when the file was opened.</summary>
    public bool IsIntact { get; }

    /// <summary>True if the database has no tables yet.</summary>
    public bool IsNew => Value<int>("SELECT COUNT(*) FROM sqlite_schema") == 0;

    /// <summary>Receives warnings about corrupted rows and values that were skipped.</summary>
    public Action<string> Warn { private get; set; } = _ => { };

    /// <summary>Set to request a backup within a minute, after a change that a family would miss most.</summary>
    public bool IsBackupDue { get; set; }

    /// <summary>Schema migration: runs the steps that are new for each owner, all or none. The file is backed up first.</summary>
    public void Migrate(params ReadOnlySpan<(string Owner, string[] Steps)> owners)
    {
        var isNew = IsNew;
        Execute("CREATE TABLE IF NOT EXISTS steps (owner TEXT PRIMARY KEY, done INTEGER NOT NULL) WITHOUT ROWID");
        var done = Rows(row => (row.GetString(0), row.GetInt32(1)), "SELECT owner, done FROM steps").ToDictionary();
        var due = owners.ToArray().Where(owner => owner.Steps.Length > done.GetValueOrDefault(owner.Owner)).ToArray();
        if (due.Length == 0)
            return;
        if (!isNew)
            BackUp();
        using var transaction = mConnection.BeginTransaction();
        // The number of completed steps can be lost with a damaged page, and the oldest databases have none: a step may then be repeated,
        // and "already exists" is no error.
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
            Execute("INSERT OR REPLACE INTO steps (owner, done) VALUES (@0, @1)", owner, steps.Length);
        }
        transaction.Commit();
    }

    /// <summary>Runs a call's work in a transaction: commits it, or rolls it back if it throws.</summary>
    public async Task<T> RunInTransaction<T>(Func<T> work)
    {
        await mLock.WaitAsync();
        try
        {
            using var transaction = mConnection.BeginTransaction();
            var result = work();
            transaction.Commit();
            return result;
        }
        finally
        {
            mLock.Release();
        }
    }

    /// <summary>Backs up the database to a new file, between two calls. Throws after the timeout, or if a page has been corrupted.</summary>
    public void BackUpTo(string path, TimeSpan timeout)
    {
        mLock.Wait();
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
            mLock.Release();
        }
    }

    /// <summary>Executes a statement with values for @0, @1 … and returns the number of changed rows.</summary>
    public int Execute(string sql, params ReadOnlySpan<object?> values)
    {
        using var command = Prepare(sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>Returns the first value of the first row; the default if there is no row or the value is corrupted.</summary>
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
        catch (Exception e) when (IsCorruption(e))
        {
            Warn($"Left out what can't be read ({e.GetType().Name}): {sql}");
            return default;
        }
    }

    /// <summary>Reads all rows. Corrupted ones that can't be read are skipped, but stay in the database.</summary>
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
            catch (Exception e) when (IsCorruption(e))
            {
                Warn($"Left out what can't be read ({e.GetType().Name}): {sql}");
            }
        }
        return rows;
    }

    /// <summary>The id of the row that was inserted last.</summary>
    public long LastInsertId => Value<long>("SELECT last_insert_rowid()");

    public void Dispose()
    {
        mLock.Wait();
        mConnection.Dispose();
        mLock.Dispose();
    }

    internal static SqliteConnection Connect(string path) =>
        new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());

    /// <summary>
    /// Makes a file writable and, except on Windows, accessible to its owner only. Somebody else's file stays as it is: SQLite will tell
    /// whether this user may write to it.
    /// </summary>
    internal static void RestrictAccess(string path)
    {
        try
        {
            if (OperatingSystem.IsWindows())
                File.SetAttributes(path, FileAttributes.Normal);
            else
                File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        catch (UnauthorizedAccessException) { }
    }

    /// <summary>Copies the file as it was before the current transaction.</summary>
    /// <param name="suffix">What the copy's name has in addition.</param>
    internal void CopyTo(string suffix)
    {
        var copy = mConnection.DataSource + suffix;
        try
        {
            // Through another connection, since this one can't copy while it is writing.
            using var source = Connect(mConnection.DataSource);
            using var target = Connect(copy);
            source.Open();
            source.BackupDatabase(target);
            RestrictAccess(copy);
        }
        catch
        {
            // On a full disk, an empty file would remain that looks like a backup.
            File.Delete(copy);
            throw;
        }
    }

    /// <summary>Backs the file up before a migration or a repair. The newest three of these backups are kept.</summary>
    internal void BackUp()
    {
        var path = mConnection.DataSource;
        CopyTo($".before-{Now:yyyyMMdd-HHmmss}");
        var copies = Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".before-*");
        foreach (var old in copies.Order(StringComparer.Ordinal).SkipLast(3))
            File.Delete(old);
    }

    private static bool IsCorruption(Exception e) =>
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
            command.Parameters.AddWithValue(
                "@" + i,
                values[i] switch
                {
                    null => DBNull.Value,
                    DateTime time => time.ToString("O"),
                    var value => value,
                }
            );
        return command;
    }
}
