namespace DEZidaz.Content.Util;

/// <summary>Cells that contain arrays.</summary>
public partial class Table
{
    /// <summary>Returns the length of an array, or -1 if there is no such cell.</summary>
    public int GetArraySize(int inFieldIdx, int inRecordIdx) => Cell(inFieldIdx, inRecordIdx)?.SizeOf() ?? -1;

    /// <summary>Returns a copy of an array, or null if there is no such cell.</summary>
    public T?[]? GetArray<T>(int inFieldIdx, int inRecordIdx) =>
        ((TypedArray<T>?)Cell(inFieldIdx, inRecordIdx))?.ToArray();

    public T? GetArrayElementValue<T>(int inFieldIdx, int inRecordIdx, int inArrayIdx) =>
        Cell(inFieldIdx, inRecordIdx) is { } cell && inArrayIdx >= 0 && inArrayIdx < cell.SizeOf()
            ? ((TypedArray<T>)cell)[inArrayIdx]
            : default;

    public Status SetArrayElementValue<T>(int inFieldIdx, int inRecordIdx, int inArrayIdx, T? inValue)
    {
        if (inArrayIdx < 0 || MakeCell(inFieldIdx, inRecordIdx) is not { } cell)
            return Status.ERROR_OUT_OF_RANGE;
        while (cell.SizeOf() <= inArrayIdx)
            cell.AddElement();
        ((TypedArray<T>)cell)[inArrayIdx] = inValue;
        return Status.NO_ERROR;
    }

    /// <summary>Appends an element. Returns its index, or -1 if there is no such cell.</summary>
    public int AddArrayElement(int inFieldIdx, int inRecordIdx) =>
        MakeCell(inFieldIdx, inRecordIdx)?.AddElement() ?? -1;

    public int AddArrayElement<T>(int inFieldIdx, int inRecordIdx, T? inValue)
    {
        if (MakeCell(inFieldIdx, inRecordIdx) is not { } cell)
            return -1;
        ((TypedArray<T>)cell).Add(inValue);
        return cell.SizeOf() - 1;
    }

    public Status RemoveArrayElement(int inFieldIdx, int inRecordIdx, int inArrayIdx)
    {
        if (Cell(inFieldIdx, inRecordIdx) is not { } cell || inArrayIdx < 0 || inArrayIdx >= cell.SizeOf())
            return Status.ERROR_OUT_OF_RANGE;
        cell.RemoveElementAt(inArrayIdx);
        return Status.NO_ERROR;
    }

    public Status ClearArray(int inFieldIdx, int inRecordIdx)
    {
        if (Cell(inFieldIdx, inRecordIdx) is not { } cell)
            return Status.ERROR_OUT_OF_RANGE;
        cell.Clear();
        return Status.NO_ERROR;
    }

    private IArrayUntyped? Cell(int field, int record) =>
        HasField(field) && HasRecord(record) ? (IArrayUntyped)pFieldList[field].GetElementAt(record)! : null;

    private IArrayUntyped? MakeCell(int field, int record)
    {
        if (!HasField(field) || record < 0)
            return null;
        Grow(record);
        return Cell(field, record);
    }
}
