/*
 * Manages a tree of containers: loading, saving, adding, removing and finding them by path. A
 * child is an entry of its parent under Key.Get of its name, and refers back through PARENT_KEY.
 * Loading clears the tree, lets DataIO fill it and ends with Resolve, which binds names to the
 * root's columns and sets mUseStringTable for later lookups. A null container or parent stands for
 * the root. Failures are kept in mLastStatus, and IsLocked guards the methods here that add or
 * delete containers.
 */
namespace DEZidaz.Content.Util;

/// <summary>Root of a tree of containers, which can be saved as a binary resource.</summary>
public partial class Data : Container, IData
{
    public const string CONTAINER_DELIMITER = ":";
    public static readonly uint SCHEMA_KEY = Key.Get("__schema");
    public static readonly uint STRINGS_KEY = Key.Get("__strings");

    private bool mReadOnly;
    private bool mUseStringTable;
    private Status mLastStatus;

    public Data() { }

    /// <summary>Doesn't copy the tree: the new one is empty.</summary>
    public Data(Data inData) => Log.Info("ERROR: Copy constructor not implemented!!");

    /// <summary>
    /// A constructor can't return the status of the load, so callers find it in pLastStatus.
    /// </summary>
    public Data(byte[] inBytes, bool inReadOnly) => ReadFromResource(inBytes, inReadOnly);

    public virtual Status pLastStatus => mLastStatus;

    public override void Clear()
    {
        base.Clear();
        mUseStringTable = false;
        // Clearing also lifts the read-only lock, and resetting pResolved lets Resolve run again.
        mReadOnly = false;
        pResolved = false;
        mLastStatus = Status.NO_ERROR;
    }

    public virtual Status ReadFromResource(byte[] inBytes, bool inReadOnly)
    {
        Clear();
        mLastStatus = DataIO.DataResAssign(inBytes, this);
        // Must come after Clear, which resets the flag. It is set even if loading failed.
        mReadOnly = inReadOnly;
        return mLastStatus;
    }

    public virtual Status WriteToResource(out byte[] outBytes)
    {
        outBytes = DataIO.DictResCreate(this, Endian.Get(Endian.BIG)!);
        // An empty array is taken as failure.
        return mLastStatus = outBytes.Length > 0 ? Status.NO_ERROR : Status.ERROR_UNKNOWN;
    }

    /// <summary>Assigns names to the fields of the root's table.</summary>
    public Status Resolve()
    {
        mLastStatus = Status.NO_ERROR;
        // Names are assigned once; later calls do nothing until Clear.
        if (pResolved)
            return mLastStatus;
        if (pTable is { } table)
        {
            // Returning here leaves pResolved false, so Use keeps logging the container as
            // unresolved.
            if (this[SCHEMA_KEY] is not Dict schema)
            {
                Log.Info($"ERROR: Data {pName} has no schema!!");
                return mLastStatus = Status.ERROR_NOT_FOUND;
            }
            var strings = this[STRINGS_KEY] as Dict;
            // The presence of strings decides whether columns are looked up by name or by numeric
            // key.
            mUseStringTable = strings != null;
            // With schema entry K = 2 and strings entry K = "speed", column 2 is labelled "speed";
            // without strings it is labelled K. Values other than int are passed over.
            foreach (var field in schema)
                if (field.Value is int index)
                    table.SetFieldUserData(index, strings == null ? field.Key : strings[field.Key]);
        }
        pResolved = true;
        return mLastStatus;
    }

    public virtual Container? AddContainer(Container? inParent, string inName)
    {
        if (IsLocked())
            return null;
        var container = new Container();
        InitContainer(inParent ?? this, container, inName);
        (inParent ?? this)[Key.Get(inName)] = container;
        return container;
    }

    /// <summary>
    /// Replaces the table and the schema, so columns the container had are dropped. With a null
    /// parent, an existing PARENT_KEY entry stays.
    /// </summary>
    public bool InitContainer(Container? inParent, Container inContainer, string inName)
    {
        inContainer[TABLE_KEY] = new Table();
        inContainer[SCHEMA_KEY] = new Dict();
        inContainer[NAME_KEY] = inName;
        if (inParent != null)
            inContainer[PARENT_KEY] = inParent;
        return true;
    }

    public virtual Status DeleteContainer(Container? inParent, string inName)
    {
        if (IsLocked())
            return mLastStatus;
        return mLastStatus = (inParent ?? this).Remove(Key.Get(inName)) ? Status.NO_ERROR : Status.ERROR_NOT_FOUND;
    }

    public virtual Container? AppendContainer(Container? inParent, Data inData)
    {
        if (IsLocked())
            return null;
        (inParent ?? this)[Key.Get(inData.pName ?? "")] = inData;
        // The tree is attached itself, not copied, and keeps its own lock and status.
        inData[PARENT_KEY] = inParent ?? this;
        return inData;
    }

    /// <summary>Not supported; always returns null.</summary>
    public virtual Data? CopyContainer(Container? inContainer) => null;

    public virtual Container? GetContainer(string? inPath) => GetContainer(null, inPath);

    public virtual Container? GetContainer(Container? inParent, string? inPath)
    {
        var container = inParent ?? this;
        // The path "a:b" looks up "a" here and then "b" in the result. A null path has no steps
        // and gives the starting container.
        foreach (var name in inPath?.Split(CONTAINER_DELIMITER) ?? [])
        {
            if (!container.TryGetValue(Key.Get(name), out var value))
                return Fail<Container>(Status.ERROR_NOT_FOUND);
            if (value is not Container next)
                return Fail<Container>(Status.ERROR_TYPE_MISMATCH);
            container = next;
        }
        return container;
    }

    public virtual string? GetContainerName(Container? inContainer) => (inContainer ?? this).pName;

    /// <summary>Returns the path from the root to the container, for use with <see cref="GetContainer(string)"/>.</summary>
    public virtual string GetContainerPath(Container? inContainer)
    {
        // Walking upwards meets the innermost name first, and the stack reverses that. For b
        // inside a, b is pushed before a, giving "a:b". The root has no parent, so its name is
        // left out.
        var names = new Stack<string?>();
        for (var container = Use(inContainer); container[PARENT_KEY] is Container parent; container = parent)
            names.Push(container.pName);
        return string.Join(CONTAINER_DELIMITER, names);
    }

    /// <summary>
    /// Sets the status on refusal, so callers can simply return mLastStatus.
    /// </summary>
    private bool IsLocked()
    {
        if (mReadOnly)
            mLastStatus = Status.ERROR_INVALID_OPERATION;
        return mReadOnly;
    }

    /// <summary>
    /// An unresolved container is logged but still used.
    /// </summary>
    private Container Use(Container? container)
    {
        container ??= this;
        if (!container.pResolved)
            Log.Info($"ERROR: Container {container.pName} - NOT RESOLVED!");
        return container;
    }

    private T? Fail<T>(Status status)
    {
        mLastStatus = status;
        return default;
    }
}
