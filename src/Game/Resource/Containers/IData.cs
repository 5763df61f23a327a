/*
 * Declares navigation, editing and serialization of a container tree whose values are addressed by
 * container, key and, where given, record and array index. A container obtained by path or from
 * AddContainer can be passed to the value and record methods.
 */
namespace DEZidaz.Content.Util;

/// <summary>Tree of containers. Null as a container stands for the root, and record -1 for the container's own values.</summary>
public interface IData
{
    Status pLastStatus { get; }

    void Clear();

    Container? AddContainer(Container? inParent, string inName);

    Status DeleteContainer(Container? inParent, string inName);

    Container? AppendContainer(Container? inParent, Data inData);

    /// <summary>
    /// The result is a Data object, which is also what AppendContainer takes, so a subtree can be
    /// copied into another tree.
    /// </summary>
    Data? CopyContainer(Container? inContainer);

    Container? GetContainer(string? inPath);

    Container? GetContainer(Container? inParent, string? inPath);

    string? GetContainerName(Container? inContainer);

    string GetContainerPath(Container? inContainer);

    Status SetValue<T>(Container? inContainer, string inKey, T? inValue);

    Status SetValue<T>(Container? inContainer, string inKey, T? inValue, int inRecordIdx);

    Status SetArrayElementValue<T>(Container? inContainer, string inKey, T? inValue, int inRecordIdx, int inArrayIdx);

    T? GetValue<T>(Container? inContainer, string inKey);

    T? GetValue<T>(Container? inContainer, string inKey, int inRecordIdx);

    T? GetArrayElementValue<T>(Container? inContainer, string inKey, int inRecordIdx, int inArrayIdx);

    int GetArrayElementCount(Container? inContainer, string inKey, int inRecordIdx);

    bool HasKey(Container? inContainer, string inKey);

    DataType GetKeyType(Container? inContainer, string inKey);

    int GetRecordCount(Container? inContainer);

    int AddRecord(Container? inContainer);

    /// <summary>
    /// The start index lets a caller resume a search behind an earlier match.
    /// </summary>
    int FindRecord<T>(Container? inContainer, int inStartRecordIdx, string inKey, T inMatchValue);

    Status CopyRecord(
        Container? inSrcContainer,
        int inSrcRecordIdx,
        Data inDestData,
        Container? inDestContainer,
        int inDestRecordIdx
    );

    Status RemoveRecord(Container? inContainer, int inRecordIdx);

    Status ReadFromResource(byte[] inBytes, bool inReadOnly);

    Status WriteToResource(out byte[] outBytes);
}
