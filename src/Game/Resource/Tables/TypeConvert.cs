/*
 * Maps .NET types to table codes and back through one dictionary of scalar types. Arrays have no
 * entries: the code of a Table.TypedArray is that of its element plus 1, so DataType must keep
 * each array code directly after its scalar code.
 */
namespace DEZidaz.Content.Util;

/// <summary>Conversion between types and the codes that tables use for them.</summary>
public static class TypeConvert
{
    private static readonly Dictionary<Type, DataType> mTypes = new()
    {
        [typeof(int)] = DataType.SLONG,
        [typeof(uint)] = DataType.ULONG,
        [typeof(float)] = DataType.FLOAT,
        [typeof(string)] = DataType.STRING,
        [typeof(Vector3)] = DataType.VECTOR3D,
        [typeof(Dict)] = DataType.UTDICT,
        [typeof(Table)] = DataType.UTTABLE,
        [typeof(Data)] = DataType.UTDATA,
        [typeof(byte[])] = DataType.VOIDPTR,
    };

    public static DataType GetType(Type inType)
    {
        if (mTypes.TryGetValue(inType, out var scalar))
            return scalar;
        // The IsGenericType test comes first because GetGenericTypeDefinition throws for other
        // types. An array of strings gives STRING + 1, which is STRING_ARRAY, and unknown types
        // give NONE.
        var isArray = inType.IsGenericType && inType.GetGenericTypeDefinition() == typeof(Table.TypedArray<>);
        return isArray && mTypes.TryGetValue(inType.GenericTypeArguments[0], out var element)
            ? element + 1
            : DataType.NONE;
    }

    /// <summary>Returns null for codes without a type of their own.</summary>
    public static Type? GetType(DataType inType)
    {
        foreach (var (type, code) in mTypes)
        {
            if (code == inType)
                return type;
            if (code + 1 == inType)
                return typeof(Table.TypedArray<>).MakeGenericType(type);
        }
        return null;
    }
}
