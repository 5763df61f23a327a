namespace DEZidaz;

/// <summary>Version number of a product.</summary>
public class ProductInfo
{
    public int ProductID = -1;

    /// <summary>Version number, such as "1.0.0".</summary>
    public string Version = "";
}
