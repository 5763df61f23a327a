/*
 * Carries terrain values from the remote configuration to the scene.
 * GameDataConfig.OptimizeTerrain takes the first entry whose Name and Platform match, and calls
 * ApplyTo for each terrain it finds.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Terrain rendering settings of a quality level.</summary>
public class TerrainSettings
{
    /// <summary>
    /// Must equal an entry of Quality.Names, including upper and lower case.
    /// </summary>
    [XmlAttribute]
    public string? Name;

    /// <summary>
    /// Parts of names from Platform.GetPlatformName: "ANDROID_2" matches "ANDROID_2Gb". Null or an
    /// empty list matches every device.
    /// </summary>
    [XmlElement("Platform")]
    public List<string>? Platform;
    public float BaseMapDistance;
    public float HeightmapPixelError;
    public float DetailObjectDistance;
    public float DetailObjectDensity;
    public float TreeDistance;
    public float TreeBillboardDistance;
    public float TreeCrossFadeLength;
    public int TreeMaximumFullLODCount;

    internal void ApplyTo(Terrain terrain)
    {
        // All the values are overwritten, so one that the configuration omits arrives as 0 instead
        // of keeping the terrain's own.
        terrain.BaseMapDistance = BaseMapDistance;
        terrain.PixelError = HeightmapPixelError;
        terrain.DetailDistance = DetailObjectDistance;
        terrain.DetailDensity = DetailObjectDensity;
        terrain.TreeDistance = TreeDistance;
        terrain.BillboardStart = TreeBillboardDistance;
        terrain.CrossFadeLength = TreeCrossFadeLength;
        terrain.MostMeshTrees = TreeMaximumFullLODCount;
    }
}
