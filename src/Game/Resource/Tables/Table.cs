namespace DEZidaz.Content.Util;

using System.Collections;

/// <summary>
/// Table with typed columns, as designers write them in workbooks. Reading outside the table returns default values; writing to a record
/// that doesn't exist creates it and all those before it.
/// </summary>
public partial class Table : ICloneable, IEnumerable<Table.Record>
{
    public Table() { }

    public Table(Table inTable)
    {
        pDataList.AddRange(inTable.pDataList);
        pFieldList.AddRange(inTable.pFieldList.Select(field => (IArrayUntyped)field.Clone()));
        pRecordCount = inTable.pRecordCount;
    }

    /// <summary>Keys by which the fields are looked up, such as their names.</summary>
    public List<object?> pDataList { get; } = [];
    public List<IArrayUntyped> pFieldList { get; } = [];
    public int pRecordCount { get; set; }

    public Record this[int inIdx]
    {
        get => GetRecord(inIdx);
        set => CopyRecord(value, inIdx);
    }

    public object Clone() => new Table(this);

    /// <summary>Not supported; does nothing. Tables are copied with <see cref="Clone"/>.</summary>
    public Table? Assign(Table inTable) => null;

    /// <summary>Removes all fields, but keeps the number of records.</summary>
    public Status Clear()
    {
        pDataList.Clear();
        pFieldList.Clear();
        return Status.NO_ERROR;
    }

    public override string ToString() =>
        $"Schema:[{string.Join(',', pFieldList.Select((field, i) => $"{pDataList[i] ?? "null"}:{field.ElementType()}"))}]";

    public IEnumerator<Record> GetEnumerator() => new Enumerator(this);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public int AddField<T>(T? inDefault = default) => AddColumn(new TypedArray<T>(inDefault));

    public int AddArrayField<T>() => AddColumn(new TypedArray<TypedArray<T>>(new TypedArray<T>()));

    public int GetFieldCount() => pFieldList.Count;

    public DataType GetFieldType(int inFieldIdx) =>
        HasField(inFieldIdx) ? pFieldList[inFieldIdx].ElementType() : DataType.NONE;

    /// <summary>Returns the index of a field, or -1 if it is unknown.</summary>
    public int GetFieldIndex(object? inFieldUserData) => pDataList.FindIndex(data => Equals(data, inFieldUserData));

    public object? GetFieldUserData(int inFieldIdx) => HasField(inFieldIdx) ? pDataList[inFieldIdx] : null;

    public Status SetFieldUserData(int inFieldIdx, object? inUserData)
    {
        if (!HasField(inFieldIdx))
            return Status.ERROR_OUT_OF_RANGE;
        pDataList[inFieldIdx] = inUserData;
        return Status.NO_ERROR;
    }

    public Status SetFieldDefaultValue<T>(int inFieldIdx, T? inDefault)
    {
        if (!HasField(inFieldIdx))
            return Status.ERROR_OUT_OF_RANGE;
        Column<T>(inFieldIdx).pDefault = inDefault;
        return Status.NO_ERROR;
    }

    public bool GetFieldTypeMatch(Table inTable, int inFieldIdx) =>
        HasField(inFieldIdx)
        && inTable.HasField(inFieldIdx)
        && pFieldList[inFieldIdx].GetType() == inTable.pFieldList[inFieldIdx].GetType();

    public bool GetRecordTypeMatch(Table inTable) =>
        pFieldList.Count == inTable.pFieldList.Count
        && Enumerable.Range(0, pFieldList.Count).All(i => GetFieldTypeMatch(inTable, i));

    /// <summary>Adds the fields that only the other table has, without its values.</summary>
    public void AppendFields(Table inTable)
    {
        for (var i = 0; i < inTable.pFieldList.Count; i++)
            if (GetFieldIndex(inTable.pDataList[i]) < 0)
                pDataList[AddColumn(inTable.pFieldList[i].CloneEmpty())] = inTable.pDataList[i];
    }

    public int GetRecordCount() => pRecordCount;

    public int AddRecord()
    {
        foreach (var field in pFieldList)
            field.AddElement();
        return pRecordCount++;
    }

    /// <summary>Appends a copy of a record, even from another table. Returns its index, or -1 if that doesn't exist.</summary>
    public int AddRecord(Record inRecord) =>
        inRecord.Exists() && CopyRecord(inRecord, pRecordCount) == Status.NO_ERROR ? pRecordCount - 1 : -1;

    /// <summary>Copies the fields in their order. Those of another type keep their values.</summary>
    public Status CopyRecord(Record inRecord, int inRecordIdx)
    {
        if (!inRecord.Exists() || inRecordIdx < 0)
            return Status.ERROR_OUT_OF_RANGE;
        Grow(inRecordIdx);
        for (var i = 0; i < Math.Min(pFieldList.Count, inRecord.pTable.pFieldList.Count); i++)
            pFieldList[i].CopyElement(inRecord.pTable.pFieldList[i], inRecord.pIndex, inRecordIdx);
        return Status.NO_ERROR;
    }

    public Record GetRecord(int inRecIdx) => new(this, inRecIdx);

    public Status RemoveRecord(int inRecordIdx)
    {
        if (!HasRecord(inRecordIdx))
            return Status.ERROR_OUT_OF_RANGE;
        foreach (var field in pFieldList)
            field.RemoveElementAt(inRecordIdx);
        pRecordCount--;
        return Status.NO_ERROR;
    }

    public Status ClearRecords()
    {
        foreach (var field in pFieldList)
            field.Clear();
        pRecordCount = 0;
        return Status.NO_ERROR;
    }

    /// <summary>Returns the index of the first record with this value, from a start index, or -1.</summary>
    public int FindRecord<T>(int inStartRecIdx, int inFieldIdx, T inMatchValue) =>
        HasField(inFieldIdx) && inStartRecIdx >= 0 && inStartRecIdx < pRecordCount
            ? Column<T>(inFieldIdx).FindIndex(inStartRecIdx, value => Equals(inMatchValue, value))
            : -1;

    public T? GetValue<T>(int inFieldIdx, int inRecordIdx) =>
        HasField(inFieldIdx) && HasRecord(inRecordIdx) ? Column<T>(inFieldIdx)[inRecordIdx]
        : typeof(T).IsAssignableTo(typeof(IArrayUntyped)) ? Activator.CreateInstance<T>()
        : default;

    public Status SetValue<T>(int inFieldIdx, int inRecordIdx, T? inValue)
    {
        if (!HasField(inFieldIdx) || inRecordIdx < 0)
            return Status.ERROR_OUT_OF_RANGE;
        Grow(inRecordIdx);
        Column<T>(inFieldIdx)[inRecordIdx] = inValue;
        return Status.NO_ERROR;
    }

    private bool HasField(int index) => index >= 0 && index < pFieldList.Count;

    private bool HasRecord(int index) => index >= 0 && index < pRecordCount;

    private TypedArray<T> Column<T>(int field) => (TypedArray<T>)pFieldList[field];

    private void Grow(int record)
    {
        while (pRecordCount <= record)
            AddRecord();
    }

    internal int AddColumn(IArrayUntyped column)
    {
        while (column.SizeOf() < pRecordCount)
            column.AddElement();
        pFieldList.Add(column);
        pDataList.Add(null);
        return pFieldList.Count - 1;
    }
}
