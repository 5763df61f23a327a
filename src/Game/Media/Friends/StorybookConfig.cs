namespace DEZidaz;

/// <summary>The books of the friends' shelf, in their order.</summary>
public class StorybookConfig : SettingsAsset
{
    private StorybookData[] m_StorybooksData;

    public StorybookData[] pStorybooksData => m_StorybooksData;
}
