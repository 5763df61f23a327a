namespace Zidaz;

using System.Xml;
using System.Xml.Linq;

/// <summary>Error in a scene file, with its location: "folder/file.xml(12): message".</summary>
internal sealed class SceneFileException(string file, int line, string fault) : Exception($"{file}({line}): {fault}")
{
    public string File => file;

    public int Line => line;

    public string Fault => fault;

    public static SceneFileException At(AssetFile file, XObject place, string fault) =>
        new(file.Path, ((IXmlLineInfo)place).LineNumber, fault);
}
