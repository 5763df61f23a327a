namespace DEZidaz.Content.Util;

/// <summary>Types of elements. Each array type follows its scalar type.</summary>
public enum DataType
{
    NONE,
    ARRAY,
    ULONG,
    ULONG_ARRAY,
    SLONG,
    SLONG_ARRAY,
    FLOAT,
    FLOAT_ARRAY,
    STRING,
    STRING_ARRAY,
    VECTOR3D,
    VECTOR3D_ARRAY,
    UTDICT,
    UTDICT_ARRAY,
    UTTABLE,
    UTTABLE_ARRAY,
    UTDATA,
    UTDATA_ARRAY,
    VOIDPTR,
    VOIDPTR_ARRAY,
    IDSTRING,
    IDSTRING_ARRAY,
    KEYSTRING,
    KEYSTRING_ARRAY,
}
