/*
 * Reads and writes values by name, either as a container's own entries or as cells of its table.
 * Methods that accept Invalid.INDEX as a record mostly take it to mean the container itself. Cell
 * readers go through FindCell, which gives null if there is no such cell; cell writers go through
 * MakeField, which creates a missing table or column. Values aren't converted: a column of another
 * type than T leads to ERROR_TYPE_MISMATCH. Apart from HasKey, the readers touch mLastStatus just
 * on failure.
 */
namespace DEZidaz.Content.Util;

/// <summary>Access to the values of containers and of the records in their tables.</summary>
public partial class Data
{
    public virtual Status SetValue<T>(Container? inContainer, string inKey, T? inValue)
    {
        if (IsLocked())
            return mLastStatus;
        Use(inContainer)[Key.Get(inKey)] = inValue;
        return mLastStatus = Status.NO_ERROR;
    }

    public virtual Status SetValue<T>(Container? inContainer, string inKey, T? inValue, int inRecordIdx)
    {
        if (inRecordIdx == Invalid.INDEX)
            return SetValue(inContainer, inKey, inValue);
        if (IsLocked())
            return mLastStatus;
        // A column that exists keeps its type, so writing a float to an int column is refused
        // below. The delegate runs just for a missing column.
        var (table, field) = MakeField(inContainer, inKey, table => table.AddField<T>());
        return mLastStatus =
            table.pFieldList[field] is Table.TypedArray<T>
                ? table.SetValue(field, inRecordIdx, inValue)
                : Status.ERROR_TYPE_MISMATCH;
    }

    public virtual Status SetArrayElementValue<T>(
        Container? inContainer,
        string inKey,
        T? inValue,
        int inRecordIdx,
        int inArrayIdx
    )
    {
        if (IsLocked())
            return mLastStatus;
        // The column's elements are arrays themselves, so a plain column of T with this name is a
        // mismatch too.
        var (table, field) = MakeField(inContainer, inKey, table => table.AddArrayField<T>());
        return mLastStatus =
            table.pFieldList[field] is Table.TypedArray<Table.TypedArray<T>>
                ? table.SetArrayElementValue(field, inRecordIdx, inArrayIdx, inValue)
                : Status.ERROR_TYPE_MISMATCH;
    }

    public virtual T? GetValue<T>(Container? inContainer, string inKey)
    {
        if (!Use(inContainer).TryGetValue(Key.Get(inKey), out var value))
            return Fail<T>(Status.ERROR_NOT_FOUND);
        // A stored null is a valid value and gives the default, such as 0 for int. A boxed int
        // doesn't match uint, so the exact type is needed.
        return value is T or null ? (T?)(value ?? default(T)) : Fail<T>(Status.ERROR_TYPE_MISMATCH);
    }

    public virtual T? GetValue<T>(Container? inContainer, string inKey, int inRecordIdx)
    {
        if (inRecordIdx == Invalid.INDEX)
            return GetValue<T>(inContainer, inKey);
        if (FindCell(inContainer, inKey, inRecordIdx) is not var (table, field))
            return Fail<T>(Status.ERROR_NOT_FOUND);
        return table.pFieldList[field] is Table.TypedArray<T>
            ? table.GetValue<T>(field, inRecordIdx)
            : Fail<T>(Status.ERROR_TYPE_MISMATCH);
    }

    /// <summary>Returns a value of a record. Doesn't support the container's own values.</summary>
    public object? GetValue(Container? inContainer, string inKey, int inRecordIdx)
    {
        // Without a type parameter there is no fallback to the container's own entries, unlike in
        // the generic overload.
        if (inRecordIdx == Invalid.INDEX)
            return Fail<object>(Status.ERROR_OUT_OF_RANGE);
        return FindCell(inContainer, inKey, inRecordIdx) is var (table, field)
            ? table.pFieldList[field].GetElementAt(inRecordIdx)
            : Fail<object>(Status.ERROR_NOT_FOUND);
    }

