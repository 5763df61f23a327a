namespace DEZidaz;

public class ProductInfo
{
    public int ProductID = -1;

    /// <summary>"1.0.0"</summary>
    public string Version = "";
}