    public virtual T? GetArrayElementValue<T>(Container? inContainer, string inKey, int inRecordIdx, int inArrayIdx)
    {
        if (FindCell(inContainer, inKey, inRecordIdx) is not var (table, field))
            return Fail<T>(Status.ERROR_NOT_FOUND);
        return table.pFieldList[field] is Table.TypedArray<Table.TypedArray<T>>
            ? table.GetArrayElementValue<T>(field, inRecordIdx, inArrayIdx)
            : Fail<T>(Status.ERROR_TYPE_MISMATCH);
    }

    public virtual int GetArrayElementCount(Container? inContainer, string inKey, int inRecordIdx)
    {
        if (FindCell(inContainer, inKey, inRecordIdx) is not var (table, field))
            return Fail<int>(Status.ERROR_NOT_FOUND);
        // The untyped interface gives the size without knowing the element type. A cell that holds
        // no array gives 0 and a type mismatch.
        return table.pFieldList[field].GetElementAt(inRecordIdx) is Table.IArrayUntyped array
            ? array.SizeOf()
            : Fail<int>(Status.ERROR_TYPE_MISMATCH);
    }

    public virtual bool HasKey(Container? inContainer, string inKey)
    {
        // A missing key is a normal answer here, not an error. A column counts even if the table
        // has no records.
        mLastStatus = Status.NO_ERROR;
        var container = Use(inContainer);
        return container.ContainsKey(Key.Get(inKey))
            || container.pTable is { } table && ResolveKeyNameToField(table, inKey) >= 0;
    }

    public virtual DataType GetKeyType(Container? inContainer, string inKey)
    {
        var container = Use(inContainer);
        // The container's own entry wins over a column with the same name. A stored null is
        // reported as DataType.NONE.
        if (container.TryGetValue(Key.Get(inKey), out var value))
            return DataIO.TypeOf(value);
        var field = container.pTable is { } table ? ResolveKeyNameToField(table, inKey) : -1;
        return field >= 0 ? container.pTable!.GetFieldType(field) : Fail<DataType>(Status.ERROR_NOT_FOUND);
    }

    /// <summary>Returns the index of the field with this name, or -1.</summary>
    private int ResolveKeyNameToField(Table table, string name) =>
        table.GetFieldIndex(mUseStringTable ? name : Key.Get(name));

    private (Table, int)? FindCell(Container? container, string key, int record)
    {
        // Callers get the same null for a missing table, a bad index and an unknown column, and
        // choose the status themselves.
        if (Use(container).pTable is not { } table || record < 0 || record >= table.pRecordCount)
            return null;
        var field = ResolveKeyNameToField(table, key);
        // The column's own size is checked as well, so that an index valid for the table can't run
        // past a shorter column.
        return field >= 0 && record < table.pFieldList[field].SizeOf() ? (table, field) : null;
    }

    private (Table, int) MakeField(Container? wanted, string key, Func<Table, int> add)
    {
        var container = Use(wanted);
        if (container.pTable == null)
            InitContainer(null, container, "Root");
        var table = container.pTable!;
        var field = ResolveKeyNameToField(table, key);
        if (field >= 0)
            return (table, field);
        field = add(table);
        // Must follow the creation of the column, since its index goes into the schema. Without
        // this step the next lookup wouldn't find the column.
        NameField(container, field, Key.Get(key), mUseStringTable ? key : null);
        return (table, field);
    }

    /// <summary>
    /// Keeps the column's user data, the schema (key to index) and, for named columns, the strings
    /// (key to name) in step. Lookups use the user data; Resolve rebuilds it from the other two
    /// after loading.
    /// </summary>
    private static void NameField(Container container, int field, uint code, string? name)
    {
        container.pTable!.SetFieldUserData(field, name ?? (object)code);
        if (name != null)
            Part(container, STRINGS_KEY)[code] = name;
        Part(container, SCHEMA_KEY)[code] = field;
    }

    private static Dict Part(Container container, uint key)
    {
        // A missing entry, or one that isn't a dictionary, is replaced by an empty one.
        if (container[key] is not Dict)
            container[key] = new Dict();
        return (Dict)container[key]!;
    }
}
